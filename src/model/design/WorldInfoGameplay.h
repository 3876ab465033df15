#pragma once
#include <optional>
#include <string>
#include <vector>

#include "framework/common/Attributes.h"
#include "model/economy/RewardInfo.h"

namespace Ferrowind {

// Something to choose between the stages of a world.
struct AbilitiesSkillDefinition : Utilities::Common::AttributesCollection {
    int id = 0;
    std::vector<std::string> iconsByLevel;
    int type = 0;
    std::string name, description;
    FIELDS_WITH_BASE(AbilitiesSkillDefinition, AttributesCollection, id, iconsByLevel, type, name,
                     description)

    const std::string& GetNameAbilitySkill() const { return name; }
    const std::string& GetDescriptionAbilitySkill() const { return description; }
};

// The abilities on offer, side by side: how often and how far each can be taken, and its weights.
struct AbilityOffer {
    std::vector<int> SkillAbilitiesId, SkillAbilitiesMaxAmount;
    std::vector<float> SkillAbilitiesMaxValue;
    std::vector<int> randomRatio;
    std::vector<int> indexGroupAbilities, randomRatioGroup;  // above 0 they are drawn as a group first
    std::vector<int> randomRatioArmoryLeft, randomRatioArmoryRight;
    FIELDS(AbilityOffer, SkillAbilitiesId, SkillAbilitiesMaxAmount, SkillAbilitiesMaxValue, randomRatio,
           indexGroupAbilities, randomRatioGroup, randomRatioArmoryLeft, randomRatioArmoryRight)
};

// The rules of one world, with what its boxes can hold, side by side as well.
struct WorldInfoGameplayDefinition : AbilityOffer {
    int id = 0;
    std::vector<int> rewardTypesBox, rewardIdsBox, rewardValuesBox, rewardRarityBox;
    std::vector<float> randomRatioBox;
    FIELDS_WITH_BASE(WorldInfoGameplayDefinition, AbilityOffer, id, rewardTypesBox, rewardIdsBox,
                     rewardValuesBox, rewardRarityBox, randomRatioBox)

    int GetIndexOfAbilititySkill(int idAbilitySkill) const;  // the last one; -1 for none
    std::optional<RewardInfo> GetRewardOpenBox() const;      // none when no reward has a weight
};

// What a piece of equipment adds to the offer.
struct EquipmentSkillAbilitiesDefinition : AbilityOffer {
    int id = 0;
    int idEquipment = 0;
    FIELDS_WITH_BASE(EquipmentSkillAbilitiesDefinition, AbilityOffer, id, idEquipment)
};

// The tables of a run through a world. Whatever is not there is none.
class WorldInfoGameplay {
public:
    void Init();
    const WorldInfoGameplayDefinition* GetWorldInfoGameplay(int idWorld) const;
    // Its own, or else those of the first world, so that an author's world needs none.
    const WorldInfoGameplayDefinition* GetRulesOfWorld(int idWorld) const;
    const AbilitiesSkillDefinition* GetAbilitySkill(int idAbilitySkill) const;
    const EquipmentSkillAbilitiesDefinition* GetEquipmentSkillAbilities(int idEquipment) const;

    std::vector<AbilitiesSkillDefinition> listAbilitiesSkillDefinition;
    std::vector<WorldInfoGameplayDefinition> listWorldInfoGameplayDefinition;
    std::vector<EquipmentSkillAbilitiesDefinition> listEquipmentSkillAbilitiesDefinition;
};

}  // namespace Ferrowind
