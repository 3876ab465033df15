/*
 * Puts a guard before two devils at measured distances and asks it one condition after another,
 * often on both sides of a limit. Expect turns a short text into a plan with a single condition;
 * Hold reads that as a design record, evaluates it with ConditionCheck and keeps the target
 * changes it proposes and the kinds asked so far. The first test changes the guard's state as it
 * goes and leaves it changed, so the order of its blocks matters.
 */
#include <set>

#include "ai/AiBattle.h"
#include "ai/conditions/ConditionKinds.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/MotionUnit.h"
#include "units/skills/ControlSkillUnit.h"

namespace {

// A guard at (0, -2) whose target stands 3 ahead and 0.5 below, and another devil near by. Bodies reach 0.5
// along the lane and 0.2 across; the guard's attack 1 reaches 1 and 0.25, attack 2 reaches 3 and 0.5.
class Conditions : public AiBattle {
protected:
    void SetUp() override {
        AiBattle::SetUp();
        guard = &Hero(kGuard, {0, -2});
        // Stopped brains, here and in Dummy, keep the three from walking or choosing targets, so
        // the distances hold for the whole test.
        guard->brainUnit->SetTimeScale(0);
        far = &Dummy({3, -2.5f});
        near = &Dummy({1.25f, -2});
        for (BaseUnit* devil : {far, near}) devil->infoMyself->basedata.SetChangeSize(1, 1, 0.4f, 1);
        guard->infoUnit.basedata.arrInfoAttackUnit = Written<std::vector<InfoAttackUnit>>(R"([
            {"maxRangeAttackX": 1, "minRangeAttackY": -0.25, "maxRangeAttackY": 0.25},
            {"maxRangeAttackX": 3, "minRangeAttackY": -0.5, "maxRangeAttackY": 0.5}])");
        battle.Step();
        // The farther devil is made the target by hand, which leaves the searches a nearer one to
        // turn to.
        battle.Game().unitFindTargetSystem->SetTarget(*guard, far->Key());
    }

    bool Hold(const std::string& groups) {
        changes.clear();
        // Index 0 is the first attack, used by kinds that name no idAttack: its reach of 1 puts
        // the target out of range, while idAttack 2 has it in range. COUNT_TIME is compared with
        // the 2 given here, so a timeEnd of 2 holds and 2.1 does not.
        const ConditionCheck check{
            .unit = *guard, .targetChanges = changes, .indexAttack = 0, .countTime = 2, .indexSkillCheck = 2};
        const PlanAction plan = Written<PlanAction>(R"({"dkKh": )" + groups + "}");
        // Collected from the record as read, whether or not the check gets to them, for the count
        // of kinds that ends the first test.
        for (const ListConditionAction& group : plan.dkKh)
            for (const ConditionAction& condition : group.dkActions) asked.insert(condition.typeDk);
        return check.AnyGroupHolds(plan.dkKh);
    }
    // Each is the name of a kind, and after a space its values.
    void Expect(bool holds, std::initializer_list<std::string> conditions, int turnsTo = 0) {
        for (const std::string& text : conditions) {
            // Splits at the first space alone, so the values may hold more. KC_TARGET_IN
            // "kcAction": 3 becomes [[{"typeDk": "KC_TARGET_IN", "kcAction": 3}]].
            const size_t space = text.find(' ');
            const std::string values = space == text.npos ? "" : "," + text.substr(space);
            EXPECT_EQ(Hold(R"([[{"typeDk": ")" + text.substr(0, space) + '"' + values + "}]]"), holds)
                << text;
            // A turnsTo of 0 stands for no proposal at all, while -1 is a proposal to have no
            // target.
            EXPECT_EQ(changes.empty() ? 0 : changes[0].keyTarget, turnsTo) << text;
        }
    }

    BaseUnit *guard = nullptr, *far = nullptr, *near = nullptr;
    std::vector<TargetChange> changes;
    std::set<int> asked;
};

}  // namespace

