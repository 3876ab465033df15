#include "model/truck/VehicleSkillData.h"

#include "model/GameData.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/missions/MissionsGroup.h"

VehicleSkillData::VehicleSkillData(int id, VehicleSkillDefinition definition)
    : UnitData(id), mBaseData(std::move(definition)) {
    for (const auto& design : mBaseData.Attributes)
        mAttsContainer.Add(std::make_shared<CoreGameBase::Attribute>(design));
}

engine::SpriteRef VehicleSkillData::GetIcon() const {
    return AssetsCollection::instance().skils().GetAsset(mBaseData.iconName);
}
engine::SpriteRef VehicleSkillData::GetBigIcon() const {
    return AssetsCollection::instance().skils().GetAsset(mBaseData.bigIconName);
}
engine::SkeletonRef VehicleSkillData::GetSkeletonData() const {
    return AssetsCollection::instance().skillAnimations().GetAsset(mBaseData.skeletonName);
}

std::string VehicleSkillData::GetUnlockConditionDescription() const {
    bool byMission = mBaseData.unlockCondition == IDs::UNLOCK_BY_MISSION &&
                     GameData::Instance()->MissionsGroup()->GetMissionById(mBaseData.conditionValue);
    return byMission ? "REQUIRE_MISSION" : "";
}
