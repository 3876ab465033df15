#include "ai/conditions/ConditionKinds.h"

#include <array>
#include <cmath>
#include <functional>

#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

constexpr float kEdgeOfWorld = 15;
constexpr float kLeastSquaredPush = 9.99999944e-11f;  // of the stick

FindWindow Within(float x, float y) { return {0, x, 0, y}; }
FindWindow Within(const Question::Reach& reach) { return {0, reach.maxX, reach.minY, reach.maxY}; }
FindWindow Around(const Question& q) { return Within(q.asked.kcAction, q.asked.kcAction); }
FindWindow AutoFindWindow(const Question& q) {
    return Within(q.unit.infoUnit.kcAutoFindX, q.unit.infoUnit.kcAutoFindY);
}

// An attack without depth reaches as deep as the target is.
FindWindow AttackWindowOrTargetDepth(const Question& q) {
    FindWindow window = Within(q.AttackReach());
    if (window.maxYFind == 0 && q.target) window.maxYFind = q.target->infoMyself->basedata.zObjectHalf;
    return window;
}

FindWindow WindowOfGoal(const Question& q) {
    const bool runsForTruck = q.own.typeGoalUnit == TypeManager::TYPE_GOAL_UNIT_ATTACK_VEHICLE;
    return runsForTruck ? UnitFindTargetSystem::GoalWindowOf(q.unit) : FindWindow{};
}

const ControlPlanAI& PlansOf(const Question& q) { return q.unit.Plans(); }
bool WaitsBeforeFire(const Question& q) {
    return PlansOf(q).khActive.typeKH == TypeManager::KEHOACH_DUNG_CHO_FIRE;
}
bool IsStickPushed(const Question& q) {
    return q.unit.motitionData.directionJoystick.SquaredLength() >= kLeastSquaredPush;
}
bool IsOutOfWorld(const Question& q) {
    return std::abs(q.own.positionOld.x) > kEdgeOfWorld || std::abs(q.own.positionOld.y) > kEdgeOfWorld;
}

// Equal bounds ask for that number, a negative indexMin for fewer than indexMax, a negative indexMax for more
// than indexMin.
bool HasSkillUses(const Question& q) {
    const int uses = q.SkillUses(), least = q.asked.indexMin, most = q.asked.indexMax;
    if (least == most) return uses == least;
    return least < 0 ? uses < most : most < 0 && uses > least;
}

// Always for a unit that never tires; never for one that is too exhausted to act.
template <class Compare>
bool HasStamina(const Question& q, Compare compare) {
    const InfoStaminaUnit& stamina = q.unit.infoUnit.infoStaminaUnit;
    return !stamina.isUseStamina ||
           (stamina.canStopRegen && compare(stamina.staminaNow, int(q.asked.kcAction)));
}

// ASK is about the unit, ASK_OF_TARGET needs a target. LOOK searches a target, and LOOK_PAST does so only
// when the unit has one already. Each holds when its expression is true.
#define KIND(kind, needsTarget, searches, ...)                                     \
    {                                                                              \
        TypeManager::DKACTION_##kind, needsTarget, searches,                       \
            []([[maybe_unused]] const Question& q) -> bool { return __VA_ARGS__; } \
    }
#define ASK(kind, ...) KIND(kind, false, false, __VA_ARGS__)
#define ASK_OF_TARGET(kind, ...) KIND(kind, true, false, __VA_ARGS__)
#define LOOK(kind, ...) KIND(kind, false, true, __VA_ARGS__)
#define LOOK_PAST(kind, ...) KIND(kind, true, true, __VA_ARGS__)

