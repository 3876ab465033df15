/*
 * Lays areas such as oil, fire, water and ice into a running battle and checks how they react to
 * elements, how long they last and what they do to units. Lay creates an area, Strike hands it a
 * blow, and the battle must then be stepped before either has its effect. Lying reads the areas
 * that count as surfaces, while InSight counts those still running, which can be more. Sweep
 * clears the ground between the rounds of a test.
 */
#include <gtest/gtest.h>

#include <set>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/player/BattleRun.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/ground/BaseArea.h"

namespace {

// TypeManager is a base only so that its constants can be used by their bare names. Kinds is a
// multiset because two areas of one kind must count as two.
struct Ground : testing::Test, TypeManager {
    using Kinds = std::multiset<int>;
    static constexpr int kOil = ID_AREA_SURFACE_OIL, kFire = ID_AREA_SURFACE_FIRE,
                         kWater = ID_AREA_SURFACE_WATER, kSmallFire = ID_AREA_SURFACE_SMALL_FIRE,
                         kIce = ID_AREA_SURFACE_ICE, kSmoke = ID_AREA_SURFACE_SMOKE,
                         kThunder = ID_AREA_SURFACE_THUNDER;
    static constexpr engine::Vec2 kSpot{3, -2};

    // The new area is taken from the end of listSurface, so this works only for areas that lie at
    // once. Falling ones enter the list later and are created directly.
    BaseArea& Lay(int kind, float life = 20, engine::Vec2 place = kSpot) {
        battle.Game().controlPoolsGP->CreateSurface(
            {.idSurface = kind, .posSurface = {place, 498}, .timeHideAdd = life});
        return *battle.Game().listSurface.back();
    }
    // The blow is only put in with the area's incoming damage. The area changes in a later step,
    // so several strikes can meet in the same step.
    static void Strike(BaseArea& area, int raceAttack) {
        InfoBlow blow;
        blow.raceAttack = raceAttack;
        area.infoMyself->AddDmgIntoVT(
            DmgUnitHelper::GetDmgIntoUnit({.typeHit = HIT_ATTACK_ALLY, .typeVatThe = VATTHE_UNIT}, blow));
    }
    Kinds Lying() {
        Kinds kinds;
        for (const BaseArea* area : battle.Game().listSurface) kinds.insert(area->id);
        return kinds;
    }
    // Burnt oil, for example, is still running although it no longer lies as a surface, so this
    // can exceed the size of Lying.
    int InSight() {
        return int(std::ranges::count_if(battle.Game().listBaseArea,
                                         [](BaseArea* area) { return area->IsRunning(); }));
    }
    // It goes through listBaseArea and not listSurface, so that areas which are merely still in
    // sight disappear as well.
    void Sweep() {
        for (BaseArea* area : battle.Game().listBaseArea) area->HideNow();
    }
    // Errors that the battle has gathered fail the test, even if its own checks passed.
    void TearDown() override { EXPECT_EQ(battle.Errors(), ""); }

    BattleRun battle{BattleSetup{}};
};

}  // namespace

