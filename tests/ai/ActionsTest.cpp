#include "ai/AiBattle.h"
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
        return GuardWith(
            R"({"arrXLAttackTarget": [{"typeKH": "DUNG_NHIN", "tileGetKH": 1, "dkKh": [["TARGET_NOT_NULL"]],
                             "listInfoActionAI": [)" +
                action + "]}]}",
            pos);
    }
    static int UsesOf(const BaseUnit& unit, int skill) {
        return unit.controlSkillUnit->allSkillUnitData.At(skill)->countUseSkill;
    }
};

}  // namespace

TEST_F(Actions, AChargedBlowFollowsItsTargetThenFallsWhereTheWarningStopped) {
    BaseUnit& devil = Dummy({2, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "ATTACK", "idAttack": 1})");
    InfoAttackUnit& attack = guard.infoUnit.basedata.arrInfoAttackUnit[0];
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
    guard.controlPlanAIData.SetCuongCheEndKH(guard);
    battle.Step();
    EXPECT_FALSE(guard.motionUnit->lineDirecAtk);
}

TEST_F(Actions, AnAttackWithoutANumberEndsAndLetsGo) {
    Dummy({2, -2});
    BaseUnit& guard = GuardDoing(R"({"typeAction": "ATTACK"})");
    ASSERT_TRUE(UntilAction(guard, T::ACTION_ATTACK));
    EXPECT_TRUE(PlansOf(guard).khActive.actionActive->isEndAction);
    EXPECT_FALSE(guard.motitionData.isStopMoveByAction);
}

TEST_F(Actions, AWalkEndsInReachAndJustInsideTheTargetsDepthAndNeverBacksAway) {
    BaseUnit& devil = Dummy({3, -2});
    devil.infoMyself->basedata.SetChangeSize(0.5f, 1, 0.6f, 1);
    BaseUnit& guard = GuardDoing(R"({"typeAction": "MOVE_FOLLOW_TARGET", "idAttack": 1})", {0, -1.25f});
    guard.infoUnit.basedata.arrInfoAttackUnit[0].maxRangeAttackX = 1;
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
    devil.controlPlanAIData.SetCuongCheEndKH(devil);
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
    dog.controlPlanAIData.SetCuongCheEndKH(dog);
    EXPECT_TRUE(battle.Until([&] { return dog.IsDead(); }, 0.2f));
}

TEST_F(Actions, AReloadFillsTheClipOnlyWhenItIsSeenThrough) {
    BaseUnit& gunner = Hero(kGunner, {0, -2});
    Dummy({4, -2});
    const InfoGun& gun = *gunner.otherHelp->GetGun(gunner.infoUnit.basedata.guns[0].id);
    ASSERT_TRUE(UntilAction(gunner, T::ACTION_RELOAD, 30));
    battle.Pass(1);
    gunner.controlPlanAIData.SetCuongCheEndKH(gunner);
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
    dog.controlPlanAIData.SetCuongCheEndKH(dog);
    battle.Step();
    EXPECT_EQ(guard.baseUnitData.unitBiTom.stateBiTom + dog.baseUnitData.unitBiTom.stateBiTom, 0);
}

TEST_F(Actions, InRangeSkillsWaitForAFoeInTheirWindowAndTakeTurns) {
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
    EXPECT_GE(UsesOf(dog, 0), 2);
    EXPECT_NEAR(UsesOf(dog, 0), UsesOf(dog, 1), 1);
    EXPECT_EQ(UsesOf(dog, 2), 0);
}

TEST_F(Actions, AnEmitterSendsItsBullets) {
    Dummy({4, -2}).infoMyself->basedata.SetChangeSize(1, 1, 2, 1);
    BaseUnit& guard = Hero(kGuard, {0, -2});
    guard.baseUnitData.SetPositionTargetAttackSkillOutMy({4, -2}, -1);
    guard.AddBoPhatIntoUnit(Written<BoPhatSkillData>(R"({"from": "Datas/DataInfoGuns/InfoBoPhat#2"})"),
                            {{.typeItem = T::ID_ANIM_SKILL_BULLET_1, .idAtkItem = 1}}, false);
    ASSERT_TRUE(battle.Until([&] { return guard.listBoPhatSkill.empty(); }, 1));
    EXPECT_EQ(battle.Game().listBulletController.size(), 5u);
}
