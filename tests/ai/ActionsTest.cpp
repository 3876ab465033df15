/*
 * Plays short battles in which one unit gets a narrow set of plans or skills, and checks when an
 * action starts, what it holds while it runs and what it leaves behind. Mostly a test places its
 * units, lets the battle run until the wanted action is on, then moves the target or breaks the
 * plan off with EndPlan and reads the unit's data again. Two of them build action objects
 * themselves and drive them by hand, with no plan in between.
 */
#include "ai/AiBattle.h"
#include "ai/actions/StateActions.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/skills/SkillUpdateUnitSystem.h"
#include "units/unit/ActionUnit.h"

namespace {

class Actions : public AiBattle {
protected:
    // A guard that knows nothing but this action.
    static BaseUnit& GuardDoing(const std::string& action, engine::Vec2 pos = {0, -2}) {
        // The text goes into listInfoActionAI as it stands, so a caller may pass several records
        // parted by commas. The plan's one condition is a target, so it cannot start before there
        // is a foe.
        return GuardWith(
            R"({"arrXLAttackTarget": [{"typeKH": "DUNG_NHIN", "tileGetKH": 1, "dkKh": [["TARGET_NOT_NULL"]],
                             "listInfoActionAI": [)" +
                action + "]}]}",
            pos);
    }
    static int UsesOf(const BaseUnit& unit, int keySkill) {
        return unit.controlSkillUnit->allSkillUnitData.ByKey(keySkill)->countUseSkill;
    }
};

}  // namespace

TEST_F(Actions, AChargedBlowFollowsItsTargetThenFallsWhereTheWarningStopped) {
    BaseUnit& devil = Dummy({2, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "ATTACK", "idAttack": 1})");
    InfoAttackUnit& attack = guard.infoUnit.basedata.arrInfoAttackUnit[0];
    // The blow is expected about one second after the action is seen to start, and the aim is
    // fixed by 0.6, so a charge of 2.5 and a stop at 1.25 are not seconds as battle.Pass counts
    // them. Change either and the waits below must be worked out anew.
    attack.timeCharge = 2.5f;
    attack.timeStopCheckDirection = 1.25f;
    attack.timeStopAtk = 0.5f;
    attack.typeHelpActiveAttack = T::HELP_ACTIVE_ATTACK_DIRECTION;
    attack.posHelpActiveAttack = T::TYPE_POS_HELP_ATTACK_CHARGE;
    attack.timeHelpActiveAttack = 1;

    ASSERT_TRUE(UntilAction(guard, T::ACTION_ATTACK));
    EXPECT_TRUE(guard.motionUnit->lineDirecAtk && guard.motitionData.isStopMoveByAction);
    MoveTo(devil, {-2, -2});
    battle.Pass(0.6f);
    EXPECT_FALSE(guard.baseUnitData.facingRight);
    // The aim no longer moves by now. If it still followed, posTargetAttack would become (3, -3)
    // and the guard would face right. The blow is then bracketed: not there at 0.96, there at
    // 1.06.
    MoveTo(devil, {3, -3});
    battle.Pass(0.36f);
    EXPECT_NE(guard.baseUnitData.actionState, T::UNIT_STATE_ATTACK);
    battle.Pass(0.1f);
    EXPECT_EQ(guard.baseUnitData.actionState, T::UNIT_STATE_ATTACK);
    EXPECT_EQ(engine::Vec2(guard.motitionData.posTargetAttack), (engine::Vec2{-2, -2}));
    EXPECT_FALSE(guard.baseUnitData.facingRight);
    EXPECT_TRUE(battle.Until([&] { return !guard.motitionData.isStopMoveByAction; }, 0.25f))
        << "timeStopAtk ends it";
}

TEST_F(Actions, ABrokenChargeTakesItsWarningAway) {
    Dummy({2, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "ATTACK", "idAttack": 1})");
    guard.infoUnit.basedata.arrInfoAttackUnit[0] = Written<InfoAttackUnit>(
        R"({"timeCharge": 5, "typeHelpActiveAttack": "DIRECTION", "posHelpActiveAttack": "CHARGE",
            "delayHelpActive": 0.5, "timeHelpActiveAttack": 2})");
    battle.Pass(0.2f);
    EXPECT_FALSE(guard.motionUnit->lineDirecAtk);
    battle.Pass(0.2f);
    EXPECT_TRUE(guard.motionUnit->lineDirecAtk);
    // A charge of 5 is far from over here, so the line goes because the plan was broken off, and
    // one step has to be enough.
    guard.EndPlan();
    battle.Step();
    EXPECT_FALSE(guard.motionUnit->lineDirecAtk);
}

