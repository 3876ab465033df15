/*
 * Plays battles in which a unit carries skills written as JSON, and checks what sets each skill
 * off, whom it affects and when it may go off again. With puts the skill text into a design with
 * three attacks and begins the battle. The tests then place dummies, hit, kill or tap units, let
 * time pass, and read losses, use counts or unit state. Ordinary blows cost 1 and blasts 200, so a
 * total tells which of them landed.
 */
#include "engine/data/Resources.h"
#include "model/design/plans/PlanAction.h"
#include "units/attacks/Sparring.h"

// One skill for each moment that sets skills off and each thing that they can do, played by the AI.
class Skills : public Sparring {
protected:
    // Attack 1 only scratches, and comes seldom; attack 2 is a blast of 200 all round, 3 heals as much.
    BaseUnit& With(const std::string& skill, const std::string& more = "", int side = kHeroes,
                   const std::string& entry = "{}") {
        // A text that starts with a brace is taken as whole skill objects, perhaps several; any
        // other is a list of members and is wrapped as skill 1. What is passed as more lands
        // behind the closing bracket of the skills, so it has to start with a comma.
        return Begin(R"("speedAttack": 60, "arrInfoAttackUnit": [
            {"from": "Common#blow", "damRateAttack": 0.01},
            {"from": "Common#blast", "damRateAttack": 2, "sizeColl": [3, 1.5]},
            {"from": "Common#blast", "damRateAttack": 2, "raceAttack": "REGEN_HEAL"}],
            "arrInfoSkillUnit": [)" +
                         (skill.starts_with('{') ? skill : R"({"id": 1, )" + skill + "}") + "]" + more,
                     kGuard, entry, side);
    }
    // What attack 2 has taken, without the scratches.
    static int Blasted(const BaseUnit& unit) { return Lost(unit) / 100 * 100; }
    // The scratches drop out by whole division, so a loss of 203 counts as 200. Greater losses
    // pass too, so a test that needs the exact amount must check it afterwards.
    bool UntilBlasted(const BaseUnit& unit, int damage = 200) {
        return battle.Until([&] { return Blasted(unit) >= damage; }, 5);
    }
    void TapOn(BaseUnit& unit) {
        // The icon needs these steps to appear before it can be tapped. A failed assertion here
        // leaves only this helper, and the calling test goes on.
        battle.Step(2);
        ASSERT_TRUE(unit.iconTouchSkill->ActiveSelf());
        battle.Tap(*unit.iconTouchSkill);
    }
    // Thrown items travel on units with this tag, so an empty list means that nothing is in
    // flight.
    static std::vector<BaseUnit*> Carriers() { return BattleRun::Units(T::TAG_INDEX_SOUL); }
};

TEST_F(Skills, AnAttackSkillGoesOffOnceForEachCoolDown) {
    for (const char* skill :
         {R"("typeSkill": "PASS_ATTACK", "idSkill": "ATTACK_SKILL_TU_TAT")",
          R"("typeSkill": "PASS_ATTACK", "idSkill": "ATTACK")",
          R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [1.2, 1])",
          R"("typeSkill": "TIME_ACTIVE", "idSkill": "ATTACK")"}) {
        SCOPED_TRACE(skill);
        // The extra speedAttack comes later in the text than the 60 from With and has to win over
        // it, since a skill that waits for an attack would otherwise hardly ever get its moment.
        BaseUnit& hero = With(skill + std::string(R"(, "indexSkill": 1, "idAttack": 2, "countDown": 4)"),
                              R"(, "speedAttack": 1)");
        BaseUnit& foe = Dummy(1.9f);
        ASSERT_TRUE(UntilBlasted(foe));
        // These 2.5 seconds lie within the cool-down of 4, so a second blast by now would be too
        // early; the next wait is long enough for it.
        battle.Pass(2.5f);
        EXPECT_EQ(Blasted(foe), 200);
        EXPECT_TRUE(UntilBlasted(foe, 400));
        EXPECT_EQ(SkillOf(hero).countUseSkill, 2);
    }
}

TEST_F(Skills, ASkillNeedsItsRank) {
    const std::string skill =
        R"("from": "Common#fromRank2", "typeSkill": "TOUCH_SKILL", "idSkill": "ATTACK_SKILL_TU_TAT",
                                 "indexSkill": 1, "idAttack": 2, "countDown": 30)";
    for (int rank : {1, 2}) {
        // Switching the skill to automatic lets it go off without a tap, so the rank alone
        // decides. The cool-down of 30 allows no more than one blast in the three seconds.
        With(skill, "", kHeroes, "{\"rank\": " + std::to_string(rank) + "}").ChangeSkillAuto();
        BaseUnit& foe = Dummy(1.9f);
        battle.Pass(3);
        EXPECT_EQ(Blasted(foe), rank == 2 ? 200 : 0);
    }
}