TEST_F(Conditions, EveryKindMeansWhatItSays) {
    InfoUnitData& info = guard->infoUnit;
    BaseUnitData& own = guard->baseUnitData;
    info.maxRange = 2.5f;
    info.kcAutoFindX = info.kcAutoFindY = 1;
    info.isWillCritAttack = false;
    own.SetRangeSkillCheck(-1, -1, 0, 1);
    own.countClone = 1;
    guard->unitHpData.SetFull(8);
    guard->unitHpData.hp = 2;
    battle.Game().countRage = 40;

    // The straight distance is the root of 3 x 3 + 0.5 x 0.5, about 3.04: inside 3.05 and outside
    // 3. Along the lane the target's half body comes off, 3 - 0.5 = 2.5, but across it the full
    // 0.5 counts. Health is 2 / 8 = 0.25, which is neither less nor greater than 0.25. INDEX_SKILL
    // cuts 2.9 down to the 2 being checked.
    Expect(true, {"NONE",
                  R"(COUNT_TIME "timeEnd": 2)",
                  R"(COUNT_TIME_RANDOM "timeEnd": 1)",
                  R"(XAC_SUAT "indexAction": 100)",
                  "TARGET_NOT_NULL",
                  "TARGET_IS_NOT_BARRIER",
                  R"(KC_TARGET_IN "kcAction": 3.05)",
                  R"(KC_TARGET_OUT "kcAction": 3)",
                  R"(KC_TARGET_IN_X "kcAction": 2.5)",
                  R"(KC_TARGET_OUT_X "kcAction": 2.4)",
                  R"(KC_TARGET_IN_Y "kcAction": 0.5)",
                  R"(KC_TARGET_OUT_Y "kcAction": 0.4)",
                  "RANGE_ATTACK_OUT_X",
                  "RANGE_ATTACK_OUT_Y",
                  R"(RANGE_ATTACK_IN_X "idAttack": 2)",
                  R"(RANGE_ATTACK_IN_Y "idAttack": 2)",
                  "RANGE_SKILL_IN_X",
                  "RANGE_SKILL_OUT_Y",
                  "IN_MAX_RANGE_ATTACK",
                  "CD_ATTACK_SPEED_DONE",
                  "NOT_IS_WILL_CRIT_ATTACK",
                  "DONT_ACTIVE_RELOAD_BULLET",
                  "INDEX_SKILL",
                  R"(INDEX_SKILL "kcAction": 2.9)",
                  "COUNT_USE_SKILL",
                  "JOYSTICK_NOT_ACTIVE",
                  "MOVE_DIRECTION_ZERO",
                  "NOT_STUN",
                  "GREATER_RANK",
                  R"(LESS_HP_RATE "kcAction": 0.3)",
                  R"(GREATER_HP_RATE "kcAction": 0.2)",
                  R"(EQUALS_HP_RATE "kcAction": 0.25)",
                  "LESS_STAMINA",
                  R"(LESS_COUNTCLONE "indexAction": 2)",
                  "GREATER_COUNTCLONE",
                  R"(EQUALS_COUNTCLONE "indexAction": 1)",
                  "ACTIVE_IDLE",
                  "FIRST_UNIT_PLAYER",
                  "HAVE_TARGET_CAN_ATTACK",
                  R"(RAGE_OUT "indexAction": 40)"});
    Expect(false, {R"(COUNT_TIME "timeEnd": 2.1)",
                   "XAC_SUAT",
                   "TARGET_NULL",
                   "TARGET_IS_BARRIER",
                   R"(KC_TARGET_IN "kcAction": 3)",
                   R"(KC_TARGET_OUT_X "kcAction": 2.5)",
                   "RANGE_ATTACK_IN_X",
                   "RANGE_ATTACK_IN_Y",
                   "RANGE_SKILL_OUT_X",
                   "RANGE_SKILL_IN_Y",
                   R"(INDEX_SKILL "kcAction": 1)",
                   R"(GREATER_RANK "indexAction": 1)",
                   R"(LESS_HP_RATE "kcAction": 0.25)",
                   R"(RAGE_OUT "indexAction": 41)",
                   "OUT_MAP",
                   "RANGE_ATTACK_IN",
                   "RANGE_ATTACK_OUT",
                   "ID_SKILL",
                   "ACTIVE_TRIGGER_DELAY_ATTACK",
                   "UNIT_OUT_RANGE_ATTACK_XY",
                   "UNIT_OUT_RANGE_ATTACK_XY_IDATTACK",
                   R"(SWITCH_TARGET_IN "kcAction": 0.7)"});
    Expect(true,
           {R"(OTHER_TARGET_IN "kcAction": 1)", R"(SWITCH_TARGET_IN "kcAction": 1)",
            R"(SWITCH_TARGET_END_KH_IN_X "kcAction": 1)", R"(SWITCH_TARGET_RANGER_IN_RANGE_X "kcAction": 1)",
            R"(SWITCH_TARGET_IN_X "kcAction": 1)", R"(SWITCH_TARGET_IN_RANGE_XY "kcMin": 1, "kcMax": 1)",
            "SWITCH_TARGET_IN_RANGE_ATTACK_X", "SWITCH_TARGET_IN_RANGE_ATTACK_XY",
            "SWITCH_TARGET_END_KH_BY_GOAL_UNIT", "UNIT_IN_RANGE_ATTACK_XY",
            "UNIT_IN_RANGE_ATTACK_XY_IDATTACK", "SWITCH_ENEMY_IN_KC_AUTO_XY"},
           near->Key());
    // The near devil's body begins at 1.25 - 0.5 = 0.75. That is why 0.7 found nobody above and 1
    // did; with 0.5 nobody is left, and the kind proposes to drop the target.
    info.kcAutoFindX = 0.5f;
    Expect(true, {"NOT_ENEMY_IN_KC_AUTO_XY"}, -1);

    const std::pair<const char*, bool*> flags[] = {
        {"END_ACTIVE_ATTACK", &own.endAttackActive},
        {"END_ACTIVE_SKILL", &own.endSkillActive},
        {"END_ACTIVE_CHARGE", &own.endChargeActive},
        {"END_ACTIVE_APPEAR", &own.endActiveAppear},
        {"CD_ATTACK_SPEED_NOT_DONE", &info.updateTimeSpeedAttack},
        {"IS_JUST_ACTIVE_ATTACK_IN_ANIM", &info.isJustAtiveAttackInAnim},
        {"IS_WILL_CRIT_ATTACK", &info.isWillCritAttack},
        {"ACTIVE_RELOAD_BULLET", &info.isActiveReloadBullet},
        {"COMPLETE_MOVE_TO", &guard->motitionData.completePosTarget},
        {"JOYSTICK_ACTIVE", &guard->motitionData.joystickTouchDown},
    };
    // Asked before and after its flag goes up, so a kind that gives one fixed answer fails. The
    // flags stay up, which is why opposites such as CD_ATTACK_SPEED_DONE are asked earlier.
    for (const auto& [name, flag] : flags) {
        Expect(false, {name});
        *flag = true;
        Expect(true, {name});
    }

    own.typeAttackBeHitNow = 7;
    // OUT_MAP goes by the old position; the present one is left alone, so the distances do not
    // change.
    own.positionOld.x = -15.5f;
    guard->motitionData.directionJoystick = {0, 1};
    guard->motionUnit->isActiveStun = true;
    guard->controlSkillUnit->AddSkill({});
    // Bounds on the count are strict and -1 leaves a side open: 3 passes a minimum of 2 but not
    // one of 3. With both set, to 1 and 5, the answer is expected to be no.
    guard->controlSkillUnit->allSkillUnitData.ByKey(1)->countUseSkill = 3;
    info.infoStaminaUnit = {.isUseStamina = true, .staminaNow = 5, .canStopRegen = true};
    Expect(true, {R"(TYPE_ATTACK "indexAction": 7)", "OUT_MAP", "MOVE_DIRECTION_NOT_ZERO",
                  R"(GREATER_STAMINA "kcAction": 4)", R"(EQUALS_STAMINA "kcAction": 5.5)",
                  R"(COUNT_USE_SKILL "indexSkill": 1, "indexMin": 2, "indexMax": -1)",
                  R"(COUNT_USE_SKILL "indexSkill": 1, "indexMin": -1, "indexMax": 4)"});
    Expect(false, {"NOT_STUN", R"(LESS_STAMINA "kcAction": 5)",
                   R"(COUNT_USE_SKILL "indexSkill": 1, "indexMin": 3, "indexMax": -1)",
                   R"(COUNT_USE_SKILL "indexSkill": 1, "indexMin": 1, "indexMax": 5)"});
    // Stamina is still 5, above the 4 asked for, yet the kind must fail once this is off.
    info.infoStaminaUnit.canStopRegen = false;
    Expect(false, {R"(GREATER_STAMINA "kcAction": 4)"});

    // Without a target the measuring kinds fail in both directions instead of calling it out of
    // reach, and a search within 9 does not turn to the near devil either.
    battle.Game().unitFindTargetSystem->SetTarget(*guard, -1);
    Expect(true, {"TARGET_NULL", "TARGET_IS_NOT_BARRIER"});
    Expect(false,
           {"RANGE_ATTACK_OUT_X", "KC_TARGET_OUT", "RANGE_SKILL_OUT_Y", R"(SWITCH_TARGET_IN "kcAction": 9)"});

    // Must stay last, as it needs every kind asked above. A new kind within this range fails here
    // until it has a check of its own.
    for (int typeDk = 0; typeDk <= 77; ++typeDk) EXPECT_EQ(asked.contains(typeDk), typeDk != 41) << typeDk;
}