TEST_F(Ground, ElementsTurnOneKindIntoAnother) {
    struct Case {
        int kind, element;
        Kinds becomes;
    };
    // A result of two kinds means that smoke rises beside the new area. Oil under water and smoke
    // under fire are listed to show that they stay as they are.
    const Case cases[] = {{kOil, ATTACK_RACE_FIRE, {kFire}},
                          {kOil, ATTACK_RACE_LIGHTING, {kFire}},
                          {kOil, ATTACK_RACE_WATER, {kOil}},
                          {kFire, ATTACK_RACE_WATER, {kSmoke}},
                          {kFire, ATTACK_RACE_FREEZE, {kWater, kSmoke}},
                          {kSmallFire, ATTACK_RACE_ICE, {kSmoke}},
                          {kSmallFire, ATTACK_RACE_FREEZE, {kWater}},
                          {kWater, ATTACK_RACE_FIRE, {kSmoke}},
                          {kWater, ATTACK_RACE_OIL, {kOil}},
                          {kWater, ATTACK_RACE_THUNDER, {kThunder}},
                          {kWater, ATTACK_RACE_FREEZE, {kIce, kSmoke}},
                          {kIce, ATTACK_RACE_FIRE, {kWater, kSmoke}},
                          {kSmoke, ATTACK_RACE_FIRE, {kSmoke}}};
    for (const Case& test : cases) {
        Strike(Lay(test.kind), test.element);
        // This is long enough for the change and short enough for the smoke to be still there.
        battle.Pass(1.2f);
        EXPECT_EQ(Lying(), test.becomes) << "kind " << test.kind << ", element " << test.element;
        Sweep();
    }

    BaseArea& water = Lay(kWater);
    // Fire alone would turn the water into smoke, as in the table. Thunder shows that the later
    // strike of the same step replaced it.
    Strike(water, ATTACK_RACE_FIRE);
    Strike(water, ATTACK_RACE_LIGHTING);
    battle.Pass(1.2f);
    EXPECT_EQ(Lying(), Kinds{kThunder}) << "the last hit of a step decides";
    Sweep();
    // The two areas share one spot. The ice turns the fire into water and smoke, and the fire
    // turns the ice into water and smoke, which makes two of each.
    Lay(kFire);
    Lay(kIce);
    battle.Pass(1.2f);
    EXPECT_EQ(Lying(), (Kinds{kWater, kWater, kSmoke, kSmoke})) << "a new area and an old one hit each other";
}

TEST_F(Ground, EveryKindGoesBackToItsPoolAfterItsLife) {
    for (int kind = kOil; kind <= ID_AREA_SURFACE_MEDKIT; ++kind) {
        if (kind == kSmallFire) continue;  // its life is always the same half minute
        // The second, longer life shows a countdown that the first one has left behind.
        for (float life : {1.f, 3.f}) {
            Lay(kind, life);
            // The area must still lie 0.2 s before its end and must be gone 1.2 s after it. For a
            // life of 3 these are 2.8 s and 4.2 s.
            battle.Pass(life - 0.2f);
            EXPECT_EQ(Lying(), Kinds{kind}) << life;
            battle.Pass(1.4f);
            EXPECT_EQ(InSight(), 0) << kind;
            EXPECT_EQ(Lying(), Kinds{});
        }
    }
}

TEST_F(Ground, JoinedPuddlesCrackleTogetherAndAreTheSameWaterAfterwards) {
    BaseArea& water = Lay(kWater, 10);
    // The shape is copied now, because the water found after the crackling need not be the same
    // object.
    int shape = water.indexImg;
    Lay(kWater, 30, kSpot + engine::Vec2{1, 0});
    // One step lets the two puddles, laid 1 apart, join before just one of them is struck.
    battle.Step();
    Strike(water, ATTACK_RACE_LIGHTING);
    battle.Pass(3.5f);
    EXPECT_EQ(Lying(), (Kinds{kThunder, kThunder}));
    battle.Pass(1.5f);
    ASSERT_EQ(Lying(), (Kinds{kWater, kWater}));
    // The puddle with less time left is the one that began with 10 seconds, the other having begun
    // with 30.
    const BaseArea& again = *std::ranges::min(battle.Game().listSurface, {}, &BaseArea::countTimeHide);
    EXPECT_EQ(again.indexImg, shape);
    // About 5 s have passed but only about 1 s is taken off the 10, since the time spent as
    // thunder does not count.
    EXPECT_NEAR(again.countTimeHide, 9, 0.3f) << "its life stood still while it crackled";
}

TEST_F(Ground, BurntOilIsSeenUntilItsOwnFireEnds) {
    BaseArea& oil = Lay(kOil, 9);
    Strike(oil, ATTACK_RACE_FIRE);
    battle.Pass(8);
    // The two are the burnt oil and the fire on it.
    EXPECT_EQ(InSight(), 2);
    oil.HideNow();
    // The pool hands out the very object just hidden. The first fire ends within the next 2 s and
    // must not take the oil in its new use along with it.
    ASSERT_EQ(&Lay(kOil, 20, {-3, -2}), &oil) << "the same object in another use";
    battle.Pass(2);
    EXPECT_EQ(Lying(), Kinds{kOil});
}

