/*
 * Ties a skill picture to one carrier at a time and ends both together. SetAnimationActive
 * subscribes to the carrier's events, starts the animation and sets the timers. An end that begins
 * here goes through the carrier: ActiveDestroy fires its event, SkillDelete hears it, deals any
 * last blow and gives the picture back.
 */
#include "units/effects/items/AnimationUnitSkillBase.h"

#include "battle/loop/MainGamePlay.h"
#include "units/effects/Pooled.h"
#include "units/unit/ActionUnit.h"

void AnimationUnitSkillBase::OnCreate() { Pooled::Join(&MainGamePlay::listAniamtionUnitSkillUnit, this); }

void AnimationUnitSkillBase::SetAnimationActive(ActionUnit* carrier, bool isCountTimeDestroy,
                                                float timeActive, bool damagesAtEnd, float timeActiveDMG,
                                                int raceUnit) {
    constexpr float kFirstBeat = 0.1f;
    // Has to come first: it drops the carrier, the listeners and both timers, so run later it
    // would undo the new ride.
    ResetPool();
    actionUnit = carrier;
    isActiveDmgOnEnd = damagesAtEnd;
    const engine::Referable* ride = &mRide.emplace();
    carrier->SetTimeScale.Add({ride, [this](float value) { SetTimeScale(value); }});
    carrier->DieAction.Add({ride, [this](float timeDie) { SetupActiveDie(timeDie); }});
    carrier->DieBienMatLuon.Add({ride, [this] { SkillDelete(); }});
    // A carrier may also leave without vanishing first.
    carrier->ResetPool.Add({ride, [this] { GoBack(); }});

    Play(isCountTimeDestroy, raceUnit);
    if (isCountTimeDestroy) eCd.Start(timeActive, {this, &AnimationUnitSkillBase::ActiveDestroy});
    if (timeActiveDMG > 0)
        eCdTimeDPS.StartLoop(kFirstBeat, timeActiveDMG, {this, &AnimationUnitSkillBase::ActiveCheckCollDMG});
}

void AnimationUnitSkillBase::ResetPool() {
    LeaveCarrier();
    CountEventAttack = 0;
    isDie = false;
    timeScale = 1;
    eCd.Stop();
    eCdTimeDPS.Stop();
}

void AnimationUnitSkillBase::LeaveCarrier() {
    actionUnit = nullptr;
    mRide.reset();
}

void AnimationUnitSkillBase::ActiveDmgUnitSkillActive() {
    if (actionUnit) actionUnit->ActiveDmgUnitSkill(CountEventAttack++);
}

// Every beat after the first counts as the second moment.
void AnimationUnitSkillBase::ActiveCheckCollDMG() {
    // The first beat passes 0 if no other moment came before it. The count is then held at 1, so
    // further beats pass 1, 1, 1 and not 1, 2, 3.
    ActiveDmgUnitSkillActive();
    CountEventAttack = 1;
}

void AnimationUnitSkillBase::ActiveDestroy() {
    if (actionUnit) actionUnit->DieBienMatLuon();
}

// The last blow may itself make the carrier vanish, so it is crossed off before it is dealt.
void AnimationUnitSkillBase::SkillDelete() {
    if (std::exchange(isActiveDmgOnEnd, false)) ActiveDmgUnitSkillActive();
    GoBack();
}

// Runs directly when the carrier is reset, and then no last blow falls.
void AnimationUnitSkillBase::GoBack() {
    ResetPool();
    Pooled::GiveBack(*this);
}