TEST_F(Actions, AnAttackWithoutANumberEndsAndLetsGo) {
    Dummy({2, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "ATTACK"})");
    ASSERT_TRUE(UntilAction(guard, T::ACTION_ATTACK));
    // Without an idAttack the action is already over when it is first seen, and it must not leave
    // the unit held in place.
    EXPECT_TRUE(PlansOf(guard).khActive.actionActive->isEndAction);
    EXPECT_FALSE(guard.motitionData.isStopMoveByAction);
}

TEST_F(Actions, AWindUpEndsWhenTheFigureSaysSoAndTheBlowFollows) {
    Dummy({3, -2});
    BaseUnit& guard = GuardDoing(R"(
        {"typeAction": "MOVE_FOLLOW_TARGET", "dkEndAction": [[{"typeDk": "COUNT_TIME", "timeEnd": 0.5}]]},
        {"typeAction": "CHARGE_BEFORE_ATK", "dkEndAction": [["END_ACTIVE_CHARGE"]]},
        {"typeAction": "ATTACK", "idAttack": 1})");
    int windUps = 0;
    guard.actionUnit->ChargeAction.Add([&windUps] { ++windUps; });
    ASSERT_TRUE(UntilAction(guard, T::ACTION_CHARGE_BEFORE_ATK));
    // END_ACTIVE_CHARGE is the one condition that ends the wind-up, and it stays unmet until
    // EndActiveCharge is called below. A second of waiting leaves the action in place, with its
    // event sent once.
    battle.Pass(1);
    EXPECT_EQ(windUps, 1);
    EXPECT_EQ(ActionOf(guard), T::ACTION_CHARGE_BEFORE_ATK);
    EXPECT_NE(guard.baseUnitData.actionState, T::UNIT_STATE_RUN);
    guard.actionUnit->EndActiveCharge();
    EXPECT_TRUE(UntilAction(guard, T::ACTION_ATTACK, 0.06f));
}

TEST_F(Actions, SittingAndDroppingOilLowerTheirOwnTriggerOnlyWhenSeenThrough) {
    BaseUnit& guard = GuardWith(R"({"arrPlanTrigger": [
        {"typeKH": "DROP_OIL", "listInfoActionAI": [{"typeAction": "ACTIVE", "dkEndAction": [[{"typeDk": "COUNT_TIME", "timeEnd": 1}]]}]},
        {"typeKH": "SIT", "listInfoActionAI": [{"typeAction": "ACTIVE", "dkEndAction": [[{"typeDk": "COUNT_TIME", "timeEnd": 1}]]}]}]})");
    int stops = 0;
    guard.actionUnit->stopToActiveAction.Add([&stops] { ++stops; });
    TriggerCheckActionAI& triggers = PlansOf(guard).triggerCheckActionAI;
    // With both flags up, sitting goes first as the more urgent. Broken off at 0.2, it starts over
    // because its flag is still up, and has given way to the oil by 0.8. That makes three stops:
    // sitting twice, oil once.
    triggers.sitTrigger = triggers.dropOilTrigger = true;
    battle.Pass(0.2f);
    guard.EndPlan();
    battle.Pass(0.3f);
    EXPECT_EQ(PlanOf(guard), T::KEHOACH_SIT) << "broken off, it sits down again";
    battle.Pass(0.3f);
    EXPECT_EQ(PlanOf(guard), T::KEHOACH_DROP_OIL);
    battle.Pass(0.4f);
    EXPECT_FALSE(triggers.sitTrigger || triggers.dropOilTrigger);
    EXPECT_EQ(stops, 3);
}