TEST_F(Ground, FallingOilLandsOnce) {
    battle.Game().controlPoolsGP->CreateSurface(
        {.idSurface = kOil, .posSurface = {kSpot, 498}, .isNowSurface = false, .timeHideAdd = 5});
    battle.Pass(0.2f);
    EXPECT_EQ(Lying(), Kinds{});
    // The oil lands somewhere between 0.2 s and 1.7 s, once only. Its 5 seconds are over at the
    // last look, at 7.2 s.
    battle.Pass(1.5f);
    EXPECT_EQ(Lying(), Kinds{kOil});
    battle.Pass(5.5f);
    EXPECT_EQ(InSight(), 0);
}

TEST_F(Ground, UnitsFeelWhatTheyStandInUntilItIsGone) {
    BaseUnit& guard = battle.Place(2, battle.kHeroes, kSpot, R"({"hpAdd": 1000})");
    // The result is positive for health lost and negative for health gained, which is how the
    // medkit is told apart below.
    auto lostIn = [&](float seconds) {
        int before = guard.unitHpData.hp;
        battle.Pass(seconds);
        return before - guard.unitHpData.hp;
    };
    Lay(kFire);
    int tick = lostIn(0.3f);
    EXPECT_GT(tick, 0) << "at once, and also in the very middle";
    Lay(kFire);
    // The exact double of a tick is expected for the whole second. If the fires added up it would
    // be four ticks.
    EXPECT_EQ(lostIn(1), 2 * tick) << "two fires burn as one";
    Sweep();
    EXPECT_EQ(lostIn(1), 0);
    Lay(kThunder);
    EXPECT_GT(lostIn(0.3f), 0);
    Sweep();
    // The fires have already cost the guard health, so there is something to heal.
    Lay(ID_AREA_SURFACE_MEDKIT);
    EXPECT_LT(lostIn(0.3f), 0);
    Sweep();

    Lay(kOil);
    Lay(kIce);
    battle.Step(2);
    EXPECT_LT(guard.motitionData.tileSpeedChange, 1);
    EXPECT_GT(guard.infoUnit.rateSpeedAttack, 1);
    Sweep();
    // A single step without the areas must bring both rates back to exactly 1.
    battle.Step();
    EXPECT_EQ(guard.motitionData.tileSpeedChange, 1);
    EXPECT_EQ(guard.infoUnit.rateSpeedAttack, 1);
}

TEST_F(Ground, OfTwoFiresTheOlderBurnsUnlessItOnlyGlows) {
    for (float older : {3.f, 0.f}) {
        // The damage is set after laying but before any step, so the guard first feels the fires
        // with these values. With 3 the older fire wins over 7, and with 0 the newer one is used.
        Lay(kSmallFire).infoSurfaceArea.basedata.infoAttack.damAttack = older;
        Lay(kSmallFire, 20, kSpot - engine::Vec2{0.1f, 0}).infoSurfaceArea.basedata.infoAttack.damAttack = 7;
        BaseUnit& guard = battle.Place(2, battle.kHeroes, kSpot, R"({"hpAdd": 1000})");
        battle.Step(2);
        EXPECT_EQ(guard.infoAreaJoinData.infoDamFirearea.damAttack, older > 0 ? older : 7);
        Sweep();
    }
}

TEST_F(Ground, AMedkitHealsNoDevil) {
    BaseUnit& devil = battle.Place(1, battle.kDevils, kSpot);
    battle.Hit(devil, 100);
    // The hit is settled before the health is read, so the devil has 100 to regain and a wrong
    // healing would show.
    battle.Step();
    int hp = devil.unitHpData.hp;
    Lay(ID_AREA_SURFACE_MEDKIT);
    battle.Pass(0.3f);
    EXPECT_EQ(devil.unitHpData.hp, hp);
}
