/*
 * Lets the player steer a unit, choose its gun and set off its touch skill. ActiveModeControlUnit
 * joins the unit to the joystick events, the camera and the displays, and EndSteering undoes the
 * joystick, range marker and camera part. Joystick events pass through the stun check into
 * motitionData, which holds the state of the movement. A touch skill is held by StartTouchSkill,
 * aimed in each step by UpdateTouchSkill, and let go by TouchEventSkillTrigger. Control may be
 * given before set-up has ended, in which case the call is put off.
 */
#include "units/unit/BaseUnit.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/steering/JoystickBase.h"
#include "engine/time/Routine.h"
#include "model/design/BattleTables.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/markers/ShowRangeAttack.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"

// One key in the battle names the steered unit, so being steered is looked up there and not stored
// in the unit.
bool BaseUnit::IsControlled() const { return Key() == MainGamePlay::Instance->keyUnitControl; }

void BaseUnit::ActiveModeControlUnit(int typeControl) {
    if (!isSetInfoEnd)
        return void(StartRoutine(WhenSetUp([=, this] { ActiveModeControlUnit(typeControl); })));
    // The argument only decides whether steering starts. Whether the unit aims by itself is read
    // from the battle's modeControlUnit in ActiveJoystick, so that must be set before.
    if (typeControl != TypeManager::MODE_CONTROL_UNIT_AUTO_ATTACK &&
        typeControl != TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK)
        return;
    ActiveJoystick();
    ActiveCameraFollow();
    RefreshHpDisplay();
    RefreshGunDisplay();
}

// In a run through a world the hero stays the player's even in death.
void BaseUnit::LeaveControl() {
    if (IsControlled() && (MainGamePlay::IsMission() || MainGamePlay::IsArmyBattle()))
        MainGamePlay::Instance->SetUnActiveControlUnit();
}

void BaseUnit::ActiveJoystick() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    if (battle.modeControlUnit == TypeManager::MODE_CONTROL_UNIT_AUTO_ATTACK) {
        // A marker that is still there is used again. The design holds half sizes, so a
        // kcAutoFindX of 3 gives a marker 6 wide.
        if (!showRangeAttack)
            showRangeAttack = battle.controlPoolsGP->ShowRangeAtk(trMySelf, 2 * infoUnit.kcAutoFindX,
                                                                  2 * infoUnit.kcAutoFindY);
        RefrestShowRangeAttackOnMySelft();
        motitionData.ActiveAutoFindTarget();
    }
    motitionData.ActiveJoystick();
    // Clears the stick before the listeners join, so the unit does not start with input meant for
    // the last one.
    JoystickBase::ResetInput();
    JoystickBase::OnSwipeStarted.Add({this, &BaseUnit::StartMoveJoy});
    JoystickBase::OnSwipeDirection.Add({this, &BaseUnit::SwipeMoveJoy});
    JoystickBase::OnSwipeEnded.Add({this, &BaseUnit::EndMoveJoy});
    // If the finger is already down, its start event has passed, so the start is made up for by
    // hand.
    if (JoystickBase* stick = battle.joystickInput; stick && stick->touchStart) StartMoveJoy(stick->pointA);
}

// Ends steering for the unit and, if it rides, for its mount. The mount's plan ends too, but only
// while the mount still counts as ridden.
void BaseUnit::RemoveActiveJoyStickOnMount() {
    EndSteering();
    // The player steers a rider by its mount. One that has bolted must not be stopped on its way.
    BaseUnit* mount = baseUnitData.IsRider() ? MountPartner() : nullptr;
    if (mount && mount->baseUnitData.IsRidden()) {
        mount->EndSteering();
        mount->EndPlan();
    }
}

// ResetPoolUnit calls this for every unit, steered or not, so each step must do no harm when there
// is nothing to end. The marker pointer is cleared as it is hidden, and the next control then asks
// the pool for a new one.
void BaseUnit::EndSteering() {
    motitionData.RemoveJoystick();
    awarenessUnitData.RemoveJoystick();
    if (showRangeAttack) std::exchange(showRangeAttack, nullptr)->Hide();
    JoystickBase::OnSwipeStarted.Remove({this, &BaseUnit::StartMoveJoy});
    JoystickBase::OnSwipeDirection.Remove({this, &BaseUnit::SwipeMoveJoy});
    JoystickBase::OnSwipeEnded.Remove({this, &BaseUnit::EndMoveJoy});
    RemoveCameraFollow();
}

void BaseUnit::StartMoveJoy(engine::Vec3) {
    if (!motionUnit->isActiveStun) motitionData.StartMoveJoystick();
}

void BaseUnit::SwipeMoveJoy(engine::Vec2 direction) {
    if (motionUnit->isActiveStun) return;
    // A start that came during a stun was ignored, so joystickTouchDown is still false when the
    // swipes get through again. The stick is then asked to start anew before the swipe is used.
    if (JoystickBase* stick = MainGamePlay::Instance->joystickInput; stick && !motitionData.joystickTouchDown)
        stick->ActiveAgainOnStart();
    motitionData.SwipeMoveJoystick(direction);
}

// Has no stun check, unlike the other two: a finger lifted during a stun must still end the move,
// or the unit would walk on afterwards.
void BaseUnit::EndMoveJoy(engine::Vec3) { motitionData.EndMoveJoystick(); }

void BaseUnit::ActiveCameraFollow() {
    motitionData.ActiveCameraFollow();
    engine::Vec2 place = baseUnitData.position;
    BattleMainGame::CheckCameraFollow(place.x, place.y);
    engine::Object& camera = *MainGamePlay::Instance->parentCamera;
    // The camera keeps its own depth and takes only x and y from the unit.
    camera.SetPosition({place, camera.Position().z});
}

