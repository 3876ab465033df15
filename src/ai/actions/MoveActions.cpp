/*
 * Turns the goal of a walking action into destinations for the motion system. WalkAction::Start
 * and UpdateAction call the subclass's Step, which picks a goal unless KeepsItsWay says that the
 * present one may stand. From there CloseInOn finds an open place near a target, and WalkTo goes
 * to it directly or, on a path grid, cell by cell. The direction and fast-run actions set one
 * destination at the start and do not look again.
 */
#include "ai/actions/MoveActions.h"

#include <algorithm>
#include <utility>

#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "battle/loop/MainGamePlay.h"
#include "framework/debug/Debug.h"
#include "model/ConfigGP.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/MotionUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr float kLeastRange = 0.1f;  // of a unit that names none
constexpr float kIntoDepth = 0.01f;  // how far it steps into its target's depth
constexpr float kLookAhead = 0.15f;
constexpr float kEndOfFastRun = 15;

// From `own` to within `range` of `target`, on one axis.
float Approach(float own, float target, float range) {
    // With a range of 2 and a target at 4, a unit at 10 goes to 6, while one at 5 stays at 5: min
    // and max keep it from backing away.
    return own > target ? std::min(target + range, own) : std::max(target - range, own);
}

// Null stands for a unit that walks without the grid; callers then treat no place as closed.
Grid* GridFor(const BaseUnit& unit) {
    if (!unit.baseUnitData.isActiveMovePathfinding) return nullptr;
    return MainGamePlay::Instance->pathfindingGridSetup->pathfindingGrid.get();
}

// A place outside the grid counts as open.
bool IsClosedTo(const BaseUnit& unit, engine::Vec3 place) {
    Grid* grid = GridFor(unit);
    if (!grid) return false;
    const Grid::Cell cell = grid->GetXY(place);
    return grid->IsInside(cell.x, cell.y) &&
           !SystemUpdatePathfindingUnit::CheckCanMove(unit.checkMoveColl.typeMove,
                                                      grid->GetGridObject(cell.x, cell.y)->typeNode);
}

// Thrown things are meant to fly into walls.
bool IsAboutToBeStopped(const BaseUnit& unit) {
    // Looks along the way to posTarget, so the destination must be set before the call. The probe
    // stops at the destination if that is nearer than kLookAhead.
    const engine::Vec2 here = unit.baseUnitData.position,
                       way = engine::Vec2(unit.motitionData.posTarget) - here;
    return unit.baseUnitData.typeVatThe == TypeManager::VATTHE_UNIT &&
           IsClosedTo(unit, here + way.Normalized() * std::min(way.Length(), kLookAhead));
}

}  // namespace

void MoveAction::SetOff() {
    // A rider is carried, and would only run on its seat.
    if (Own().IsRider())
        Motion().IdleActive();
    else
        Motion().ActiveMove();
}

void MoveAction::EndAction() {
    ActionAI::EndAction();
    Motion().StopMove();
}

void MoveAction::CuongCheEndAction() { Motion().StopMove(); }

// SetOff precedes Step, since Step may end the walk or make it wait, and setting off afterwards
// would undo that. With isUpdate true and isFirstSetup false, the first Step cannot keep an old
// way.
void WalkAction::Start() {
    SetOff();
    countTimeUpdate = 0;
    isUpdate = true;
    isFirstSetup = mIsWaiting = false;
    unit.motitionData.completePosTarget = false;
    Step();
}

void WalkAction::UpdateAction(float deltaTime) {
    if (isEndAction) return;  // A path asked for now would belong to no walk.
    isUpdate = countTimeUpdate >= ConfigGP::timeUpdateMoveTarget;
    // The interval is subtracted, not set to zero, so that the surplus counts towards the next
    // look. With an interval of 0.5, a count of 0.6 goes on from 0.1.
    countTimeUpdate += isUpdate ? -ConfigGP::timeUpdateMoveTarget : deltaTime;
    Step();
}

// While a path is lacking or the unit waits, this is false in every update, so a path is taken up
// as soon as it is there.
bool WalkAction::KeepsItsWay() const {
    const bool lacksPath = Own().isActiveMovePathfinding && unit.infoPathfindingUnit.pathFollow.pathIndex < 0;
    return isFirstSetup && !lacksPath && !mIsWaiting && !isUpdate && !unit.motitionData.completePosTarget;
}

