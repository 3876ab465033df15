#include "ai/actions/MoveActions.h"
#include "ai/actions/StanceActions.h"
#include "ai/actions/StateActions.h"
#include "ai/actions/StrikeActions.h"
#include "model/design/TypeManager.h"

namespace {

template <class Action>
std::unique_ptr<ActionAI> Make(int typeAction, BaseUnit& unit) {
    return std::make_unique<Action>(typeAction, unit);
}

struct ActionKind {
    int typeAction;
    std::unique_ptr<ActionAI> (*make)(int typeAction, BaseUnit& unit);
};

constexpr ActionKind kActionKinds[] = {
    // StrikeActions.h
    {TypeManager::ACTION_ATTACK, Make<ActionAttackTarget>},       // one attack on its target
    {TypeManager::ACTION_ACTIVE_SKILL, Make<ActionActiveSkill>},  // the skill in use
    {TypeManager::ACTION_CHARGE_BEFORE_ATK, Make<ActionCharge>},  // only the wind-up
    // MoveActions.h
    {TypeManager::ACTION_MOVE_FOLLOW_TARGET, Make<ActionMoveToTarget>},  // into an attack's reach
    {TypeManager::ACTION_MOVE_MAX_RANGE, Make<ActionMoveMaxRange>},      // to the distance that it likes
    {TypeManager::ACTION_MOVE_MAX_RANGE_SKILL, Make<ActionMoveToTargetRangeSkill>},  // into its skill's reach
    {TypeManager::ACTION_MOVE_TO, Make<ActionMoveTo>},                   // to the place that it was given
    {TypeManager::ACTION_MOVE_TO_DIRECTION, Make<ActionMoveDirection>},  // towards that place and beyond
    {TypeManager::ACTION_FASH_RUN, Make<ActionFastRun>},                 // past its target to the field's end
    // StanceActions.h
    {TypeManager::ACTION_DUNG_NHIN, Make<ActionDungNhin>},          // stands and watches its target
    {TypeManager::ACTION_TIRED, Make<ActionTired>},                 // rests until its stamina is back
    {TypeManager::ACTION_ACTIVE, Make<ActionActive>},               // stops to sit or to drop oil
    {TypeManager::ACTION_MOVE_AUTO_IDLE, Make<ActionIdleAutoAtk>},  // steered: stands
    {TypeManager::ACTION_MOVE_AUTO_RUN, Make<ActionRunAutoAtk>},    // steered: runs
    {TypeManager::ACTION_MOVE_AUTO_STAND_ATK, Make<ActionStandAtkAutoAtk>},  // steered: stands and shoots
    {TypeManager::ACTION_MOVE_AUTO_RUN_ATK, Make<ActionRunAtkAutoAtk>},      // steered: runs and shoots
    // StateActions.h
    {TypeManager::ACTION_WAIT_TARGET, Make<ActionWaitTarget>},  // stands and heeds nobody
    {TypeManager::ACTION_BE_HIT, Make<ActionBeHit>},            // flinches
    {TypeManager::ACTION_RELOAD, Make<ActionReload>},
    {TypeManager::ACTION_DIE, Make<ActionDie>},
    {TypeManager::ACTION_HS, Make<ActionHS>},  // falls and rises again
    {TypeManager::ACTION_APPEAR, Make<ActionAppear>},
    {TypeManager::ACTION_RIDE_ON_MOUNT, Make<ActionRideOnMount>},           // climbs on
    {TypeManager::ACTION_WAIT_RIDE_ON_MOUNT, Make<ActionWaitRideOnMount>},  // takes a rider
    {TypeManager::ACTION_DROP_OUT_MOUNT, Make<ActionDropOutMount>},         // is thrown off
    {TypeManager::ACTION_DISOBEY_MOUNT, Make<ActionDisobeyMount>},          // throws its rider
};

}  // namespace

std::unique_ptr<ActionAI> ActionAI::Create(int typeAction, BaseUnit& unit) {
    for (const ActionKind& kind : kActionKinds)
        if (kind.typeAction == typeAction) return kind.make(typeAction, unit);
    return Make<ActionAI>(typeAction, unit);
}
