/*
 * Stands between a unit's hub and its drawing. Hub events set the state here, and the moments of
 * the animation go back to the hub with a running index. AwakeActive must come first, because it
 * finds the hub that the rest relies on. Death starts a wait and then a fade, both counted in
 * UpdateMe. Statuses are kept as a list of visuals plus a timer for cold, and when one ends the
 * look is worked out again from what remains.
 */
#include "units/figures/AnimationUnitBase.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "units/effects/EffectOnUnit.h"
#include "units/records/InfoSkillUnitData.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

void AnimationUnitBase::AwakeActive() {
    baseUnit = GetObject()->GetComponentInParent<BaseUnit>();
    actionUnit = GetObject()->GetComponentInParent<ActionUnit>();
    listEffectOnUnit.reserve(TypeManager::TYPE_EFFECT_COLD);  // the last kind
    SetupInfo();
}

void AnimationUnitBase::SetupInfo() {
    using Self = AnimationUnitBase;
    ActionUnit& hub = *actionUnit;
    hub.ResetPool.Add({this, &Self::ResetPool});
    hub.IdleAction.Add({this, &Self::IdleActive});
    hub.TiredAction.Add({this, &Self::TiredActive});
    hub.DisobeyAction.Add({this, &Self::DisobeyActive});
    hub.DieAction.Add({this, &Self::DieActive});
    hub.DieAction.Add({this, &Self::ActiveWaitFace});
    // This event gets DieActive alone: without ActiveWaitFace, isDie stays unset and no fade
    // begins.
    hub.FaceDieAction.Add({this, &Self::DieActive});
    hub.RunAction.Add({this, &Self::RunActive});
    hub.AttackAction.Add({this, &Self::AttackUnit});
    hub.SkillAction.Add({this, &Self::SkillkUnit});
    hub.HitAction.Add({this, &Self::HitUnit});
    hub.BeHitAction.Add({this, &Self::BeHitActive});
    hub.ActiveEffectOnUnit.Add({this, &Self::ActiveEffectOnUnit});
    hub.SetTimeScale.Add({this, &Self::SetTimeScale});
    hub.AppearAction.Add({this, &Self::AppearActive});
    hub.ChargeAction.Add({this, &Self::ChargeActive});
    hub.SetRank.Add({this, &Self::SetRank});
    hub.SetColor.Add({this, &Self::SetColorNormal});
    hub.InviAction.Add({this, &Self::ActiveInvi});
    hub.UnInviAction.Add({this, &Self::UnActiveInvi});
}

// Needs the battle's Instance to exist already.
void AnimationUnitBase::StartActive() { MainGamePlay::Instance->listSpineUnit.push_back(this); }

void AnimationUnitBase::ResetPool() {
    BeginAction(false, 0);
    isDie = isWaitFace = isFaceDie = false;
    SetOpacity(1);
    // Cold's timer and the list are emptied before the normal look is set, so no status of the
    // former life is left to colour the unit again.
    ctEffect.Stop();
    ResetListEffectOnUnit();
    EffectNormal();
    SetTimeScale(1);
}

void AnimationUnitBase::UpdateMe(float deltaTime) { UpdateFace(deltaTime); }

// Attacks and skills.

void AnimationUnitBase::AttackUnit(int idAttack, bool, bool, engine::Object*) { BeginAction(true, idAttack); }

void AnimationUnitBase::SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit*) {
    BeginAction(false, infoSkill.indexAnimLink);
}

void AnimationUnitBase::BeginAction(bool isAttack, int id) {
    // Indices start at 0 for each action: three damage moments in one attack reach the hub as 0, 1
    // and 2. Without this the next attack would begin at 3.
    CountEventAttack = CountEventEffect = 0;
    isAttackEffect = isAttack;
    idAttackOrSkill = id;
}

void AnimationUnitBase::ActiveAttack() { actionUnit->ActiveAttack(CountEventAttack++); }
void AnimationUnitBase::ActiveSkill() { actionUnit->ActiveSkill(CountEventAttack++); }
// Effects have a counter of their own, so an effect between two blows does not shift the index of
// the second. The hub also learns whether an attack or a skill is running, and which.
void AnimationUnitBase::ActiveEffect() {
    actionUnit->ActiveEffect(CountEventEffect++, isAttackEffect, idAttackOrSkill);
}
void AnimationUnitBase::EndAnimAttackActive() { actionUnit->EndAttackActive(); }
void AnimationUnitBase::EndAnimSkillActive() { actionUnit->EndActiveSkill(); }
void AnimationUnitBase::EndAnimAppearActive() { actionUnit->EndActiveAppear(); }
void AnimationUnitBase::EndAnimChargeActive() { actionUnit->EndActiveCharge(); }

void AnimationUnitBase::LogUnknown(const char* kind, int id) {
    engine::Log::Error(std::string("Ko co ") + kind + " id : " + std::to_string(id));
}

// The corpse lies for its time, and fades in the last of it.

void AnimationUnitBase::ActiveWaitFace(float timeDie) {
    isDie = isWaitFace = true;
    countTimeFace = 0;
    // With a timeDie of 3 and a timeFace of 1 the corpse lies for 2 seconds and fades for 1. If
    // timeDie is the shorter one, the wait is negative: the fade starts at the next step and still
    // takes its full length.
    timeWaitFace = timeDie - timeFace;
}

void AnimationUnitBase::ActiveFaceDie() {
    isWaitFace = false;
    isFaceDie = true;
    countTimeFace = timeFace;
}