TEST_F(Actions, AnAutomaticAttackTurnsAndStrikesWithoutHoldingTheUnit) {
    for (auto [kind, state] : {std::pair{T::ACTION_MOVE_AUTO_STAND_ATK, T::UNIT_STATE_IDLE},
                               {T::ACTION_MOVE_AUTO_RUN_ATK, T::UNIT_STATE_RUN}}) {
        SCOPED_TRACE(kind);
        // A fresh battle for each kind, or the hero and devil of the first round would still stand
        // in the second.
        ASSERT_TRUE(battle.Start({}));
        BaseUnit& guard = Hero(kGuard, {0, -2});
        guard.brainUnit->SetTimeScale(0);
        InfoActionAI record;
        const std::unique_ptr<ActionAI> action = ActionAI::Create(kind, guard);
        action->StartAction(record);
        EXPECT_TRUE(action->isEndAction) << "without a target";
        EXPECT_EQ(guard.baseUnitData.countAttackUnit, 0);

        BaseUnit& devil = Dummy({-1, -2});
        battle.Game().unitFindTargetSystem->SetTarget(guard, devil.Key());
        // The same object starts again after it had ended, so StartAction has to clear isEndAction
        // as well as strike and turn.
        action->StartAction(record);
        EXPECT_EQ(guard.baseUnitData.countAttackUnit, 1);
        EXPECT_EQ(guard.baseUnitData.keyTargetAttackUnit, devil.Key());
        EXPECT_EQ(guard.baseUnitData.actionState, state);
        EXPECT_FALSE(action->isEndAction || guard.motitionData.isStopMoveByAction ||
                     guard.baseUnitData.facingRight);
        MoveTo(devil, {1, -2});
        action->UpdateAction(BattleClock::kAiTickSeconds);
        EXPECT_TRUE(guard.baseUnitData.facingRight);
    }
}

TEST_F(Actions, ThoseWithoutAKindPauseDawdleAndPlayASkill) {
    GiveSkills(kGuard,
               R"([{"id": 1, "typeSkill": "TOUCH_SKILL", "idSkill": "TOUCH_REGEN_HP", "indexSkill": 1}])");
    BaseUnit& guard = Hero(kGuard, {0, -2});
    InfoActionAI record;
    record.minIndex = record.maxIndex = 2;
    // In ticks of a quarter of a second, and 99 for one that does not end.
    auto ticksOf = [&record](ActionAI&& action) {
        int ticks = 0;
        // Time is added before each update, so the first one sees 0.25. An action that ends within
        // StartAction gives 0, and the limit keeps an endless one from hanging the run.
        for (action.StartAction(record); !action.isEndAction && ticks < 99; ++ticks) {
            action.countTimeActive += 0.25f;
            action.UpdateAction(0.25f);
        }
        return ticks;
    };
    guard.infoUnit.timeWaitAttack = 1;
    // Four ticks make exactly 1.0, which is not yet enough for a wait of 1; the fifth, at 1.25,
    // is.
    EXPECT_EQ(ticksOf(ActionDelayAttack(0, guard)), 5);
    EXPECT_EQ(ticksOf(ActionNhanNha(0, guard)), 99);
    battle.Game().unitFindTargetSystem->SetTarget(guard, Dummy({3, -2}).Key());
    // With a target it ends after 8 x 0.25 = 2, the length in the record, whose equal bounds leave
    // nothing to chance.
    EXPECT_EQ(ticksOf(ActionNhanNha(0, guard)), 8);

    ticksOf(ActionRegenHp(0, guard));
    EXPECT_NE(guard.baseUnitData.actionState, T::UNIT_STATE_ACTIVE_SKILL) << "no skill is in use";
    guard.baseUnitData.keySkillUse = 1;
    ticksOf(ActionRegenHp(0, guard));
    EXPECT_EQ(guard.baseUnitData.actionState, T::UNIT_STATE_ACTIVE_SKILL);
}

