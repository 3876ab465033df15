#include "model/heroes/CharacterData.h"

#include <algorithm>

#include "model/GameData.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"

using Utilities::Common::Format;

CharacterData::CharacterData(int id, CharacterDefinition definition)
    : UnitData(id),
      mBaseData(std::move(definition)),
      mLocalizedName(Format("UNIT_NAME_{0}", id), mBaseData.name),
      mLocalizedDescription(Format("UNIT_DESCRIPTION_{0}", id)),
      mLocalizedRarity(
          Format(mBaseData.recruitable ? "RARITY_NAME_{0}" : "DIFFICULT_NAME_{0}", mBaseData.rarity)) {}

engine::SpriteRef CharacterData::GetIcon() const {
    return AssetsCollection::instance().unit().GetAsset(Id() - 1);
}
engine::SkeletonRef CharacterData::GetSkeletonData() const {
    return AssetsCollection::instance().unitAnimations().GetAsset(Id() - 1);
}

std::string CharacterData::SkinOfRank(int rank) { return Format("skin{0}", std::clamp(rank / 2 + 1, 1, 3)); }

std::string CharacterData::GetUnlockConditionDescription() const {
    if (mBaseData.unlockCondition == IDs::UNLOCK_BY_PAYING) return "UNIT_8_LOCK_MESSAGE";
    if (mBaseData.unlockCondition == IDs::UNLOCK_BY_MISSION &&
        GameData::Instance()->MissionsGroup()->GetMissionById(mBaseData.conditionValue))
        return "REQUIRE_MISSION";
    return "";
}

float CharacterData::HPAt(int level, bool isArmyPlayer) const {
    return Grows(isArmyPlayer) ? LogicAPI::GetHeroHP(mBaseData.hp, level, Rank()) : mBaseData.hp;
}

float CharacterData::AtkAt(int level, bool isMelee, bool isArmyPlayer) const {
    float base = isMelee ? mBaseData.meleeAtk : mBaseData.rangeAtk;
    return Grows(isArmyPlayer) ? LogicAPI::GetHeroAtk(base, level, Rank()) : base;
}

float CharacterData::AtkSpeedAt(int level, bool isMelee, bool isArmyPlayer) const {
    float base = isMelee ? mBaseData.meleeAtkSpeed : mBaseData.rangerAtkSpeed;
    return Grows(isArmyPlayer) ? LogicAPI::GetHeroATKSpeed(base, level, Rank()) : base;
}

int CharacterData::GetCostUpgrade() const {
    return LogicAPI::GetHeroCostUpgrade(Level(), Rank(), mBaseData.rarity);
}
int CharacterData::GetCostUpRank() const { return LogicAPI::GetHeroCostUpRank(Rank(), mBaseData.rarity); }

std::vector<UnitPerkData*> CharacterData::GetPerks() const {
    return GameData::Instance()->UnitsGroup()->GetPerks(Id());
}