TEST_F(Skills, ChargesComeBackOneByOne) {
    BaseUnit& hero = Still(With(
        R"("typeSkill": "LINK_BUTTON", "stack": 3, "amountCdStack": 1, "delayStack": 0.5, "countDown": 5)"));
    InfoSkillUnitData& skill = SkillOf(hero);
    for (int left : {2, 1, 0}) {
        ASSERT_TRUE(skill.CheckCanActiveSkill());
        skill.ActiveSkill();
        EXPECT_EQ(skill.countStackCanUse, left);
        // Each use closes the skill for the 0.5 seconds of delayStack, even with charges left,
        // which is why every round passes 0.6.
        EXPECT_FALSE(skill.CheckCanActiveSkill());
        battle.Pass(0.6f);
    }
    EXPECT_FALSE(skill.CheckCanActiveSkill());
    // It is now 6.3 seconds since the first use and 5.1 since the last. By either count one
    // cool-down of 5 has run out and a second has not, so exactly one charge is back.
    battle.Pass(4.5f);
    EXPECT_EQ(skill.countStackCanUse, 1);
}

TEST_F(Skills, RemovingASkillLeavesTheOthersInOrder) {
    BaseUnit& hero =
        Still(With(R"({"id": 1, "typeSkill": "DIE_SKILL"}, {"id": 2, "typeSkill": "PASS_BE_ATTACK"})"));
    AllSkillInfoSkillUnitData& skills = hero.controlSkillUnit->allSkillUnitData;
    // An id that no skill has must change nothing.
    skills.RemoveSkill(9);
    skills.RemoveSkill(1);
    EXPECT_FALSE(skills.GetSkill(T::SKILL_TYPE_DIE_SKILL));
    EXPECT_EQ(skills.GetSkill(T::SKILL_TYPE_PASS_BE_ATTACK)->basedata.id, 2);
    hero.AddSkillIntoUnit({T::ID_SKILL_ADD_AIR_STRIKE, 99});
    // The key of a skill is its place in the list. With one skill left at 0, the added one has to
    // get 1, or lookups by key would miss it.
    EXPECT_EQ(SkillOf(hero, 1).keySkillInList, 1);
    EXPECT_EQ(SkillOf(hero, 1).basedata.percentDmgBase, 2) << "the last level";
}

// ---- When it is hit

TEST_F(Skills, SomeMakeTheHitVoid) {
    for (const char* skill :
         {R"("DONT_BE_HIT")", R"("IMM_EXPLOSION", "indexSkill": 1)", R"("EVADE_MELEE", "indexSkill": 1)",
          R"("BLINK_TARGET_BACK", "indexSkill": 1)"}) {
        SCOPED_TRACE(skill);
        // The listed condition lets the skill answer only one kind of hit. The blow does not meet
        // it and costs its full 100; the hit of 50 does and is voided, so the loss stays at 100
        // and not 150.
        BaseUnit& hero =
            With(std::string(R"("typeSkill": "PASS_BE_ATTACK", "countDown": 30, "idSkill": )") + skill +
                 R"(, "listDkUseSkill": [[{"typeDk": "TYPE_ATTACK", "indexAction": 3}]])");
        BaseUnit& foe = Dummy(1.9f);
        battle.Step(2);
        Strike(foe);
        EXPECT_EQ(Lost(hero), 100) << "a blow is not what it waits for";
        BattleRun::Hit(hero, 50);
        // Two seconds give the evasive moves time to end, so that the unit must be back in view.
        battle.Pass(2);
        EXPECT_EQ(Lost(hero), 100);
        EXPECT_TRUE(hero.baseUnitData.isShowInBattle);
    }
}

TEST_F(Skills, OthersProtectFromTheNextHitsForAWhile) {
    struct Case {
        const char* skill;
        int lostToBlowAndBlast;
    };
    // The pair costs 110 in full: 10 for the direct hit, which counts as an explosion, and 100 for
    // the blow. Protection from melee thus leaves 10, from explosions 100, and from ranged attacks
    // the whole 110.
    for (const Case& one : {Case{R"("IMMUTE_DMG", "countDown": 30)", 0},
                            {R"("IMMUTE_DMG", "countDown": -1)", 0},
                            {R"("IMMUTE_DMG_MELEE", "countDown": 30)", 10},
                            {R"("IMMUTE_DMG_RANGE", "countDown": 30)", 110},
                            {R"("IMMUTE_DMG_EXPLOSION", "countDown": 30)", 100}}) {
        SCOPED_TRACE(one.skill);
        BaseUnit& hero = Still(
            With(std::string(R"("typeSkill": "PASS_BE_ATTACK", "timeActive": 2, "idSkill": )") + one.skill));
        BaseUnit& foe = Dummy(1.9f);
        // This hit only wakes the protection and is itself still paid for, as the loss of 1 below
        // shows.
        BattleRun::Hit(hero, 1);
        battle.Step(2);
        auto blowAndBlast = [&] {
            int before = Lost(hero);
            BattleRun::Hit(hero, 10);
            Strike(foe);
            return Lost(hero) - before;
        };
        EXPECT_EQ(Lost(hero), 1);
        EXPECT_EQ(blowAndBlast(), one.lostToBlowAndBlast);
        // The two seconds of timeActive are over, and the cool-down keeps the last hits from
        // starting the protection anew.
        battle.Pass(2);
        EXPECT_EQ(blowAndBlast(), 110);
    }
}