TEST_F(Actions, AWalkEndsInReachAndJustInsideTheTargetsDepthAndNeverBacksAway) {
    BaseUnit& devil = Dummy({3, -2});
    // The third number is the depth, and half of it counts on either side: 0.6 gives 0.3, so the
    // edge of a devil at -2 lies at -1.7. The guard comes from -1.25 and stops at -1.71, a
    // hundredth inside.
    devil.infoMyself->basedata.SetChangeSize(0.5f, 1, 0.6f, 1);
    BaseUnit& guard = GuardDoing(R"({"typeAction": "MOVE_FOLLOW_TARGET", "idAttack": 1})", {0, -1.25f});
    guard.infoUnit.basedata.arrInfoAttackUnit[0].maxRangeAttackX = 1;
    // At first the devil stays at 3 and the walk ends at 3 - 1 = 2, one reach short of its centre.
    // Then it comes to 2.5, and the guard must stay at 2 instead of stepping back to 1.5.
    for (float xOfDevil : {3.f, 2.5f}) {
        MoveTo(devil, {xOfDevil, -2});
        battle.Pass(4);
        EXPECT_NEAR(guard.baseUnitData.position.x, 2, 0.03);
        EXPECT_NEAR(guard.baseUnitData.position.y, -1.71, 1e-4);
    }
}

TEST_F(Actions, AFastRunGoesPastItsTarget) {
    Dummy({1, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "FASH_RUN"})");
    ASSERT_TRUE(UntilAction(guard, T::ACTION_FASH_RUN));
    EXPECT_EQ(engine::Vec2(guard.motitionData.posTarget), (engine::Vec2{15, -2}));
}

TEST_F(Actions, ACorpseLiesAsLongAsItsFigureIsToldWhateverInterrupts) {
    BaseUnit& devil = Devil(kDevil, {3, -2});
    devil.infoUnit.basedata.arrTypeDie = devil.infoUnit.basedata.arrRateTypeDie = {T::TYPE_DIE_NORMAL_STAND};
    float told = 0;
    devil.actionUnit->DieAction.Add([&told](float seconds) { told = seconds; });
    const int key = devil.Key();
    battle.Kill(devil);
    ASSERT_TRUE(UntilAction(devil, T::ACTION_DIE, 0.1f));
    // Breaking the plan must neither shorten the corpse's time nor start it anew: it is still
    // there 0.04 before the told time and gone 0.06 after it.
    devil.EndPlan();
    battle.Pass(told - 0.04f);
    EXPECT_TRUE(battle.Game().GetUnitDic(key));
    battle.Pass(0.1f);
    EXPECT_FALSE(battle.Game().GetUnitDic(key));
}

TEST_F(Actions, ASingleReviveIsUsedOnce) {
    GiveSkills(
        kDog,
        R"([{"id": 1, "typeSkill": "DIE_SKILL", "idSkill": "HS", "indexSkill": 2, "countDown": -1, "timeActive": 2}])");
    BaseUnit& dog = Devil(kDog, {3, -2});
    const int key = dog.Key();
    battle.Kill(dog);
    ASSERT_TRUE(UntilAction(dog, T::ACTION_HS, 0.1f));
    ASSERT_TRUE(battle.Until([&] { return dog.baseUnitData.actionState == T::UNIT_STATE_RUN; }, 3));
    EXPECT_EQ(dog.unitHpData.hp, dog.unitHpData.maxHp);
    // The skill is spent by now, with a countDown of -1, so this death removes the unit instead of
    // raising it again.
    battle.Kill(dog);
    EXPECT_TRUE(battle.Until([&] { return !battle.Game().GetUnitDic(key); }, 3));
}

TEST_F(Actions, AUnitWhoseDyingSkillIsBrokenOffStillFalls) {
    GiveSkills(
        kDog,
        R"([{"id": 1, "typeSkill": "DIE_SKILL", "idSkill": "DIE_EXPLOSION", "indexSkill": 1, "idAttack": 1}])");
    BaseUnit& dog = Devil(kDog, {3, -2});
    battle.Step(5);
    battle.Kill(dog);
    ASSERT_TRUE(UntilAction(dog, T::ACTION_ACTIVE_SKILL, 0.1f)) << "far from its target, it walks no more";
    dog.EndPlan();
    EXPECT_TRUE(battle.Until([&] { return dog.IsDead(); }, 0.2f));
}

