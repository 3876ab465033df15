#pragma once
#include "engine/skeleton/SkeletonData.h"
#include "model/heroes/Attribute.h"
#include "model/heroes/UnitData.h"
#include "model/heroes/UnitDefinitions.h"

// Something that the food truck can throw, for rage. Its numbers grow with its level.
class VehicleSkillData : public UnitData {
public:
    VehicleSkillData(int id, VehicleSkillDefinition definition);

    const VehicleSkillDefinition& baseData() const { return mBaseData; }
    const Utilities::Common::AttributesContainer<>& attsContainer() const { return mAttsContainer; }
    bool IsSkill() const override { return true; }
    std::string GetName() override { return mBaseData.name; }
    engine::SpriteRef GetIcon() const override;
    engine::SpriteRef GetBigIcon() const;
    engine::SkeletonRef GetSkeletonData() const;
    int GetRecruitCost() const override { return mBaseData.recruitCost; }
    int GetDeloyCost() const override { return mBaseData.rageRequired; }
    std::string GetUnlockConditionDescription() const override;

private:
    const VehicleSkillDefinition mBaseData;
    Utilities::Common::AttributesContainer<> mAttsContainer;
};