// ---- For the player's tap

TEST_F(Skills, TappedSkills) {
    // The text ends in an open idSkill, so the deed must start with its value and may go on with
    // more members. Speed 0 keeps the hero from walking to its foe.
    auto tapped = [&](const std::string& deed) -> BaseUnit& {
        return With(R"("typeSkill": "TOUCH_SKILL", "indexSkill": 1, "countDown": 30, "idSkill": )" + deed,
                    R"(, "speedMin": 0, "speedMax": 0)");
    };
    for (const char* deed :
         {R"("ATTACK_SKILL_TU_TAT")", R"("ACTIVE_ATTACK_TU_TAT")", R"("WIND_ALL_ENEMY")"}) {
        BaseUnit& hero = tapped(deed + std::string(R"(, "idAttack": 2)"));
        BaseUnit& foe = Dummy(2.5f);
        TapOn(hero);
        EXPECT_TRUE(UntilBlasted(foe)) << deed;
        EXPECT_FALSE(hero.iconTouchSkill->ActiveSelf());
    }

    // Each call begins another battle, so a pointer is used that can be turned to the new hero.
    BaseUnit* hero = &tapped(R"("TOUCH_REGEN_HP", "value": 0.3)");
    BattleRun::Hit(*hero, 500);
    TapOn(*hero);
    battle.Pass(2);
    // The skill gives back 0.3 of 1000 hit points, so 300 of the 500 lost return.
    EXPECT_EQ(Lost(*hero), 200);

    hero = &tapped(R"("BUFF", "value": 0.5, "timeActive": 3)");
    TapOn(*hero);
    battle.Pass(2);
    EXPECT_EQ(hero->infoUnit.rateDamBonus, 1.5f);
    // With the two seconds before, 3.5 have passed, and the bonus of 3 seconds must be gone
    // without a trace.
    battle.Pass(1.5f);
    EXPECT_EQ(hero->infoUnit.rateDamBonus, 1);

    hero = &tapped(R"("TAUNT")");
    Dummy(3, 0, kHeroes);
    // The hero stands at x 1, so the taunt reaches a foe 3 away but not one 4 away.
    BaseUnit &near = Dummy(4), &far = Dummy(5);
    TapOn(*hero);
    battle.Pass(2);
    EXPECT_EQ(near.baseUnitData.keyDicMainTarget, hero->Key());
    EXPECT_TRUE(near.baseUnitData.isLockTarget);
    EXPECT_FALSE(far.baseUnitData.isLockTarget);
    // The lock has to end with the taunter, or the foe would stay bound to a unit that is gone.
    BattleRun::Kill(*hero);
    battle.Pass(0.5f);
    EXPECT_FALSE(near.baseUnitData.isLockTarget);
}

// ---- At its death

TEST_F(Skills, ItRisesOnce) {
    BaseUnit& hero = With(R"("typeSkill": "DIE_SKILL", "idSkill": "HS", "indexSkill": 2, "countDown": -1)");
    BattleRun::Kill(hero);
    battle.Pass(0.5f);
    // While it waits to rise, the unit is hidden but not removed, so the reference stays good.
    EXPECT_FALSE(hero.baseUnitData.isShowInBattle);
    ASSERT_TRUE(battle.Until([&] { return hero.baseUnitData.isShowInBattle; }, 5));
    EXPECT_EQ(Lost(hero), 0);
    // The second death removes the unit for good, so the key is copied first and the lookup by key
    // tells when it is gone.
    int key = hero.Key();
    BattleRun::Kill(hero);
    EXPECT_TRUE(battle.Until([&] { return !BattleRun::Game().GetUnitDic(key); }, 5));
}