TEST_F(Actions, AReloadFillsTheClipOnlyWhenItIsSeenThrough) {
    BaseUnit& gunner = Hero(kGunner, {0, -2});
    Dummy({4, -2});
    const InfoGun& gun = *gunner.otherHelp->GetGun(gunner.infoUnit.basedata.guns[0].id);
    ASSERT_TRUE(UntilAction(gunner, T::ACTION_RELOAD, 30));
    battle.Pass(1);
    // Cut off after a second, the reload must add no bullet. Starting the plan does not lower its
    // trigger, so the gunner begins again by itself and is then let through.
    gunner.EndPlan();
    battle.Pass(0.5f);
    EXPECT_EQ(gun.indexBullet, 0);
    ASSERT_TRUE(battle.Until([&] { return !gunner.infoUnit.isActiveReloadBullet; }, 3));
    EXPECT_EQ(gun.indexBullet, gun.clipSize);
}

TEST_F(Actions, AGrabPutsTheUnitOntoItsTargetUntilItEnds) {
    GiveSkills(
        kDog,
        R"([{"id": 1, "typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "indexSkill": 2, "countDown": 99,
                          "sizeCollActive": [1, 1], "typeAttackTomUnit": 1}])");
    BaseUnit& guard = Hero(kGuard, {0, -2});
    guard.brainUnit->SetTimeScale(0);
    BaseUnit& dog = Devil(kDog, {3, -2});
    ASSERT_TRUE(UntilAction(dog, T::ACTION_ACTIVE_SKILL));
    EXPECT_EQ(dog.baseUnitData.position.x, 0);
    EXPECT_EQ(guard.baseUnitData.unitBiTom.keyUnitTom, dog.Key());
    dog.EndPlan();
    battle.Step();
    // Holder and held both carry the state, and one step after the plan ends both must be free of
    // it.
    EXPECT_EQ(guard.baseUnitData.unitBiTom.stateBiTom + dog.baseUnitData.unitBiTom.stateBiTom, 0);
}

TEST_F(Actions, InRangeSkillsWaitForAFoeInTheirWindowAndTakeTurns) {
    // Record 3 borrows from record 1 but cannot be used here: its first group also needs the
    // target to be missing, and its second needs a barrier where the foe is a guard.
    GiveSkills(
        kDog,
        R"([{"id": 1, "typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "indexSkill": 1, "sizeCollActive": [-1, 2]},
                         {"id": 2, "from": "#1", "indexSkill": 2},
                         {"id": 3, "from": "#1", "listDkUseSkill": [["NONE", "TARGET_NULL"], ["TARGET_IS_BARRIER"]]}])");
    Hero(kGuard, {0, -2}).brainUnit->SetTimeScale(0);
    BaseUnit& dog = Devil(kDog, {4, -2});
    dog.infoUnit.kcAutoFindX = 1;
    ASSERT_TRUE(UntilAction(dog, T::ACTION_ACTIVE_SKILL));
    EXPECT_NEAR(dog.baseUnitData.position.x, 1.35f, 0.15f) << "a skill without a reach is used on the spot";
    battle.Pass(8);
    EXPECT_GE(UsesOf(dog, 1), 2);
    // A lead of one use at most shows that the two skills alternate, rather than the first in the
    // list winning every time.
    EXPECT_NEAR(UsesOf(dog, 1), UsesOf(dog, 2), 1);
    EXPECT_EQ(UsesOf(dog, 3), 0);
}

TEST_F(Actions, AnEmitterSendsItsBullets) {
    Dummy({4, -2}).infoMyself->basedata.SetChangeSize(1, 1, 2, 1);
    BaseUnit& guard = Hero(kGuard, {0, -2});
    guard.baseUnitData.SetPositionTargetAttackSkillOutMy({4, -2}, -1);
    guard.AddBoPhatIntoUnit(Written<BoPhatSkillData>(R"({"from": "Datas/DataInfoGuns/InfoBoPhat#2"})"),
                            {{.typeItem = T::ID_ANIM_SKILL_BULLET_1, .idAtkItem = 1}}, false);
    // Waits until the emitter has left the unit's list, so that its bullets are out when they are
    // counted. The five comes from record 2 of the design file and changes with it.
    ASSERT_TRUE(battle.Until([&] { return guard.listBoPhatSkill.empty(); }, 1));
    EXPECT_EQ(battle.Game().listBulletController.size(), 5u);
}