void WalkAction::SetDestination(engine::Vec3 place) {
    unit.motitionData.ChangePosMoveTo(Own(), place, true, false);
}

// A unit faster than MAX_MOVE_UNIT heads straight for the target's place, without range or path.
// True tells Step that the destination is set.
bool WalkAction::JumpsOnto(const BaseUnit& target) {
    if (unit.motitionData.moveSpeed <= ConfigGP::MAX_MOVE_UNIT) return false;
    SetDestination(target.baseUnitData.position);
    return true;
}

void WalkAction::CloseInOn(const BaseUnit& target, float range) {
    const engine::Vec3 here = Own().positionOld, there = target.baseUnitData.positionOld;
    const engine::Vec3 goal(Approach(here.x, there.x, range),
                            Approach(here.y, there.y, target.infoMyself->basedata.zObjectHalf - kIntoDepth),
                            there.z);
    const InfoPathfindingUnit& path = unit.infoPathfindingUnit;
    // Read before WalkTo, which may ask for another path; a request made in this very call must
    // not pass for one that failed.
    const bool foundNoPath = path.isActiveFindPath && path.pathFollow.pathIndex < 0;
    // The barrier's own place lies beyond the lane, where no path leads.
    const engine::Vec3 onLane(there.x, std::clamp(there.y, ConfigGP::yMinMap, ConfigGP::yMaxMap), there.z);
    // The choice falls back in steps: the place at range, then the target's own place held within
    // the lane, then the nearest open place.
    const engine::Vec3 open = IsClosedTo(unit, goal) ? onLane : goal;
    // Who hovers over water is fought from the nearest bank.
    const bool goesToBank = IsClosedTo(unit, open);
    const engine::Vec2 end = goesToBank ? MainGamePlay::Instance->pathfindingGridSetup->NearestOpenPlace(
                                              open, unit.checkMoveColl.typeMove)
                                        : engine::Vec2(open);
    WalkTo({end, there.z});
    // Comes after WalkTo because IsAboutToBeStopped looks at the destination just set. The unit
    // waits if it has no path and a closed cell lies ahead, or if it already stands at the nearest
    // bank.
    SetWaiting((foundNoPath && IsAboutToBeStopped(unit)) || (goesToBank && end == engine::Vec2(here)));
}

void WalkAction::SetWaiting(bool waits) {
    // Acts on a change only; otherwise each look would start the idle or running animation anew.
    if (std::exchange(mIsWaiting, waits) == waits) return;
    if (!waits) return SetOff();
    // Not StopMove: the request for a path stays open.
    unit.motitionData.SetActiveMoveTo(false);
    unit.actionUnit->IdleAction();
}

void WalkAction::WalkTo(engine::Vec3 posFinish) {
    const Grid* grid = GridFor(unit);
    // Without a grid isFirstSetup is left as it is, so a Step that does not set it itself aims
    // anew in each update.
    if (!grid) return SetDestination(posFinish);

    BaseUnitData& own = Own();
    InfoPathfindingUnit& path = unit.infoPathfindingUnit;
    const Grid::Cell goal = grid->GetXY(posFinish);
    // A goal that moves within its cell keeps the path; only a new cell, or the lack of a path, is
    // worth a request.
    if (path.pathFollow.pathIndex < 0 || goal != own.girdPosTargetNow) {
        own.girdPosTargetNow = goal;
        path.SetActiveFindPath(own.girdPosNow, goal);
    }
    isFirstSetup = true;
    // Until the path is there, the unit heads straight for the goal.
    if (path.pathFollow.pathIndex < 0) return SetDestination(posFinish);

    // Within its own row or column the unit does not swerve to the middle of the cells.
    const Grid::Cell next = path.pathPositions[size_t(path.pathFollow.pathIndex)].position;
    const engine::Vec3 middle = grid->GetWorldPosition(next.x, next.y);
    // Each axis is chosen alone. From cell (4, 3) to goal (7, 3) by way of (5, 3), x is the middle
    // of column 5 and y is already that of posFinish. Index 0 is the path's last cell, where the
    // exact goal takes over.
    const float x = next.x == goal.x ? posFinish.x : next.x == own.girdPosNow.x ? own.position.x : middle.x;
    const float y = next.y == goal.y ? posFinish.y : next.y == own.girdPosNow.y ? own.position.y : middle.y;
    SetDestination(path.pathFollow.pathIndex == 0 ? posFinish : engine::Vec3(x, y, middle.z));
    // Aiming along the very edge of an obstacle, it would never get round the corner.
    if (IsAboutToBeStopped(unit)) SetDestination(middle);
}

