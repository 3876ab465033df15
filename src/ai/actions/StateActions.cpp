/*
 * Shows a state of the unit at the start and settles its consequences at the end: a filled gun, a
 * removed corpse, a revived unit, a rider set free. Timed states draw their length once per run
 * and let HasRunFor measure it. Where the end has consequences, the order around
 * ActionAI::EndAction matters, since that call runs the record's end codes.
 */
#include "ai/actions/StateActions.h"

#include "model/design/Rows.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/records/BattleClock.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

// Null for a unit without skills, so callers check before use.
InfoSkillUnitData* CurrentSkillOf(const BaseUnit& unit) {
    ControlSkillUnit* skills = unit.controlSkillUnit;
    return skills ? skills->allSkillUnitData.ByKey(unit.baseUnitData.keySkillUse) : nullptr;
}

}  // namespace

void TimedAction::Start() {
    // The object is used again for later runs; without the reset, a run with both bounds 0 would
    // inherit the last duration.
    mDuration.reset();
    if (infoActionAI->minIndex != 0 || infoActionAI->maxIndex != 0) mDuration = DrawDuration();
    Show();
}

void TimedAction::UpdateAction(float deltaTime) {
    if (mDuration && HasRunFor(*mDuration, deltaTime)) EndAction();
}

void ActionWaitTarget::Show() { Motion().IdleActive(); }

void ActionBeHit::Show() { Motion().BeHitActive(); }

void ActionReload::Show() { Motion().ReloadActive(); }

void ActionReload::EndAction() {
    const InfoGun& gun = RowAt(unit.infoUnit.basedata.guns, 0, "gun to reload");
    // The gun is filled before the end codes run, so they already find it loaded.
    unit.otherHelp->ReloadAddBullet(gun.id, gun.bulletReload);
    ActionAI::EndAction();
}

void ActionDie::Start() {
    timeDie = DrawDuration();
    // One drawn time serves both the animation and the wait; the motion takes it in battle
    // seconds, while HasRunFor counts on the AI's clock.
    Motion().DieActive(BattleClock::ToBattleSeconds(timeDie));
    HoldStill(true);
}

void ActionDie::UpdateAction(float deltaTime) {
    if (HasRunFor(timeDie, deltaTime)) EndAction();
}

void ActionDie::EndAction() {
    ActionAI::EndAction();
    // HoldStill still writes to the unit after this, so DeleteUnit must leave the object alive.
    unit.DeleteUnit();
    HoldStill(false);
}

void ActionHS::Start() {
    mIsRising = false;
    mTimeOfStage = DrawDuration();
    // Nobody else books this use, and a unit would rise again after every fall.
    if (InfoSkillUnitData* skill = CurrentSkillOf(unit)) skill->ActiveSkill();
    Motion().FaceDieActive(BattleClock::ToBattleSeconds(mTimeOfStage));
}

// Two stages share one timer, which HasRunFor sets back to 0 between them. With a drawn time of 2
// and a timeActive of 1 it lies for 2, then rises for 1. Without a skill the second stage is 0 and
// ends in the next update.
void ActionHS::UpdateAction(float deltaTime) {
    if (!HasRunFor(mTimeOfStage, deltaTime)) return;
    if (mIsRising) return EndAction();
    mIsRising = true;
    const InfoSkillUnitData* skill = CurrentSkillOf(unit);
    mTimeOfStage = skill ? skill->basedata.timeActive : 0;
    if (skill) Motion().SkillAction(*skill);
}

void ActionHS::EndAction() {
    // Revives the unit first, so that the end codes act on a living one.
    unit.HsUnit();
    ActionAI::EndAction();
}

void ActionAppear::Start() { Motion().AppearActive(); }

void ActionRideOnMount::Start() { unit.RideOnMountActive(); }

void ActionWaitRideOnMount::Start() { unit.WaitRideOnMountActive(); }

void ActionDropOutMount::Start() { unit.DropOutMountActive(); }

void ActionDropOutMount::EndAction() {
    ActionAI::EndAction();
    unit.DropOutMountDone();
}

void ActionDropOutMount::CuongCheEndAction() {
    // After a normal end DropOutMountDone has already run, and must not run twice.
    if (!isEndAction) unit.DropOutMountDone();
}

void ActionDisobeyMount::Start() { unit.DisobeyMountActive(); }

void ActionDisobeyMount::EndAction() {
    ActionAI::EndAction();
    unit.DisobeyMountDone();
}

void ActionDisobeyMount::CuongCheEndAction() {
    // The same guard as for the rider: DisobeyMountDone runs once per run.
    if (!isEndAction) unit.DisobeyMountDone();
}

void ActionDelayAttack::Start() {
    mDuration = unit.infoUnit.timeWaitAttack;
    Motion().IdleActive();
}

void ActionDelayAttack::UpdateAction(float deltaTime) {
    if (HasRunFor(mDuration, deltaTime)) EndAction();
}

void ActionNhanNha::UpdateAction(float) {
    // Counts by countTimeActive, because HasRunFor would begin anew on passing, and a target that
    // comes late would have to wait out the time again.
    if (!isEndAction && Target() && countTimeActive >= mDuration) EndAction();
}

void ActionRegenHp::Start() {
    if (const InfoSkillUnitData* skill = CurrentSkillOf(unit)) Motion().SkillAction(*skill);
}