TEST_F(Conditions, OneWholeGroupIsEnoughAndSearchesAlwaysRun) {
    EXPECT_FALSE(Hold(R"([["NONE", "TARGET_NULL"]])"));
    EXPECT_TRUE(Hold(R"([["NONE", "TARGET_NULL"], ["NONE", "TARGET_NOT_NULL"]])"));
    // An empty group does not hold, though it has no condition that could fail, and neither do the
    // numbers 41 and 78.
    EXPECT_FALSE(Hold(R"([[], [{"typeDk": 41}], [{"typeDk": 78}]])"));
    // TARGET_NULL has already failed the group, but the search after it must still run and leave
    // its proposal, so evaluation may not stop early.
    EXPECT_FALSE(Hold(R"([["TARGET_NULL", "SWITCH_TARGET_IN_RANGE_ATTACK_XY"]])"));
    EXPECT_EQ(changes.size(), 1u);
}

TEST_F(Conditions, ALockedUnitStaysWithItsTargetAndStillHearsOfItsLoss) {
    UnitFindTargetSystem& targets = *battle.Game().unitFindTargetSystem;
    EXPECT_EQ(targets.GetTargetWithX_PhuHopY(*guard, 0.f, 9.f, -1, 1, true, false), near->Key());
    // The height window of -1 to -0.1 leaves out the near devil, level with the guard, and lets in
    // the far one, 0.5 below.
    EXPECT_EQ(targets.GetTargetWithX_PhuHopY(*guard, 0.f, 9.f, -1, -0.1f, true, false), far->Key());
    EXPECT_EQ(targets.GetTargetWithX_PhuHopY(*guard, 0.f, 1.f, -1, 1, false, false), -1);
    EXPECT_EQ(near->infoMyself->indexRangeLook + near->infoMyself->indexMeleeLook, 1)
        << "only the truck is left";
    EXPECT_EQ(far->infoMyself->indexRangeLook + far->infoMyself->indexMeleeLook, 1);

    targets.LockTarget(*guard, far->Key());
    Expect(false, {"SWITCH_TARGET_END_KH_BY_GOAL_UNIT"});
    // Under the lock a search proposes nothing and even an order to drop the target is ignored.
    // Hiding the target gets through all the same, or the guard would keep the key of a unit that
    // is out of the battle.
    targets.SetTarget(*guard, -1);
    EXPECT_EQ(TargetOf(*guard), far->Key());
    far->HideInBattle();
    EXPECT_EQ(TargetOf(*guard), -1);
}