// clang-format off
constexpr ConditionKind kConditionKinds[] = {
    ASK(NONE, true),

    // ---- Time and chance
    // The plan or action has run for timeEnd; the second draws that between kcMin and kcMax at each start.
    ASK(COUNT_TIME, q.check.countTime >= q.asked.timeEnd),
    ASK(COUNT_TIME_RANDOM, q.check.countTime >= q.asked.timeEnd),
    // Xac suat: a chance of indexAction percent, each time that it is asked.
    ASK(XAC_SUAT, engine::Random::Range(0, 100) < q.asked.indexAction),

    // ---- The target
    ASK(TARGET_NULL, !q.target),
    ASK(TARGET_NOT_NULL, q.target),
    ASK_OF_TARGET(TARGET_IS_BARRIER, q.IsTargetBase()),
    ASK(TARGET_IS_NOT_BARRIER, !q.target || !q.IsTargetBase()),
    // Its distance (KC) is within kcAction, or beyond: as the crow flies, along the lane, across it.
    ASK_OF_TARGET(KC_TARGET_IN, q.Way().Length() <= q.asked.kcAction),
    ASK_OF_TARGET(KC_TARGET_OUT, q.Way().Length() > q.asked.kcAction),
    ASK_OF_TARGET(KC_TARGET_IN_X, q.EdgeX() <= q.asked.kcAction),
    ASK_OF_TARGET(KC_TARGET_OUT_X, q.EdgeX() > q.asked.kcAction),
    ASK_OF_TARGET(KC_TARGET_IN_Y, std::abs(q.Way().y) <= q.asked.kcAction),
    ASK_OF_TARGET(KC_TARGET_OUT_Y, std::abs(q.Way().y) > q.asked.kcAction),
    // The attack reaches it, or does not.
    ASK_OF_TARGET(RANGE_ATTACK_IN_X, q.ReachesX(q.AttackReach())),
    ASK_OF_TARGET(RANGE_ATTACK_OUT_X, !q.ReachesX(q.AttackReach())),
    ASK_OF_TARGET(RANGE_ATTACK_IN_Y, q.ReachesY(q.AttackReach())),
    ASK_OF_TARGET(RANGE_ATTACK_OUT_Y, !q.ReachesY(q.AttackReach())),
    // The skill in use reaches it, or does not.
    ASK_OF_TARGET(RANGE_SKILL_IN_X, q.ReachesX(q.SkillReach())),
    ASK_OF_TARGET(RANGE_SKILL_OUT_X, !q.ReachesX(q.SkillReach())),
    ASK_OF_TARGET(RANGE_SKILL_IN_Y, q.ReachesY(q.SkillReach())),
    ASK_OF_TARGET(RANGE_SKILL_OUT_Y, !q.ReachesY(q.SkillReach())),
    // It is within the distance that this very unit likes to keep.
    ASK_OF_TARGET(IN_MAX_RANGE_ATTACK, q.EdgeX() <= q.unit.infoUnit.maxRange),

    // ---- Somebody else is the best target within a window, and becomes the target.
    // Within kcAction both ways; these four are alike.
    LOOK_PAST(OTHER_TARGET_IN, q.TurnsToAnother(Around(q))),
    LOOK_PAST(SWITCH_TARGET_IN, q.TurnsToAnother(Around(q))),
    LOOK_PAST(SWITCH_TARGET_END_KH_IN_X, q.TurnsToAnother(Around(q))),
    LOOK_PAST(SWITCH_TARGET_RANGER_IN_RANGE_X, q.TurnsToAnother(Around(q))),
    // Within kcAction along the lane; within kcMin along it and kcMax across.
    LOOK_PAST(SWITCH_TARGET_IN_X, q.TurnsToAnother(Within(q.asked.kcAction, FindWindow::kFar))),
    LOOK_PAST(SWITCH_TARGET_IN_RANGE_XY, q.TurnsToAnother(Within(q.asked.kcMin, q.asked.kcMax))),
    // Within the attack's reach along the lane, which also ends a wait before a fire; within all its reach.
    LOOK_PAST(SWITCH_TARGET_IN_RANGE_ATTACK_X,
              q.TurnsToAnother(Within(q.AttackReach().maxX, FindWindow::kFar), WaitsBeforeFire(q))),
    LOOK_PAST(SWITCH_TARGET_IN_RANGE_ATTACK_XY, q.TurnsToAnother(Within(q.AttackReach()))),
    // Anywhere; but who runs for the truck only turns aside for those in its way.
    LOOK(SWITCH_TARGET_END_KH_BY_GOAL_UNIT, q.TurnsToAnother(WindowOfGoal(q))),

    // ---- Anybody is within a window, and becomes the target; or nobody is.
    // The attack's reach.
    LOOK(UNIT_IN_RANGE_ATTACK_XY, q.TurnsToAnybody(Within(q.AttackReach()))),
    ASK(UNIT_OUT_RANGE_ATTACK_XY, q.SeesNobody(AttackWindowOrTargetDepth(q))),
    // The same, or the skill's where no attack is named.
    LOOK(UNIT_IN_RANGE_ATTACK_XY_IDATTACK, q.TurnsToAnybody(Within(q.AttackOrSkillReach()))),
    ASK(UNIT_OUT_RANGE_ATTACK_XY_IDATTACK, q.SeesNobody(Within(q.AttackOrSkillReach()))),
    // As far as a steered unit finds targets by itself; with nobody there it drops the one that it had.
    LOOK(SWITCH_ENEMY_IN_KC_AUTO_XY, q.TurnsToAnybody(AutoFindWindow(q))),
    LOOK(NOT_ENEMY_IN_KC_AUTO_XY, q.LosesEverybody(AutoFindWindow(q))),

    // ---- An animation has just ended.
    ASK(END_ACTIVE_ATTACK, q.own.endAttackActive),
    ASK(END_ACTIVE_SKILL, q.own.endSkillActive),
    ASK(END_ACTIVE_CHARGE, q.own.endChargeActive),
    ASK(END_ACTIVE_APPEAR, q.own.endActiveAppear),

    // ---- Attacks
    // The pause after the last one is over, or not yet.
    ASK(CD_ATTACK_SPEED_DONE, !q.unit.infoUnit.updateTimeSpeedAttack),
    ASK(CD_ATTACK_SPEED_NOT_DONE, q.unit.infoUnit.updateTimeSpeedAttack),
    // The running plan has dealt its blow.
    ASK(IS_JUST_ACTIVE_ATTACK_IN_ANIM, q.unit.infoUnit.isJustAtiveAttackInAnim),
    // The next one will be critical, or will not.
    ASK(IS_WILL_CRIT_ATTACK, q.unit.infoUnit.isWillCritAttack),
    ASK(NOT_IS_WILL_CRIT_ATTACK, !q.unit.infoUnit.isWillCritAttack),
    // The gun waits for a reload, or does not.
    ASK(ACTIVE_RELOAD_BULLET, q.unit.infoUnit.isActiveReloadBullet),
    ASK(DONT_ACTIVE_RELOAD_BULLET, !q.unit.infoUnit.isActiveReloadBullet),
    // The hit that the unit takes in this step is of the ATTACK_TYPE_ indexAction.
    ASK(TYPE_ATTACK, q.own.typeAttackBeHitNow == q.asked.indexAction),

    // ---- Skills
    // The skill in question is number kcAction; 0 is any.
    ASK(INDEX_SKILL, q.asked.kcAction == 0 || q.IndexSkill() == int(q.asked.kcAction)),
    // Skill number indexSkill, or the one in question, was used so often.
    ASK(COUNT_USE_SKILL, HasSkillUses(q)),

    // ---- Walking
    ASK(COMPLETE_MOVE_TO, q.unit.motitionData.completePosTarget),
    ASK(OUT_MAP, IsOutOfWorld(q)),
    // The stick is held, or not; it is pushed some way, or not.
    ASK(JOYSTICK_ACTIVE, q.unit.motitionData.joystickTouchDown),
    ASK(JOYSTICK_NOT_ACTIVE, !q.unit.motitionData.joystickTouchDown),
    ASK(MOVE_DIRECTION_NOT_ZERO, IsStickPushed(q)),
    ASK(MOVE_DIRECTION_ZERO, !IsStickPushed(q)),

    // ---- The unit itself
    ASK(NOT_STUN, !q.unit.motionUnit->isActiveStun),
    ASK(GREATER_RANK, q.unit.infoUnit.rankUnit > q.asked.indexAction),
    // Its share of health beside kcAction.
    ASK(LESS_HP_RATE, q.HealthShare() < q.asked.kcAction),
    ASK(GREATER_HP_RATE, q.HealthShare() > q.asked.kcAction),
    ASK(EQUALS_HP_RATE, q.HealthShare() == q.asked.kcAction),
    // Its stamina beside kcAction.
    ASK(LESS_STAMINA, HasStamina(q, std::less())),
    ASK(GREATER_STAMINA, HasStamina(q, std::greater())),
    ASK(EQUALS_STAMINA, HasStamina(q, std::equal_to())),
    // Its generation beside indexAction: 0 for an original, 1 for its clones.
    ASK(LESS_COUNTCLONE, q.own.countClone < q.asked.indexAction),
    ASK(GREATER_COUNTCLONE, q.own.countClone > q.asked.indexAction),
    ASK(EQUALS_COUNTCLONE, q.own.countClone == q.asked.indexAction),
    // Its object has never been in the pool. Players can't see that, so plans should not ask.
    ASK(ACTIVE_IDLE, PlansOf(q).activeDKAction.idleActive),

    // ---- The battle
    // The player has sent a hero; these two are alike.
    ASK(FIRST_UNIT_PLAYER, MainGamePlay::Instance->isFirstSpawmUnitPlayer),
    ASK(HAVE_TARGET_CAN_ATTACK, MainGamePlay::Instance->isFirstSpawmUnitPlayer),
    // The player has at least indexAction rage.
    ASK(RAGE_OUT, MainGamePlay::Instance->countRage >= q.asked.indexAction),

    // ---- Numbers that are taken and never hold
    ASK(RANGE_ATTACK_IN, false),
    ASK(RANGE_ATTACK_OUT, false),
    ASK(ID_SKILL, false),
    ASK(ACTIVE_TRIGGER_DELAY_ATTACK, false),
};
// clang-format on
#undef KIND
#undef ASK
#undef ASK_OF_TARGET
#undef LOOK
#undef LOOK_PAST

constexpr auto kConditionByNumber = [] {
    std::array<const ConditionKind*, std::ranges::max(kConditionKinds, {}, &ConditionKind::typeDk).typeDk + 1>
        all{};
    for (const ConditionKind& kind : kConditionKinds) all[size_t(kind.typeDk)] = &kind;
    return all;
}();

}  // namespace

const ConditionKind* ConditionKind::Of(int typeDk) {
    return size_t(typeDk) < kConditionByNumber.size() ? kConditionByNumber[size_t(typeDk)] : nullptr;
}
