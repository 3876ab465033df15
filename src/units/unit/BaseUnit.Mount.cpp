/*
 * Brings rider and mount together and parts them again. Both hold a link with the other's key, and
 * look the partner up in the battle when they need it. Boarding hides the two, hands the mount's
 * gifts to the rider and the rider's group and health maximum to the mount. They part when a
 * beaten mount runs off or when one of them dies; LeaveSeat then undoes what boarding changed on
 * the rider.
 */
#include "units/unit/BaseUnit.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UpdateZ.h"
#include "engine/base/Random.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/ControlArcUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/unit/ActionUnit.h"

void BaseUnit::AddLinkUnit(int typeLink, int posLink, float timeLink, int keyDicUnitLink) {
    unitAllLinkUnitData.AddLinkUnit(typeLink, posLink, timeLink, keyDicUnitLink);
    // Other links live in the list alone; a mount link is also copied to baseUnitData, where
    // isOnMount tells the rider from the mount.
    if (typeLink != TypeManager::TYPE_LINK_UNIT_MOUNT) return;
    baseUnitData.linkedMount = true;
    baseUnitData.keyDicMount = keyDicUnitLink;
    baseUnitData.isOnMount = posLink == TypeManager::TYPE_LINK_POS_ON_MOUNT;
}

void BaseUnit::RemoveLinkUnit(int typeLink) {
    unitAllLinkUnitData.RemoveLinkUnit(typeLink);
    // keyDicMount is kept on purpose of the flow: DisobeyMountActive drops the link first, and
    // ThrowRider still finds the rider by that key afterwards.
    if (typeLink == TypeManager::TYPE_LINK_UNIT_MOUNT)
        baseUnitData.linkedMount = baseUnitData.isOnMount = false;
}

// Null without a mount link, and callers also allow for a partner that the battle no longer finds.
BaseUnit* BaseUnit::MountPartner() const {
    return baseUnitData.linkedMount ? MainGamePlay::Instance->GetUnitDic(baseUnitData.keyDicMount) : nullptr;
}

// The rider is out of play while it sits there; the mount takes the blows for both.

void BaseUnit::RideOnMountActive() {
    if (!MountPartner()) return;
    HideInBattle();
    motionUnit->ClearForeOnUnit();
    if (shadownUnit) shadownUnit->SetActive(false);
    RideOnMountDone();
    EndSteering();
}

void BaseUnit::RideOnMountDone() {
    BaseUnit* mount = MountPartner();
    if (!mount) return;
    const InfoUnit& gifts = mount->infoUnit.basedata;
    // These gifts last until LeaveSeat sets them all to 0.
    infoUnit.ActiveOnMount(gifts.bonusRideAtkSpeed, gifts.bonusRideRangeAtk, gifts.bonusRideSizeBullet,
                           gifts.bonusRideAccuracy, gifts.bonusRideReducBulletFire);
    // After the gifts, because the mount copies the rider's search range from here.
    mount->RefrestShowRangeAttackOnMySelft();

    engine::Object* seat = mount->otherHelp->posMountForUnit;
    // A mount without a seat object carries the rider at its own position.
    engine::Vec3 place = (seat ? seat : mount->trMySelf)->Position();
    updateZ->isActive = motitionData.isActiveMoveTo = false;
    // The rider's height is that of the seat above the mount: a seat at 3.5 on a mount at 2 gives
    // 1.5. Its position in the data is the mount's, while the object itself sits at the seat.
    otherHelp->controlHeightUnit->ChangeHeightUnit(place.y - mount->trMySelf->Position().y, false);
    baseUnitData.position = mount->baseUnitData.position;
    baseUnitData.facingRightMount = mount->baseUnitData.facingRight;
    trMySelf->SetPosition(place);
    if (baseUnitData.facingRight != baseUnitData.facingRightMount) motionUnit->TrFlip();
    RefreshGunDisplay();
}

void BaseUnit::WaitRideOnMountActive() {
    BaseUnit* rider = MountPartner();
    if (!rider) return;
    HideInBattle();
    WaitRideOnMountDone();
    if (rider->IsControlled()) ActiveCameraFollow();
    otherHelp->SetActiveNoti(false);
}

void BaseUnit::WaitRideOnMountDone() {
    BaseUnit* rider = MountPartner();
    if (!rider) return;
    ChangeGroup(rider->infoMyself->basedata.idGroup);
    // The mount starts with full health, measured by the rider's maximum, since it takes the blows
    // from now on.
    unitHpData.SetFull(rider->unitHpData.maxHp);
    hpbar->ActiveFirstSetInfoUnit(baseUnitData.indexTag);
    UnHideInBattle();
    if (rider->IsControlled()) ActiveJoystick();
}