void AnimationUnitBase::UpdateFace(float deltaTime) {
    if (isWaitFace && countTimeFace < timeWaitFace)
        countTimeFace += deltaTime;
    else if (isWaitFace)
        ActiveFaceDie();
    // Reached in the same step that ends the wait, so the fade loses no time.
    if (!isFaceDie) return;
    countTimeFace = std::max(countTimeFace - deltaTime, 0.f);
    // The count is held at 0 from below, so the last step sets an opacity of exactly 0 and ends
    // the fade by itself.
    isFaceDie = countTimeFace > 0;
    SetOpacity(countTimeFace / timeFace);
}

// Statuses. The newest gives the unit its look, except that nothing shows through ice.

void AnimationUnitBase::ActiveEffectOnUnit(engine::Object* parent, int typeEffect, float time,
                                           engine::Vec2 pos) {
    if (time <= 0) return;
    // Asked before the new status is added. Asked afterwards, a fresh freeze would find itself in
    // the list and its own look would be held back.
    bool isFrozen = FindEffect(TypeManager::TYPE_EFFECT_FREEZE);
    CheckAddEffect(parent, typeEffect, pos, time);
    if (!isFrozen) ShowLook(typeEffect);
    // Cold is only a tint, with no visual that would tell of its end.
    if (typeEffect == TypeManager::TYPE_EFFECT_COLD)
        ctEffect.Start(time, {this, &AnimationUnitBase::ResetEffect});
}

void AnimationUnitBase::CheckAddEffect(engine::Object* parent, int typeEffect, engine::Vec2 pos, float time) {
    // Cold never enters the list; its running timer is the only sign of it.
    if (typeEffect == TypeManager::TYPE_EFFECT_COLD) return;
    ControlPoolsGP::EffectDone done{this, &AnimationUnitBase::ActiveDoneEffect};
    ControlPoolsGP::EffectEvent moment{this, &AnimationUnitBase::ActiveEventEffect};
    // A kind that is already on the unit is renewed in place with the new time, so the list holds
    // one visual of each kind.
    if (EffectOnUnit* shown = FindEffect(typeEffect)) return shown->SetInfo(time, typeEffect, done, moment);
    if (typeEffect < TypeManager::TYPE_EFFECT_POISION || typeEffect > TypeManager::TYPE_EFFECT_COLD)
        return engine::Log::Error("Ko the xay ra");
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    if (EffectOnUnit* taken = pools.ActiveEffectOnUnit(typeEffect, parent, pos, time, done, moment))
        listEffectOnUnit.push_back(taken);
}

void AnimationUnitBase::ActiveDoneEffect(int typeEffect) {
    // Taken out before the look is worked out, or the status that has just ended could still lead.
    // If fire came while the unit was frozen, this is where the end of the ice brings out the look
    // of burning.
    std::erase_if(listEffectOnUnit, [&](const auto& effect) { return effect->typeEffect == typeEffect; });
    ResetEffect();
}

// Thunder flickers: its first moment blackens the unit, and each other one gives the look back.
void AnimationUnitBase::ActiveEventEffect(int typeEffect, int index) {
    if (typeEffect != TypeManager::TYPE_EFFECT_THUNDER) return;
    if (index == 1)
        ActiveBeThunder();
    else
        ResetEffect();
}

EffectOnUnit* AnimationUnitBase::FindEffect(int typeEffect) const {
    for (const auto& effect : listEffectOnUnit)
        if (effect->typeEffect == typeEffect) return effect;
    return nullptr;
}

EffectOnUnit* AnimationUnitBase::LeadingEffect() const {
    // Ice wins wherever it stands in the list. Between poison and fire the earlier entry wins, and
    // renewing one does not move it. Other kinds, thunder among them, do not lead.
    if (EffectOnUnit* ice = FindEffect(TypeManager::TYPE_EFFECT_FREEZE)) return ice;
    for (const auto& effect : listEffectOnUnit)
        if (effect->typeEffect == TypeManager::TYPE_EFFECT_POISION ||
            effect->typeEffect == TypeManager::TYPE_EFFECT_BURN_FIRE)
            return effect;
    return nullptr;
}

void AnimationUnitBase::ShowLook(int typeEffect) {
    // Kinds without a case leave the look as it is, so thunder changes nothing until its first
    // moment comes.
    switch (typeEffect) {
        case TypeManager::TYPE_EFFECT_POISION:
            return ActiveBePoision();
        case TypeManager::TYPE_EFFECT_FREEZE:
            return ActiveBeFreeze();
        case TypeManager::TYPE_EFFECT_BURN_FIRE:
            return ActiveBeBurnFire();
        case TypeManager::TYPE_EFFECT_COLD:
            return ActiveBeCold();
    }
}

// The look of what is left on it. The dead stay as they fell.
void AnimationUnitBase::ResetEffect() {
    // Goes by rank: ice, then poison or fire, then cold, then normal. A cold unit whose poison
    // ends therefore turns to the cold tint while ctEffect still runs, and to normal only when
    // that is up too.
    if (EffectOnUnit* effect = LeadingEffect())
        ShowLook(effect->typeEffect);
    else if (ctEffect.IsRunning())
        ActiveBeCold();
    else if (!isDie)
        EffectNormal();
}

void AnimationUnitBase::ResetListEffectOnUnit() {
    for (const auto& effect : listEffectOnUnit) effect->Hide();
    listEffectOnUnit.clear();
}