TEST_F(Skills, ItBlowsUpAmongFriendsAndFoes) {
    for (const char* skill : {R"("DIE_SKILL", "idSkill": "DIE_EXPLOSION")",
                              R"("DIE_SKILL", "idSkill": "DIE_EXPLOSION", "indexSkill": 1)",
                              R"("IN_RANGE", "idSkill": "SELF_EXPLOSION", "sizeCollActive": [1, 1])"}) {
        SCOPED_TRACE(skill);
        BaseUnit& hero = With(std::string(R"("idAttack": 2, "typeSkill": )") + skill);
        int key = hero.Key();
        Dummy(2.2f);
        Dummy(0.2f, 0, kHeroes);
        // Only the death skills need a kill; the third blows itself up as soon as the foe, 1.2
        // away, is in range.
        if (SkillOf(hero).typeSkillCurr == T::SKILL_TYPE_DIE_SKILL) BattleRun::Kill(hero);
        EXPECT_TRUE(battle.Until([&] { return !BattleRun::Game().GetUnitDic(key); }, 4));
        battle.Step();
        // The friend loses as much as the foe, since these blasts take no side.
        EXPECT_EQ(AllLost(), (Losses{200, 200}));
    }
}

// ---- Summons

TEST_F(Skills, ItCallsOthersWhenHitWhenItDiesOrByTheClock) {
    for (const char* moment : {"PASS_BE_ATTACK", "DIE_SKILL", "TIME_ACTIVE"}) {
        SCOPED_TRACE(moment);
        // A value of 2.9 calls two units, as the fraction is dropped. The cool-down of 60 keeps a
        // second call out of the four seconds, which would spoil the count.
        BaseUnit& hero =
            With(std::string(R"("idSkill": "SUMMON_NEAR", "indexSkill": 2, "countDown": 60, "value": 2.9,
            "idUnit": [1], "typeGroup": -1, "minPos": [1, -0.5], "maxPos": [2, 0.5], "typeAppearSummon": "JUMP",
            "typeSkillSummonUnit": "CLONE", "addStatCloneHp": 0.5, "addStatCloneAtk": 0.7, "addStatCloneSpeed": 1,
            "addStatCloneAtkSpeed": 1, "addStatCloneSize": 0.8, "typeSkill": ")") +
                 moment + "\"");
        bool dies = SkillOf(hero).typeSkillCurr == T::SKILL_TYPE_DIE_SKILL;
        Dummy(7);
        battle.Step(2);
        // A hit of 1 is enough for the skill that waits for one, while 1000 takes all the hit
        // points and so sets off the death skill.
        BattleRun::Hit(hero, dies ? 1000 : 1);
        battle.Pass(4);
        std::vector<BaseUnit*> clones = BattleRun::Units(kHeroes, kDevil);
        ASSERT_EQ(clones.size(), 2u);
        EXPECT_TRUE(clones[0]->baseUnitData.isShowInBattle);
        // The clone rates give 0.5 of 1000 hit points here and 0.7 of 100 strength below. The size
        // is 0.8 of the summoned kind's own.
        EXPECT_EQ(clones[0]->unitHpData.maxHp, 500);
        EXPECT_EQ(clones[0]->infoUnit.atkMelee, 70);
        EXPECT_FLOAT_EQ(clones[0]->infoMyself->basedata.zObject,
                        0.8f * BattleRun::Design(kDevil).zObjectSize);
        EXPECT_EQ(BattleRun::Units(kHeroes, kGuard).size(), dies ? 0u : 1u);
    }
}

// ---- By the clock

TEST_F(Skills, AHealerHealsItsOwnSideOnceForEachCoolDownWhileItLives) {
    for (int side : {kHeroes, kDevils}) {
        BaseUnit& healer =
            Still(With(R"("typeSkill": "TIME_ACTIVE", "idSkill": "BUFF_HEAL_AREA", "idAttack": 3,
                                         "countDown": 1, "firstCountDown": 1)",
                       "", side));
        BattleRun::Hit(Dummy(1.8f, 0, side), 900);
        // Adding both sides and taking away the healer's gives the opposite one. This unit is hurt
        // and near as well, so only its side keeps it from being healed.
        BattleRun::Hit(Dummy(0.2f, 0, kHeroes + kDevils - side), 900);
        // Heals of 200 come after one and after two seconds, which brings 900 down to 500. The
        // healer dies before the third, and the second that follows shows that none comes.
        battle.Pass(2.5f);
        BattleRun::Kill(healer);
        battle.Pass(1);
        EXPECT_EQ(AllLost(), (Losses{500, 900}));
    }
}

TEST_F(Skills, AJumpByTheClockBreaksOffTheWalk) {
    BaseUnit& hero = With(
        R"("typeSkill": "TIME_ACTIVE", "idSkill": "JUMP_TO_RANGER", "indexSkill": 1, "firstCountDown": 0.5, "countDown": 30)");
    Dummy(7);
    // The foe is 6 away, so the hero is still walking when its 0.5 seconds run out. The limit of
    // 0.7 fails a skill that waits for the walk to end.
    EXPECT_TRUE(
        battle.Until([&] { return hero.baseUnitData.actionState == T::UNIT_STATE_ACTIVE_SKILL; }, 0.7f));
    EXPECT_EQ(SkillOf(hero).countUseSkill, 1);
}

