#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/projectiles/WaterBoom.h"

namespace {

struct PictureOfItem {
    int idItem;
    engine::Ref<AnimUnitSkillBasic> PoolTemplates::*original;
};
constexpr PictureOfItem kPicturesOfItems[] = {
    {TypeManager::ID_ANIM_SKILL_UNIT_2_1, &PoolTemplates::mU2Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_2_2, &PoolTemplates::mU2Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_12_1, &PoolTemplates::mU12Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_12_2, &PoolTemplates::mU12Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_49_1, &PoolTemplates::mU49Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_49_2, &PoolTemplates::mU49Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_1, &PoolTemplates::mU13Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_2, &PoolTemplates::mU13Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_CRIT, &PoolTemplates::mU13Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_3_1, &PoolTemplates::mU3Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_3_CRIT, &PoolTemplates::mU3Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_1, &PoolTemplates::mU1Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_2, &PoolTemplates::mU1Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_7_1, &PoolTemplates::mU7Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_27_1, &PoolTemplates::mU27Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_1, &PoolTemplates::mU25Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_CRIT, &PoolTemplates::mU25Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_8_CRIT, &PoolTemplates::mU8Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_29_2, &PoolTemplates::mU29Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_CRIT, &PoolTemplates::mU32Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_1, &PoolTemplates::mU32Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_1, &PoolTemplates::mU25Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_2, &PoolTemplates::mU24Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_1001_1, &PoolTemplates::mU1001Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_9_1, &PoolTemplates::mU9Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_1, &PoolTemplates::mU16Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_2, &PoolTemplates::mU16Skill_1},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_3, &PoolTemplates::mU16Skill_2},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_1, &PoolTemplates::mU18Skill_crit},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_2, &PoolTemplates::mU18Skill_1},
};

constexpr float kHeightOfSky = 10;
constexpr int kIdNitro = 10002;

void DropFromSky(SkillBoomItem* bomb, int idItem, float yGround) {
    if (!bomb) return;
    bomb->SetInfoData(idItem);
    bomb->SetInfo(yGround + kHeightOfSky, yGround);
}

}  // namespace

void ControlPoolsGP::CreateSkillBoom(Vec3 pos) {
    DropFromSky(Take(mTemplates->mBoomSkill, Placing::InFront(pos, kHeightOfSky)), Config::ID_CB_SKILL_BOOM,
                pos.y);
}

void ControlPoolsGP::CreateSkillNitro(Vec3 pos) {
    DropFromSky(Take(mTemplates->mNitroSkill, Placing::InFront(pos, kHeightOfSky)), kIdNitro, pos.y);
}

// Its animation lets it fall.
void ControlPoolsGP::CreateSkillBoomWater(Vec3 pos) {
    if (WaterBoom* bomb = Take(mTemplates->mBoomWaterSkill, Placing::InFront(pos)))
        bomb->SetInfoData(Config::ID_CB_SKILL_BOOM_WATER);
}

AnimationUnitSkillBase* ControlPoolsGP::GetAnimSkillUnit(int pIdSkillUnit, int /*type*/) {
    const auto* picture = std::ranges::find(kPicturesOfItems, pIdSkillUnit, &PictureOfItem::idItem);
    return picture == std::end(kPicturesOfItems) ? nullptr : Take(mTemplates->*picture->original, {});
}
