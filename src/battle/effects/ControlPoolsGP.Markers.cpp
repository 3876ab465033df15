#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/PoolTemplates.h"
#include "model/design/TypeManager.h"
#include "units/effects/EffectOnUnit.h"
#include "units/effects/EffectPWBuff.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/overhead/markers/ShowRangeAttack.h"

namespace {

struct StatusVisual {
    int typeEffect;
    engine::Ref<EffectOnUnit> PoolTemplates::*original;
    float depth;  // against its unit
};
constexpr StatusVisual kStatusVisuals[] = {
    {TypeManager::TYPE_EFFECT_POISION, &PoolTemplates::mEffectPoison, -0.01f},
    {TypeManager::TYPE_EFFECT_FREEZE, &PoolTemplates::mEffectFreeze, -0.05f},
    {TypeManager::TYPE_EFFECT_BURN_FIRE, &PoolTemplates::mEffectBurnFire, 0.01f},
    {TypeManager::TYPE_EFFECT_THUNDER, &PoolTemplates::mEffectThunder, 0.01f},
    {TypeManager::TYPE_EFFECT_STUN, &PoolTemplates::mEffectStun, -0.5f},
    {TypeManager::TYPE_EFFECT_REGEN_HP, &PoolTemplates::mEffectRegenHp, -0.05f},
};

// Warnings lie on the ground, behind all who stand there.
constexpr engine::Vec3 kBehindUnits{0, 0, 200};

template <class T>
T* AtLocal(T* taken, engine::Vec3 place) {
    if (taken) taken->GetObject()->SetLocalPosition(place);
    return taken;
}

}  // namespace

EffectOnUnit* ControlPoolsGP::ActiveEffectOnUnit(int typeEffect, Object* parent, Vec2 localPos, float time,
                                                 EffectDone cbDone, EffectEvent actionEventEffect) {
    const auto* visual = std::ranges::find(kStatusVisuals, typeEffect, &StatusVisual::typeEffect);
    if (visual == std::end(kStatusVisuals)) return nullptr;
    EffectOnUnit* effect =
        AtLocal(Take(mTemplates->*visual->original, {}, parent), {localPos, visual->depth});
    if (effect) effect->SetInfo(time, typeEffect, std::move(cbDone), std::move(actionEventEffect));
    return effect;
}

EffectPWBuff* ControlPoolsGP::ActiveEffectPWUnit(Object* parent) {
    return AtLocal(Take(mTemplates->mEffectPWUnit, {}, parent), {});
}

ShowRangeAttack* ControlPoolsGP::ShowRangeAtk(Object* parent, float xRange, float yRange) {
    ShowRangeAttack* range = AtLocal(Take(mTemplates->mShowRangeAttack, {}, parent), {0, 0, -200});
    if (range) range->SetInfo(xRange, yRange, false);
    return range;
}

LineDirecAtk* ControlPoolsGP::ShowLineDirecAtk(Vec3 pos, Vec2 pDirectionAtk, Object* parent, bool isRight) {
    LineDirecAtk* line = Take(mTemplates->mLineDirecAtk, pos + kBehindUnits, parent);
    if (line) line->ChangeDirection(pDirectionAtk, isRight);
    return line;
}

RangeAtkCB* ControlPoolsGP::ShowRangeAtkCB(Vec3 pos, Vec2 /*pDirectionAtk*/, Object* parent,
                                           bool /*isRight*/) {
    return Take(mTemplates->mRangeAtkCB, pos + kBehindUnits, parent);
}

EffectAnimPlay* ControlPoolsGP::ShowEffectReloadGunIcon(Object* parent, Vec3 /*pos*/, bool /*isRight*/,
                                                        float heightObject) {
    return AtLocal(Take(mTemplates->mReloadGunIcon, {}, parent), {0, heightObject, -0.05f});
}

EffectAnimPlay* ControlPoolsGP::ShowEffectWarningSkillBoss(Object* parent, Vec3 pos, bool /*isRight*/) {
    return AtLocal(Take(mTemplates->mWarningSkillBoss, {}, parent), pos);
}