TEST_F(Skills, AnOpeningChargeDoublesTheSpeedOnce) {
    auto plansOf = [](int id) {
        return engine::Resources::Load<SetInfoPlanUnitScriptable>("Datas/DataPlanAIUnit/PlanAIUnit" +
                                                                  std::to_string(id));
    };
    constexpr int kBombDevil = 27;
    // The guard borrows the plans of unit 27, and this must happen before the battle begins so
    // that the hero starts out with them.
    plansOf(kGuard)->allPlanUse = plansOf(kBombDevil)->allPlanUse;
    BaseUnit& hero =
        With(R"("typeSkill": "TIME_ACTIVE", "idSkill": "FIRST_ATTACK", "indexSkill": 2, "countDown": -1)");
    Dummy(7);
    // Measuring starts beyond x 2, when the hero is well under way, so the start of the walk does
    // not blur the distance.
    ASSERT_TRUE(battle.Until([&] { return hero.baseUnitData.position.x > 2; }, 4));
    float before = hero.baseUnitData.position.x;
    battle.Pass(1);
    // The usual speed is 1.5, so a doubled one covers 3 in this second.
    EXPECT_NEAR(hero.baseUnitData.position.x - before, 2 * 1.5f, 0.1);
    EXPECT_TRUE(UntilHurt(*dummies[0]));
    EXPECT_EQ(SkillOf(hero).countUseSkill, 1);
}

// ---- Others

TEST_F(Skills, ASteeredHeroUsesItsSkillOnlyForTheButton) {
    BaseUnit& hero =
        With(R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [3, 1],
        "indexSkill": 1, "idAttack": 2, "countDown": 30)",
             R"(, "listIdSkillControl": [1])");
    // The foe comes only after the hero is under control, or the skill, which reaches that far,
    // could go off by itself first.
    BattleRun::Game().SetActiveControlUnit(hero.Key());
    battle.Step(2);
    BaseUnit& foe = Dummy(2.2f);
    battle.Pass(2);
    EXPECT_EQ(Blasted(foe), 0);
    // The button names the skill by its key in the list, not by the id from the design.
    BattleRun::Game().ActiveBtnSkill(SkillOf(hero).keySkillInList);
    EXPECT_TRUE(UntilBlasted(foe));
}

TEST_F(Skills, FullRageStartsTheTrucksFanAndIsSpentOnce) {
    Begin("");
    BaseUnit& foe = Dummy(3);
    MainGamePlay& game = BattleRun::Game();
    // Coming onto the field again adds no second listener.
    game.baseUnitA->HideInBattle();
    game.baseUnitA->UnHideInBattle();
    // With the guard dead, only the truck is left to hurt the foe.
    BattleRun::Kill(*BattleRun::Units(kHeroes, kGuard).at(0));
    battle.Pass(0.5f);
    game.AddRage(100);
    EXPECT_TRUE(UntilHurt(foe));
    EXPECT_EQ(game.countRage, 0);
    // A listener added twice would show here as a second use.
    EXPECT_EQ(SkillOf(*game.baseUnitA).countUseSkill, 1);
}

TEST_F(Skills, EveryThirdAttackIsAnother) {
    With(R"("typeSkill": "COUNT_ATTACK", "idSkill": "CONVERT_ATTACK", "value": 3, "idAttack": 2)",
         R"(, "speedAttack": 0.3)");
    BaseUnit& foe = Dummy(1.9f);
    Losses after;
    while (after.size() < 4 && UntilHurt(foe)) after.push_back(Lost(foe));
    // The third attack is replaced, not joined, by the blast: 2 and 200 make 202, not 203. The
    // fourth is a scratch again, so the count starts over.
    EXPECT_EQ(after, (Losses{1, 2, 202, 203}));
}

TEST_F(Skills, WhatGoesOffBesideABlowLeavesItAsItIs) {
    // Here every attack is turned into the blast, while skill 99 goes off beside it about every
    // 0.1 seconds. If that put the ordinary attack back, the foe would only be scratched and no
    // blast would be counted.
    With(R"({"id": 1, "typeSkill": "COUNT_ATTACK", "idSkill": "CONVERT_ATTACK", "value": 1, "idAttack": 2},
            {"id": 99, "typeSkill": "IN_RANGE", "idSkill": "ACTIVE_NOW", "countDown": 0.1, "sizeCollActive": [5, 2]})",
         R"(, "speedAttack": 0.3)");
    EXPECT_TRUE(UntilBlasted(Dummy(1.9f)));
}

TEST_F(Skills, AnEmitterOfTheUnitsOwnAimsAtItsTarget) {
    // The skill has no idAttack of its own; the damage comes from attack 2, which the emitted item
    // names in idAtkItem.
    With(
        R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [6, 1], "indexSkill": 1,
            "countDown": 30, "boPhatSkillData": {"from": "Datas/DataInfoGuns/InfoBoPhat#1"},
            "infoItemDrops": [{"typeItem": "BULLET_1", "idAtkItem": 2}])");
    EXPECT_TRUE(UntilBlasted(Dummy(4)));
}