// Follows the target of the start even if the main target has changed since, but ends once the
// unit has no main target at all.
void ActionMoveToTarget::Step() {
    const BaseUnit* target = TargetAtStart();
    if (Own().keyDicMainTarget <= 0 || !target) return EndAction();
    if (JumpsOnto(*target) || KeepsItsWay()) return;
    const std::vector<InfoAttackUnit>& attacks = unit.infoUnit.basedata.arrInfoAttackUnit;
    // idAttack counts from 1. A 0 wraps round to a huge index, fails the size check and gets
    // kLeastRange.
    const size_t index = size_t(infoActionAI->idAttack - 1);
    CloseInOn(*target, index < attacks.size() ? attacks[index].maxRangeAttackX : kLeastRange);
    isFirstSetup = true;
}

void ActionMoveMaxRange::Step() {
    const BaseUnit* target = Target();
    // Without a main target the unit stops, but the action is not marked as over and its end codes
    // do not run.
    if (Own().keyDicMainTarget <= 0) return CuongCheEndAction();
    // Standing still means that the walk is over, except for a unit that waits, whose movement
    // SetWaiting switched off, and for a rider, which is carried.
    if (!target || !(unit.motitionData.isActiveMoveTo || mIsWaiting || Own().IsRider())) return EndAction();
    if (JumpsOnto(*target) || KeepsItsWay()) return;
    CloseInOn(*target, unit.infoUnit.maxRange != 0 ? unit.infoUnit.maxRange : kLeastRange);
}

void ActionMoveToTargetRangeSkill::Start() {
    // Ends before setting off. Without a target it goes on to WalkAction::Start, where Step clears
    // the triggers and ends it.
    if (Target() && Own().maxRangeSkillX <= 0) return EndAction();
    WalkAction::Start();
}

void ActionMoveToTargetRangeSkill::Step() {
    const BaseUnit* target = Target();
    if (!target) {
        Utilities::Common::Debug::Log("ERORR : move follow target ,but target FALL");
        Triggers().ClearTriggerByTargetNullByMoveUseSkill();
        return EndAction();
    }
    if (!KeepsItsWay()) CloseInOn(*target, Own().maxRangeSkillX);
}

void ActionMoveToTargetRangeSkill::UpdateAction(float deltaTime) {
    const BaseUnit* target = Target();
    // A change of target ends the walk, as does the loss of it.
    if (!target || target != TargetAtStart()) return EndAction();
    WalkAction::UpdateAction(deltaTime);
    FaceAndLookAt(*target);
}

void ActionMoveTo::Step() {
    // posEndMove is read at each look, so a place changed on the way is followed.
    if (!KeepsItsWay()) WalkTo(Motion().posEndMove);
}

void ActionMoveTo::EndAction() {
    WalkAction::EndAction();
    Triggers().moveToTrigger = false;
}

void ActionMoveDirection::Start() {
    SetOff();
    unit.motitionData.ChangePosMoveTo(Own(), Motion().posEndMove, false, true);
}

// Turns to the target first, because facingRight then decides the end: x is 15 or -15, wherever
// the target stands. The y stays the unit's own, so it runs along its row.
void ActionFastRun::Start() {
    const BaseUnit* target = Target();
    if (!target) return CuongCheEndAction();
    Motion().DoiMatTarget(target->baseUnitData.positionOld);
    SetOff();
    engine::Vec3 end = Own().positionOld;
    end.x = Own().facingRight ? kEndOfFastRun : -kEndOfFastRun;
    unit.motitionData.ChangePosMoveTo(Own(), end, true, false);
}
