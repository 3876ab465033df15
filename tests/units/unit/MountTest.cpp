/*
 * Plays short battles around one unit that another can ride. SetUp places a guard, Ride() puts a
 * wild mount beside it and waits until the guard sits on it, and a test then steers, kills, taps
 * or removes one of the two and waits for the outcome. `dog` and `keyOfDog` are set by Ride()
 * alone, so nothing may use them before it. The closing test takes a campaign stage instead and
 * steers a hero to a mount that is already there.
 */
#include "units/unit/UnitBattle.h"

#include "battle/steering/JoystickBase.h"

namespace {

class Mount : public UnitBattle {
protected:
    void SetUp() override { guard = &Place(kGuard, kHeroes, {-3, -2}); }
    // A failing ASSERT leaves only this helper, so callers wrap it in ASSERT_NO_FATAL_FAILURE to
    // end the test too.
    void Ride() {
        dog = &Place(kMount, TypeManager::TAG_INDEX_WILD, {-3.2f, -2});  // in the very same lane
        keyOfDog = dog->Key();
        Pass(0.5f);
        ASSERT_TRUE(guard->baseUnitData.IsRider());
    }
    void Steer(engine::Vec2 direction, float seconds) {
        JoystickBase::OnSwipeStarted({});
        JoystickBase::OnSwipeDirection(direction);
        Pass(seconds);
        JoystickBase::OnSwipeEnded({});
    }

    BaseUnit *guard = nullptr, *dog = nullptr;
    // Taken while the mount lives, so that IsGone() can ask for it after it has left.
    int keyOfDog = 0;
};

}  // namespace

TEST_F(Mount, CarriesTheSteeredHeroUntilItIsBeaten) {
    Game().SetActiveControlUnit(guard->Key());
    Step(2);
    ASSERT_NO_FATAL_FAILURE(Ride());
    EXPECT_TRUE(dog->IsAlly());
    EXPECT_EQ(dog->unitHpData.hp, guard->unitHpData.maxHp);
    // The rider leaves the list of heroes while it sits; the mount stands there in its place.
    EXPECT_EQ(Game().GetListUnit(kHeroes), std::vector{keyOfDog});

    Steer({1, 0}, 1);
    EXPECT_GT(dog->baseUnitData.position.x, -1);
    EXPECT_EQ(guard->trMySelf->Position(), dog->otherHelp->posMountForUnit->Position());
    Steer({-1, 0}, 0.8f);
    EXPECT_FALSE(guard->baseUnitData.facingRight);

    Kill(*dog);
    // A rider is not shown in battle as a unit of its own, so this flag turning true marks the
    // moment it is off.
    ASSERT_TRUE(Until([&] { return guard->baseUnitData.isShowInBattle; }, 3));
    EXPECT_EQ(guard->unitHpData.hp, guard->unitHpData.maxHp);
    EXPECT_TRUE(Until([&] { return IsGone(keyOfDog); }, 10));
    EXPECT_EQ(FigureOf(*guard).GetObject()->Position().y, guard->baseUnitData.position.y);
    EXPECT_EQ(FigureOf(*guard).GetObject()->LocalAngle(), 0);
    float x = guard->baseUnitData.position.x;
    Steer({1, 0}, 0.5f);
    EXPECT_GT(guard->baseUnitData.position.x, x + 0.5f) << "the stick is the hero's again";
}

TEST_F(Mount, ATappedMountGivesTheMapBackWhenItBoltsAndItsRiderFightsOn) {
    ASSERT_NO_FATAL_FAILURE(Ride());
    Tap(*dog->trMySelf->Find("Heart"));
    Step(2);
    ASSERT_EQ(Game().keyUnitControl, keyOfDog);
    Kill(*dog);
    Pass(2);
    EXPECT_EQ(Game().keyUnitControl, -1);
    // The devil stands still far to the right, so its loss of health shows that the thrown guard
    // went on to fight.
    BaseUnit& devil = Stand(kDevil, kDevils, {5, -2});
    EXPECT_TRUE(Until([&] { return devil.unitHpData.hp < devil.unitHpData.maxHp; }, 12));
}

TEST_F(Mount, BoltsWhenItsRiderDiesInTheSaddle) {
    ASSERT_NO_FATAL_FAILURE(Ride());
    int keyOfGuard = guard->Key();
    Kill(*guard);
    Pass(0.5f);
    EXPECT_EQ(FigureOf(*guard).GetObject()->Position().y, -2);
    EXPECT_TRUE(Until([&] { return IsGone(keyOfGuard) && IsGone(keyOfDog); }, 10));
}