TEST_F(Skills, AnAddedSkillThatThereIsNotIsNamedAndLeftOut) {
    BaseUnit& hero = Still(With(R"("typeSkill": "DIE_SKILL")"));
    const size_t skills = hero.controlSkillUnit->allSkillUnitData.arrInfoSkillUnitData.size();
    hero.AddSkillIntoUnit({404, 1});
    // Reading the errors also empties the list, so the expected message does not stay behind as a
    // failure of the run.
    EXPECT_EQ(std::exchange(battle.run.errors, {}),
              std::vector<std::string>{"Unit 2: there is no added skill 404"});
    EXPECT_EQ(hero.controlSkillUnit->allSkillUnitData.arrInfoSkillUnitData.size(), skills);
}

TEST_F(Skills, AThrownItemLandsWhereTheTargetStood) {
    for (const char* move :
         {R"("TO_TARGET", "typeItem": "UNIT_27_1")", R"("NOW_TARGET", "typeItem": "UNIT_3_1")"}) {
        SCOPED_TRACE(move);
        With(
            std::string(
                R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [6, 1], "indexSkill": 1,
            "idAttack": 2, "countDown": 30, "infoItemDrops": [{"from": "Common#thrown", "idAtkItem": 2, "typeItemMove": )") +
            move + "}]");
        Dummy(6);
        Dummy(6.9f);
        Dummy(5.2f, 0, kHeroes);
        ASSERT_TRUE(battle.Until([] { return !Carriers().empty(); }, 2));
        // The target dies only once the item is in the air. The item must still come down at x 6,
        // where it catches the dummy 0.9 further on.
        BattleRun::Kill(*dummies[0]);
        EXPECT_TRUE(UntilBlasted(*dummies[1]));
        EXPECT_TRUE(battle.Until([] { return Carriers().empty(); }, 2));
        // Exactly 200 shows a single burst, and the friend, 0.8 from the landing, is spared.
        EXPECT_EQ(Lost(*dummies[1]), 200);
        EXPECT_EQ(Lost(*dummies[2]), 0);
    }
}

TEST_F(Skills, LinkedUnitsThrowAtTheLeadersTargetWithItsStrength) {
    // The followers' own strength of 1 could not do such damage, so a blast of 200 has to draw on
    // the leader's.
    dummyDesign = R"("atkMeleeBase": 1, "atkRangeBase": 1, "speedMin": 0, "speedMax": 0)";
    for (const char* animation : {"0", "1"}) {
        SCOPED_TRACE(animation);
        With(
            std::string(
                R"({"id": 1, "typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [6, 1],
                  "indexSkill": 1, "countDown": 30, "isUseUnitLink": true, "idSkillLink": 2, "delaySkillLink": 0.3},
                 {"id": 2, "typeSkill": "INTO_UNIT_LINK", "idSkill": "ATTACK_SKILL_TU_TAT", "idAttack": 2, "indexSkill": )") +
                animation +
                R"(, "infoItemDrops": [{"from": "Common#thrown", "typeItem": "UNIT_27_1", "idAtkItem": 2}]})",
            R"(, "speedMin": 0, "speedMax": 0)", kHeroes, R"({"keyLinkIntoUnit": [501, 502, 503]})");
        // A follower belongs to the leader when its keyDicUse is among the leader's linked keys.
        // Nobody has 502, so the gap must be passed over and 503 still be reached.
        BaseUnit& follower = BattleRun::Place(kDevil, kHeroes, {0, kLane}, R"({"keyDicUse": [501]})");
        BattleRun::Place(kDevil, kHeroes, {-1, kLane}, R"({"keyDicUse": [503]})");
        BaseUnit& foe = Dummy(6);
        battle.Pass(5);
        // Two followers throw for 200 each. The leader's own skill names no attack and adds
        // nothing.
        EXPECT_EQ(Lost(foe), 400);
        EXPECT_FALSE(follower.otherHelp->triggerSkillInto);
    }
}

// ---- The table of added skills

TEST_F(Skills, EachAddedSkillDoesWhatItSays) {
    struct Case {
        int id;
        float distance;
        int least, most;  // damage within three seconds, by a fighter that does not move
    };
    // Equal bounds ask for an exact amount; skills 7 and 8 may vary, so they get a range.
    const Case cases[] = {{1, 4, 300, 300}, {4, 4, 250, 250}, {5, 4, 200, 200},    {6, 4, 80, 80},
                          {7, 2, 160, 640}, {8, 2, 100, 600}, {12, 1.2f, 300, 300}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.id);
        Still(Begin("", kGuard,
                    R"({"arrInfoSkillAdd": [{"level": 1, "id": )" + std::to_string(one.id) + "}]}"));
        // The fighter stands at x 1, so the distance in the table counts from there.
        BaseUnit& foe = Dummy(1 + one.distance);
        battle.Pass(3);
        EXPECT_GE(Lost(foe), one.least);
        EXPECT_LE(Lost(foe), one.most);
        // Whatever a skill sends out must also be gone within two more seconds; skill 5 is left
        // out of this check.
        EXPECT_TRUE(one.id == 5 || battle.Until([] { return Carriers().empty(); }, 2));
    }
}

TEST_F(Skills, AddedSkillsOfOtherMoments) {
    auto added = [&](int id, const std::string& members = "") -> BaseUnit& {
        return Begin(members, kGuard,
                     R"({"arrInfoSkillAdd": [{"level": 1, "id": )" + std::to_string(id) + "}]}");
    };
    added(T::ID_SKILL_ADD_FATAL_EXPLOSION);
    // The hit leaves the first dummy so weak that the fighter's next blow kills it, and that death
    // sets off the burst which hurts the second.
    BattleRun::Hit(Dummy(1.9f), 950);
    EXPECT_TRUE(UntilHurt(Dummy(3)));
    EXPECT_EQ(Lost(*dummies[1]), 150);

    added(T::ID_SKILL_ADD_CONVERT_ATTACK_EXOPLOSION, R"("speedAttack": 0.1)");
    Dummy(1.9f);
    EXPECT_TRUE(UntilHurt(Dummy(2.8f), 8));
    // The near dummy takes four ordinary blows of 100 and then the same explosion as the one
    // behind it, so its loss is 400 more.
    EXPECT_EQ(Lost(*dummies[0]), 4 * 100 + Lost(*dummies[1]));

    // The flag is set by hand, so the skill meets a reload without the fighter having to empty a
    // gun.
    Still(added(T::ID_SKILL_ADD_EXPLOSION_RELOAD)).infoUnit.isActiveReloadBullet = true;
    Dummy(2.2f);
    battle.Pass(2);
    EXPECT_EQ(AllLost(), Losses{200});

    BaseUnit& hider = added(T::ID_SKILL_ADD_HIDE);
    Dummy(4);
    // The hider is out of sight after one second and back after 2.5, so both ends of the hiding
    // are seen.
    battle.Pass(1);
    EXPECT_FALSE(hider.baseUnitData.isShowInBattle);
    battle.Pass(1.5f);
    EXPECT_TRUE(hider.baseUnitData.isShowInBattle);

    BaseUnit& waver = Still(added(T::ID_SKILL_ADD_SHOKE_WAVE));
    BaseUnit& sprayer =
        Still(BattleRun::Place(kDevil, kDevils, {5, kLane}, R"({"arrInfoSkillAdd": [{"id": 6}]})"));
    // The wave needs bullets in the air to sweep away, so it is set off only when the first is
    // flying; otherwise the loss of 0 would prove little.
    ASSERT_TRUE(battle.Until([] { return !BattleRun::Game().listBulletController.empty(); }, 1));
    waver.controlSkillUnit->CheckSkillControlUnitActive(SkillOf(waver).keySkillInList);
    battle.Pass(1);
    EXPECT_EQ(Lost(waver), 0);
    EXPECT_EQ(Lost(sprayer), 100);
}

TEST_F(Skills, ADevilUsesByItselfWhatAHeroWouldWaitToBeTappedFor) {
    BaseUnit& devil = With(
        R"("from": "Common#onTap", "indexSkill": 1, "idAttack": 2, "countDown": 30, "firstCountDown": 0)", "",
        kDevils);
    // The icon stays hidden for a devil even though the skill is one for tapping, so the blast
    // that follows cannot come from a tap.
    EXPECT_FALSE(devil.iconTouchSkill->ActiveSelf());
    EXPECT_TRUE(UntilBlasted(Dummy(0.1f, 0, kHeroes)));
}

TEST_F(Skills, AGustWithALimitPicksSoManyOfThoseInReach) {
    BaseUnit& hero = Still(With(R"("typeSkill": "TOUCH_SKILL", "idSkill": "WIND_ALL_ENEMY", "idAttack": 2)"));
    // Attacks are numbered from 1 in the designs but stored from 0, so this entry is attack 2. The
    // limit goes into the unit's own data after the battle has begun.
    hero.infoUnit.basedata.arrInfoAttackUnit[1].indexTargetGetDam = 2;
    for (float x : {0.f, 0.5f, 1.5f, 2.f}) Dummy(x);
    hero.controlSkillUnit->ActiveSkillTrigger(SkillOf(hero));
    battle.Step();
    // Which two are hit is left open, so the losses are counted and not compared in order.
    EXPECT_EQ(std::ranges::count(AllLost(), 200), 2);
    EXPECT_EQ(std::ranges::count(AllLost(), 0), 2);
}

TEST_F(Skills, AThrownBlastForAllHurtsFriendsToo) {
    BaseUnit& hero = With(
        R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [6, 1], "indexSkill": 1,
        "idAttack": 2, "countDown": 30, "infoItemDrops": [{"from": "Common#thrown", "idAtkItem": 2, "typeItem": "UNIT_27_1"}])");
    // Apart from this type the throw is like that of the test for landing items, where the friend
    // at 5.2 loses nothing; here it has to lose 200.
    hero.infoUnit.basedata.arrInfoAttackUnit[1].typeAttack = T::ATTACK_TYPE_EXPLOTION_ALL;
    Dummy(6);
    Dummy(5.2f, 0, kHeroes);
    EXPECT_TRUE(UntilBlasted(*dummies[0]));
    EXPECT_EQ(AllLost(), (Losses{200, 200}));
}

TEST_F(Skills, ARocketSwingsRoundAndFliesThroughItsTarget) {
    With(
        R"("typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "sizeCollActive": [6, 1], "indexSkill": 1,
        "idAttack": 2, "countDown": 30, "infoItemDrops": [{"from": "Common#flying", "idAtkItem": 2, "typeItem": "UNIT_16_1",
        "typeItemMove": "DIRECTION_TO_TARGET_ROCKET", "sppedMoveItem": 40, "timeMoveItem": 3}])");
    BaseUnit& foe = Dummy(6);
    ASSERT_TRUE(battle.Until([] { return !Carriers().empty(); }, 2));
    // The reference follows the carrier as it moves, while the lambda keeps a copy of the first x
    // to compare with.
    const engine::Vec3& place = Carriers()[0]->baseUnitData.position;
    // The target lies to the right, so a smaller x within 0.2 seconds means that the rocket first
    // swings backwards.
    EXPECT_TRUE(battle.Until([&, start = place.x] { return place.x < start; }, 0.2f));
    EXPECT_TRUE(UntilBlasted(foe));
}

TEST_F(Skills, AReadySkillOfLongReachWidensTheLookOut) {
    BaseUnit& hero = With(
        R"("from": "Common#strike", "indexSkill": 1, "idAttack": 2, "countDown": 30, "isChangeRangeGoalTarget": true)");
    EXPECT_EQ(hero.baseUnitData.goalChangeTargetMaxRangeX, 6);
    SkillOf(hero).ActiveSkill();
    // The reach is worked out only on this call. With the skill used and cooling down, it falls
    // from 6 to the unit's own value.
    hero.GoalTargetChangeRangeRefresh();
    EXPECT_EQ(hero.baseUnitData.goalChangeTargetMaxRangeX, hero.infoUnit.basedata.xChangeGoal);
}

TEST_F(Skills, ThoseWithoutAnAnimationShareTheFreeSlots) {
    BaseUnit& hero = With(R"({"id": 1, "arrCanSlotSkillAdd": [3, 2]}, {"id": 2, "arrCanSlotSkillAdd": [2]},
        {"id": 3, "arrCanSlotSkillAdd": [2, 3]})",
                          R"(, "arrIdSlotSkillAdd": [2, 3])");
    // The order of the unit's free slots decides, not that of the skill: the first lists 3 before
    // 2 and still gets 2. The second can use only 2, which is taken, so it stays at -1, and the
    // third gets 3.
    EXPECT_EQ(SkillOf(hero, 0).indexAnimLink, 2);
    EXPECT_EQ(SkillOf(hero, 1).indexAnimLink, -1);
    EXPECT_EQ(SkillOf(hero, 2).indexAnimLink, 3);
}

TEST_F(Skills, AStageMayGiveAnAddedSkillLevelsOfItsOwn) {
    BaseUnit& hero =
        Begin("", kGuard, R"({"arrInfoSkillAdd": [{"id": 1, "level": 9}], "arrEditSkillAddData": [
        {"id": 1, "infoLevelSkill": {"levelMax": 2, "infoAbilityLevelSkills": [{"typeAbilityLU": 1, "values": [70, 77]}]}}]})");
    // Level 9 is beyond the two values the stage gives, so the last one, 77, becomes the
    // cool-down.
    EXPECT_EQ(SkillOf(hero).basedata.countDown, 77) << "the last level that there is";

    BaseUnit& other =
        Begin("", kGuard, R"({"arrInfoSkillAdd": [{"id": 1, "level": 9}], "arrEditSkillAddData": [
        {"id": 1, "infoLevelSkill": {"levelMax": 2, "infoAbilityLevelSkills": [{"typeAbilityLU": 1}]}}]})");
    EXPECT_EQ(SkillOf(other).basedata.countDown, 12) << "the design's first number, where no level is left";
}