void BaseUnit::RefrestShowRangeAttack(bool changeSize) {
    if (showRangeAttack)
        showRangeAttack->SetInfo(2 * infoUnit.kcAutoFindX, 2 * infoUnit.kcAutoFindY, changeSize);
}

void BaseUnit::RefreshHpDisplay() {
    if (IsControlled()) MainGamePlay::Instance->UpdateUIInfoHP(unitHpData);
}

// Does nothing unless this unit is steered and holds a gun that otherHelp knows. The countdown is
// set to 0 and the reload shown as done, so the display keeps nothing of the gun before.
void BaseUnit::RefreshGunDisplay() {
    const InfoGun* gun =
        IsControlled() && infoUnit.idGunUse > 0 ? otherHelp->GetGun(infoUnit.idGunUse) : nullptr;
    if (!gun) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    battle.UpdateUIInfoGun(gun->indexBullet, float(infoUnit.bonusRideReducBulletFire));
    battle.UpdateUIInfoCdReloadGun(0);
    battle.ReloadingUIDone();
}

// The order matters: SetUseGun comes before the range marker is drawn again from infoUnit, and
// AddGun before the display looks the gun up.
void BaseUnit::UseGun(int pId) {
    if (!isSetInfoEnd) return void(StartRoutine(WhenSetUp([=, this] { UseGun(pId); })));
    actionUnit->UseGun(pId);
    infoUnit.SetUseGun(MainGamePlay::Instance->allInfoGuns->GetInfo(pId), Key());
    RefrestShowRangeAttack(false);
    otherHelp->UpdateHeightImgBullet();
    otherHelp->AddGun(pId);
    RefreshGunDisplay();
}

// Skills that the player sets off by a tap on the unit.

void BaseUnit::SetupTouchSkill() {
    if (!controlSkillUnit || !controlSkillUnit->isHasTouchSkill) return RefrestUISkillTouch(false);
    MainGamePlay& battle = *MainGamePlay::Instance;
    // The hint is copied once per unit, and only if there is an icon to hang it on.
    if (handTutPerk || !iconTouchSkill || !battle.handTutPerk || !battle.CheckShowTutPerk()) return;
    handTutPerk = battle.handTutPerk->Copy(iconTouchSkill, "handTutPerk");
    handTutPerk->SetLocalPosition({-0.44f, 0.73f, -0.01f});
    handTutPerk->SetLocalAngle(-120);
    handTutPerk->SetActive(true);
}

void BaseUnit::DropHandTutPerk() {
    if (handTutPerk) std::exchange(handTutPerk, nullptr)->Destroy();
}

void BaseUnit::StartTouchSkill() {
    if (!isTouchSkill || IsDead() || !controlSkillUnit) return;
    isHoldSkill = true;
    if (targetHold) targetHold->SetActive(true);
    const InfoSkillUnitData* skill = controlSkillUnit->GetSkillTouchAttack();
    // An id of 0 stands for no skill, and UpdateTouchSkill then leaves the marker where it is.
    mIdSkillHold = skill ? skill->basedata.idSkill : 0;
}

// While a throw is held, the marker shows where it will land.
void BaseUnit::UpdateTouchSkill() {
    if (!isHoldSkill || !targetHold) return;
    if (mIdSkillHold != TypeManager::IDSKILL_ACTIVE_DROP_ITEM &&
        mIdSkillHold != TypeManager::IDSKILL_DROP_BOOM)
        return;
    // At x 10, with a range of 3, the marker stands at 13 for a unit that faces right and at 7 for
    // one that faces left.
    float ahead = baseUnitData.facingRight ? Config::rangeDropBoom : -Config::rangeDropBoom;
    targetHold->SetPosition(
        {engine::Vec2(baseUnitData.position) + engine::Vec2{ahead, 0}, targetHold->Position().z});
}

// The hold ends here whether or not the skill fires, so a refused tap does not leave the marker
// out.
void BaseUnit::TouchEventSkillTrigger() {
    bool isReady = isTouchSkill && baseUnitData.isShowInBattle && !isHpZero && controlSkillUnit;
    if (isReady && controlSkillUnit->CheckSKillActive(TypeManager::SKILL_TYPE_TOUCH_SKILL)) {
        Triggers().activeSkillTuTat = false;
        actionUnit->TouchSkillUnit();
        MainGamePlay::Instance->CompleteTutPerk();
    }
    DropHeldSkill();
}

void BaseUnit::DropHeldSkill() {
    isHoldSkill = false;
    if (!targetHold) return;
    targetHold->SetActive(false);
    // Puts the marker back under the unit for the next hold. Its depth is kept, so it stays in its
    // drawing order.
    targetHold->SetLocalPosition({0, 0, targetHold->LocalPosition().z});
}

void BaseUnit::SetValueTouchSkill(bool value) {
    isTouchSkill = value;
    RefrestUISkillTouch(!MainGamePlay::Instance->isActiveAutoSpawnUnit);
}

// A steered hero has buttons for its skills instead.
void BaseUnit::RefrestUISkillTouch(bool isActive) {
    // The icon needs all of these at once, so whatever changes one of them has to call this again.
    bool shown = isActive && isTouchSkill && baseUnitData.isShowInBattle && !motitionData.activeJoystick &&
                 controlSkillUnit && controlSkillUnit->isHasTouchSkill;
    if (iconTouchSkill) iconTouchSkill->SetActive(shown);
    if (targetHold) targetHold->SetActive(shown);
}

void BaseUnit::ChangeSkillAuto() {
    if (controlSkillUnit) controlSkillUnit->ChangeSkillAuto();
}

void BaseUnit::ChangeSkillUnAuto() {
    if (controlSkillUnit) controlSkillUnit->ChangeSkillUnAuto();
}