void BaseUnit::RefrestShowRangeAttackOnMySelft() {
    BaseUnit* rider = baseUnitData.IsRidden() ? MountPartner() : nullptr;
    if (!rider) return;
    infoUnit.kcAutoFindX = rider->infoUnit.kcAutoFindX;
    infoUnit.kcAutoFindY = rider->infoUnit.kcAutoFindY;
    RefrestShowRangeAttack(false);
}

// A beaten mount rears, throws its rider and runs off the field.

void BaseUnit::DisobeyMountActive() {
    motitionData.RemoveAutoFindTarget();
    actionUnit->DisobeyAction();
    // Only the link goes here; the rider is thrown in DisobeyMountDone.
    RemoveLinkUnit(TypeManager::TYPE_LINK_UNIT_MOUNT);
    // No poison may kill it on its way.
    isHpZero = true;
    HideInBattle();
    LeaveControl();
    EndSteering();
}

void BaseUnit::DisobeyMountDone() {
    constexpr float kBeyondTheField = 15;
    // Collision and pathfinding are off before the target is set, as it lies beyond the field at x
    // 15.
    checkMoveColl.UnActive();
    baseUnitData.isActiveMovePathfinding = false;
    Triggers().allyMoveFinishTrigger = true;
    motionUnit->SetPositionMove(kBeyondTheField, baseUnitData.position.y);
    ThrowRider();
}

void BaseUnit::ThrowRider() {
    BaseUnit* rider = MainGamePlay::Instance->GetUnitDic(baseUnitData.keyDicMount);
    // The stored key may be out of date, so the rider must still be riding, and riding this very
    // mount. For a unit that never had a rider this ends the call.
    if (!rider || !rider->baseUnitData.IsRider() || rider->MountPartner() != this) return;
    rider->EndPlan();
    rider->Triggers().dropOutMountTrigger = true;
}

void BaseUnit::LeaveSeat() {
    RemoveLinkUnit(TypeManager::TYPE_LINK_UNIT_MOUNT);
    infoUnit.ActiveOnMount(0, 0, 0, 0, 0);
    updateZ->isActive = true;
    if (shadownUnit) shadownUnit->SetActive(true);
    trMySelf->SetPosition(baseUnitData.position);
}

void BaseUnit::DropOutMountActive() {
    constexpr float kSeconds = 1, kTumble = -1440, kSpeed = -5;
    LeaveSeat();
    // The fall begins at the height of the seat and first rises by 1: from 1.5 up to 2.5. The
    // tumble of -1440 is four full turns in degrees.
    float height = baseUnitData.heightGravity;
    otherHelp->controlHeightUnit->SetInfo(height, 0, height + 1, kSeconds, 0.5f);
    otherHelp->controlAngleUnit->SetInfo(baseUnitData.angleUnitRender, kTumble, kTumble / 2, kSeconds);
    actionUnit->AddMoreMove(engine::Random::InUnitCircle(), kSpeed, kSeconds);
    if (IsControlled()) ActiveCameraFollow();
}

void BaseUnit::DropOutMountDone() {
    UnHideInBattle();
    // A rider whose health ran out during the fall does not get the controls back.
    if (IsControlled() && !isHpZero) ActiveJoystick();
    RefreshGunDisplay();
}

// One of the two dies: a rider that burns in the saddle, or a mount that vanishes under it.
void BaseUnit::LoseMountPartner() {
    constexpr float kFallSeconds = 0.3f;
    if (!baseUnitData.IsRider()) return ThrowRider();
    // The mount must be looked up before LeaveSeat, which removes the link that MountPartner
    // needs.
    if (BaseUnit* mount = MountPartner(); mount && mount->baseUnitData.IsRidden()) {
        mount->EndPlan();
        mount->Triggers().disobeyTrigger = true;
        // The mount forgets the dead rider, so its flight does not try to throw him.
        mount->baseUnitData.keyDicMount = -1;
    }
    LeaveSeat();
    // Both target heights are 0: the body drops straight to the ground in 0.3 seconds, without the
    // hop of a thrown rider.
    otherHelp->controlHeightUnit->SetInfo(baseUnitData.heightGravity, 0, 0, kFallSeconds, 1);
}
