/*
 * Checks blows, the blasts and poisons they set off, the statuses of the elements, healing,
 * stamina and the warning before a swing. Begin places a fighter of a made-up design at x 1, and
 * the losses of the dummies tell what reached them. Most tests hold the fighter still and use
 * Strike to set off one blow of its animation, while tests of pace, stamina and warnings leave its
 * brain running.
 */
#include "units/attacks/Sparring.h"
#include "units/effects/EffectOnUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/markers/RangeAtkCB.h"

using Melee = Sparring;

TEST_F(Melee, AFighterWalksUpAndStrikesAtItsPace) {
    Begin("");
    BaseUnit& foe = Dummy(4);
    ASSERT_TRUE(UntilHurt(foe));
    EXPECT_EQ(Lost(foe), 100);
    // With a pace of one blow a second, nothing may land within 0.95 seconds, and the next blow
    // must follow within another second.
    battle.Pass(0.95f);
    EXPECT_EQ(Lost(foe), 100) << "it pauses for a second";
    EXPECT_TRUE(UntilHurt(foe, 1));
}

TEST_F(Melee, TheBoxTurnsWithTheFighterAndHoldsNoMoreThanItsTargets) {
    BaseUnit& hero = Still(Begin(
        R"("arrInfoAttackUnit": [{"from": "Common#blow", "sizeColl": [3, 1], "indexTargetGetDam": 2}])"));
    for (float x : {1.8f, 2.6f, 3.4f, 0.f}) Dummy(x);
    Dummy(2.2f, 0.3f, kHeroes);
    Strike(hero);
    // The box holds three devils but hits no more than 2. The dummy behind the fighter and the one
    // on its own side lose nothing.
    EXPECT_EQ(AllLost(), (Losses{100, 100, 0, 0, 0}));
    if (hero.baseUnitData.facingRight) hero.motionUnit->TrFlip();
    Strike(hero);
    // After the turn only the dummy at x 0 is hit, and those on the other side lose nothing more.
    EXPECT_EQ(AllLost(), (Losses{100, 100, 0, 100, 0}));
}

TEST_F(Melee, EachBlowOfAnAnimationMayBeAnotherAttack) {
    BaseUnit& hero = Still(Begin(R"("arrInfoAttackUnit": [
        {"from": "Common#blow", "arrIndexEventAttack": [2, 0, 3, 3]},
        {"from": "Common#blow", "damRateAttack": 0.1},
        {"from": "Common#blow", "damRateAttack": 2, "maxActiveDmgOnUnit": 1}])"));
    BaseUnit& foe = Dummy(1.8f);
    Losses after;
    // The blows add 10, 0, 200, 0, 100, 10 and 200. The second event 0 begins a new swing, which
    // lets the third attack hit once more.
    for (int event : {0, 1, 2, 3, 4, 0, 2}) {
        Strike(hero, event);
        after.push_back(Lost(foe));
    }
    // None for the 0; the third attack only once until the next begins; beyond the list, the attack itself.
    EXPECT_EQ(after, (Losses{10, 10, 210, 210, 310, 320, 520}));
}

TEST_F(Melee, ABlowThatLandsSetsOffItsBlastAndMayEndTheFighter) {
    BaseUnit& hero = Still(Begin(R"("arrInfoAttackUnit": [
        {"from": "Common#blow", "typeAttack": "EXPLOTION_DELETE", "indexAttackExplosion": 2},
        {"from": "Common#blast", "sizeColl": [6, 2], "damRateAttack": 0.5}])"));
    Dummy(3.5f);
    Strike(hero);
    // Kept now, because the fighter may be gone after the next blow and must then be looked up by
    // key instead of through its reference.
    int key = hero.Key();
    EXPECT_TRUE(BattleRun::Game().GetUnitDic(key)) << "it reached nobody";
    Dummy(1.8f);
    Strike(hero);
    // The near dummy takes the blow of 100 and the blast of 50. The far one is out of the blow's
    // reach but within the wider blast.
    EXPECT_EQ(AllLost(), (Losses{50, 150}));
    EXPECT_FALSE(BattleRun::Game().GetUnitDic(key));
}

TEST_F(Melee, PoisonsAddUpAndOutliveTheirMaker) {
    // Must be set before Begin, which builds the design of the dummies from it.
    dummyDesign = R"("armor": 30, "poisonResist": 50)";
    BaseUnit& hero = Still(Begin(R"("arrInfoAttackUnit": [
        {"from": "Common#blow", "raceAttack": "POISON", "timeActiveEffect": 2, "indexAttackDPS": 2},
        {"from": "Common#blow", "raceAttack": "POISON", "damRateAttack": 0.2,
         "firstTimeActiveDPS": 0.25, "timeDPS": 0.5, "timeActiveDPS": 2}])"));
    BaseUnit& foe = Dummy(1.8f);
    Strike(hero);
    Strike(hero);
    // The resistance of 50 halves each hit of 100, and the armour takes nothing off a poison.
    EXPECT_EQ(Lost(foe), 2 * 50);
    BattleRun::Kill(hero);
    battle.Pass(4);
    // Each poison bites at 0.25, 0.75, 1.25 and 1.75 seconds, four times within its 2 seconds. A
    // bite is 100 times 0.2, halved to 10, so two poisons add 80 after their maker has died.
    EXPECT_EQ(Lost(foe), 2 * 50 + 2 * 4 * 10);
}

TEST_F(Melee, EveryElementLeavesItsStatusForItsTime) {
    struct Case {
        const char* element;
        bool stuns;
        float pace;
    };
    for (const Case& one : {Case{"FIRE", false, 1},
                            {"POISON", false, 1},
                            {"LIGHTING", true, 1},
                            {"STUN", true, 1},
                            {"FREEZE", false, 0},
                            {"COLD", false, 0.6f}}) {
        SCOPED_TRACE(one.element);
        BaseUnit& hero =
            Still(Begin(std::string(R"("arrInfoAttackUnit": [{"from": "Common#blow", "timeActiveEffect": 1,
            "valueActiveEffect": 0.6, "raceAttack": ")") +
                        one.element + "\"}]"));
        // Not a Dummy, since that one is held at a time scale of 0, which would hide what the
        // element does to its pace.
        BaseUnit& foe = BattleRun::Place(kDevil, kDevils, {1.8f, kLane});
        auto shown = [] {
            return std::ranges::count_if(BattleRun::Game().listEffectOnUnit, [](const EffectOnUnit* status) {
                return status->GetObject()->ActiveInHierarchy();
            });
        };
        Strike(hero);
        // The status lasts 1 second, so it is looked at after 0.8 and again after 1.2 seconds.
        battle.Pass(0.8f);
        EXPECT_EQ(foe.motionUnit->isActiveStun, one.stuns);
        EXPECT_EQ(foe.brainUnit->timeScale, one.pace);
        EXPECT_EQ(shown(), one.pace == 0.6f ? 0 : 1) << "cold only tints";
        // Reads as: if the devil is stunned or frozen, it must not have hurt the fighter.
        EXPECT_TRUE(!(one.stuns || one.pace == 0) || Lost(hero) == 0);
        battle.Pass(0.4f);
        EXPECT_FALSE(foe.motionUnit->isActiveStun);
        EXPECT_EQ(foe.brainUnit->timeScale, 1);
        EXPECT_EQ(shown(), 0);
    }
}

TEST_F(Melee, AHitThatIsNotTakenChangesNothing) {
    dummyDesign = R"("thunderResist": 100, "freezeResist": 100, "armor": 500)";
    BaseUnit& hero = Still(Begin(R"("arrInfoAttackUnit": [{"from": "Common#blow", "damAttack": 0}])"));
    BaseUnit& foe = Dummy(1.8f);
    BattleRun::Hit(foe, 40);
    BattleRun::Hit(foe, 100, T::ATTACK_RACE_THUNDER);
    BattleRun::Hit(foe, 100, T::ATTACK_RACE_FREEZE);
    // A blow of 0 against an armour of 500 must stay at 0 and not turn into a gain. The thunder
    // and freeze hits are resisted in full, so only the first 40 count.
    Strike(hero);
    EXPECT_EQ(Lost(foe), 40) << "armour does not heal";
    EXPECT_FALSE(foe.motionUnit->isActiveTimeScale);

    foe.infoUnit.dogeChancCurrent = 100;
    // With a dodge chance of 100 even this is dodged, so the loss stays at 40 until the healing of
    // 15 brings it to 25.
    BattleRun::Kill(foe);
    BattleRun::Hit(foe, 15, T::ATTACK_RACE_REGEN_HEAL);
    battle.Step();
    EXPECT_EQ(Lost(foe), 25) << "healing is not dodged";
    BattleRun::Hit(foe, 500, T::ATTACK_RACE_REGEN_HEAL);
    battle.Step();
    // Healing stops at full health, so the loss does not fall below 0.
    EXPECT_EQ(Lost(foe), 0);
}

TEST_F(Melee, AnExhaustedFighterRestsUntilItsStaminaIsBack) {
    BaseUnit& hero =
        Begin(R"("speedAttack": 0.2, "infoStaminaUnitData": {"minMaxStamina": 4, "maxMaxStamina": 4,
        "minStaminaActive": 4, "maxStaminaActive": 4, "minTimeRegen1Stamina": 1, "maxTimeRegen1Stamina": 1,
        "minStaminaUseAttack": 2, "maxStaminaUseAttack": 2})");
    BaseUnit& foe = Dummy(1.8f);
    // A blow costs 2 of the 4 stamina, so the fighter is tired after two blows, which is the loss
    // of 200 below. Regaining all 4 takes 4 seconds, longer than the 3 that pass first.
    ASSERT_TRUE(battle.Until([&] { return hero.baseUnitData.actionState == T::UNIT_STATE_TIRED; }, 4));
    battle.Pass(3);
    EXPECT_EQ(Lost(foe), 200);
    EXPECT_TRUE(UntilHurt(foe, 2));
}

TEST_F(Melee, APoisonWhoseMakerIsGoneBeforeItArrivesIsAsStrongAsItsHit) {
    BaseUnit& hero = Still(Begin(R"("arrInfoAttackUnit": [{"from": "Common#blow", "indexAttackDPS": 2},
        {"from": "Common#eachSecond", "damRateAttack": 0.1, "timeActiveDPS": 2}])"));
    BaseUnit& foe = Dummy(1.8f);
    // The hit is made while the fighter lives but is handed over by hand after it is gone, like a
    // shot that was still on its way.
    DamageIntoUnit hit = hero.otherHelp->CreateDmgIntoTarget(hero.otherHelp->AttackById(1, false), false, 1);
    hero.DieBienMatLuon();
    battle.Step(2);
    foe.infoMyself->AddDmgIntoVT(hit);
    battle.Pass(3);
    // The hit itself takes 100, and the poison then takes a tenth of that twice, once in each of
    // its 2 seconds.
    EXPECT_EQ(Lost(foe), 100 + 2 * 10);
}

TEST_F(Melee, AKillHealsWhoHasTheGift) {
    BaseUnit& hero = Still(Begin(""));
    hero.infoUnit.bonusPercentRegenHpKillBoost = 0.1f;
    hero.infoUnit.healingEffency = 0.5f;
    hero.unitHpData.hp = 100;
    Dummy(1.8f).unitHpData.hp = 1;
    Strike(hero);
    // A tenth of the 1000 health is 100, raised by half to 150, on top of the 100 left.
    EXPECT_EQ(hero.unitHpData.hp, 250);
}

TEST_F(Melee, AWarningMayComeWithTheSwingAndGoesWithTheFighter) {
    BaseUnit& hero = Begin(R"("arrInfoAttackUnit": [{"from": "Common#blow", "typeHelpActiveAttack": "AREA",
        "posHelpActiveAttack": "ATTACK", "timeHelpActiveAttack": 9}])");
    BaseUnit& foe = Dummy(1.8f);
    ASSERT_TRUE(battle.Until([&] { return bool(hero.motionUnit->rangeAreaAtk); }, 2));
    // The warning has to be up before the blow lands.
    EXPECT_EQ(Lost(foe), 0);
    const engine::Object& box = *hero.motionUnit->rangeAreaAtk->GetObject();
    BattleRun::Kill(hero);
    battle.Step(3);
    // The warning would last 9 seconds by itself, so after three steps only the fighter's death
    // can have taken it away.
    EXPECT_FALSE(box.ActiveSelf());
}