TEST_F(Mount, ARiderThatRisesAgainIsNoFasterThanOnFoot) {
    guard->DieBienMatLuon();
    Step(2);
    guard = &Place(kHeadlessKnight, kHeroes, {-3, -2});
    const float pause = guard->infoUnit.atkSpeedMelee;
    ASSERT_NO_FATAL_FAILURE(Ride());
    Kill(*guard);
    // Death is awaited first, as `!IsDead()` alone would hold at once and prove nothing.
    ASSERT_TRUE(Until([&] { return guard->IsDead(); }, 1));
    ASSERT_TRUE(Until([&] { return !guard->IsDead(); }, 5));
    EXPECT_EQ(guard->infoUnit.atkSpeedMelee, pause);
}

TEST_F(Mount, BoltsPastTheLastDevil) {
    ASSERT_NO_FATAL_FAILURE(Ride());
    Stand(kDevil, kDevils, {2, -2}, R"({"hpAdd": 100000})");
    dog->baseUnitData.isFindAllMap = false;
    Kill(*dog);
    EXPECT_TRUE(Until([&] { return IsGone(keyOfDog); }, 10));
}

TEST_F(Mount, BoltsOnWhenThePlayerLetsGoOfItsRiderOrReachesForIt) {
    Game().SetActiveControlUnit(guard->Key());
    Step(2);
    ASSERT_NO_FATAL_FAILURE(Ride());
    Blast(*guard,
          R"("damAttack": 1, "raceAttack": "STUN", "timeActiveEffect": 2)");  // It sits on for longer.
    Kill(*dog);
    // The controls change only once the mount is running, for that run is what must not be
    // stopped.
    ASSERT_TRUE(Until([&] { return dog->motitionData.isActiveMoveTo; }, 2));
    Game().SetUnActiveControlUnit();
    Game().SetActiveControlUnit(keyOfDog);
    EXPECT_TRUE(Until([&] { return IsGone(keyOfDog); }, 10));
}

TEST_F(Mount, DropsItsRiderWhenItVanishes) {
    ASSERT_NO_FATAL_FAILURE(Ride());
    dog->DieBienMatLuon();
    EXPECT_TRUE(Until([&] { return guard->baseUnitData.isShowInBattle; }, 2));
    EXPECT_FALSE(guard->baseUnitData.linkedMount);
}

TEST_F(Mount, ItsRiderStrikesFasterUntilItIsThrown) {
    float pause = guard->infoUnit.atkSpeedMelee;
    ASSERT_NO_FATAL_FAILURE(Ride());
    // With a bonus of 0.25, a pause of 1 becomes 1 / 1.25 = 0.8.
    EXPECT_FLOAT_EQ(guard->infoUnit.atkSpeedMelee, pause / (1 + dog->infoUnit.basedata.bonusRideAtkSpeed));
    EXPECT_LT(guard->infoUnit.atkSpeedMelee, pause);
    Kill(*dog);
    ASSERT_TRUE(Until([&] { return guard->baseUnitData.isShowInBattle; }, 3));
    // Compared exactly: the old value itself must come back, as dividing and multiplying again
    // could leave a rounding error.
    EXPECT_EQ(guard->infoUnit.atkSpeedMelee, pause);
}

// It stands beside the truck, where no hero comes by himself.
TEST(MountOfTheCampaign, IsReachedByASteeredHero) {
    BattleRun battle({.stage = "125", .won = 24});
    const BaseUnit& dog = *battle.Units(TypeManager::TAG_INDEX_WILD).at(0);
    BaseUnit& guard = battle.Send(2, {-6, -2.3f});
    battle.Game().SetActiveControlUnit(guard.Key());
    battle.Step(2);
    JoystickBase::OnSwipeStarted({});
    // Steers as well as asks: each call by Until() turns the stick towards the mount from where
    // the guard now stands.
    auto rides = [&] {
        engine::Vec2 way = dog.baseUnitData.position - guard.baseUnitData.position;
        JoystickBase::OnSwipeDirection(way / way.Length());
        return guard.baseUnitData.IsRider();
    };
    EXPECT_TRUE(battle.Until(rides, 5));
    JoystickBase::OnSwipeEnded({});
    // This test has no UnitBattle fixture, whose TearDown makes the same check.
    EXPECT_EQ(battle.Errors(), "");
}
