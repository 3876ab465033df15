#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/LookOfItem.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "units/projectiles/WaterBoom.h"

namespace {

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
    const LookOfItem* look = LookOfItem::Of(pIdSkillUnit);
    return look ? Take(look->picture, {}) : nullptr;
}
