#include "units/figures/SpineAnimUnit1001.h"

#include "units/skills/ControlSkillUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

class Figures : public UnitBattle {
protected:
    void Afflict(BaseUnit& unit, const std::string& race, float seconds) {
        Blast(unit, R"("valueActiveEffect": 0.5, "raceAttack": ")" + race + R"(", "timeActiveEffect": )" +
                        std::to_string(seconds));
        Step();
    }
    static std::string TintOf(const BaseUnit& unit) {
        const auto& player = *FigureOf(unit).GetObject()->GetComponent<SpineUnit>();
        for (const auto& [name, tint] : {std::pair{"poison", player.poison},
                                         {"fire", player.burnFire},
                                         {"ice", player.freeze},
                                         {"thunder", player.thunder}})
            if (FigureOf(unit).color == tint.color && FigureOf(unit).darkTint == tint.black) return name;
        return "own";
    }
};

}  // namespace

TEST_F(Figures, IceOutranksOtherTintsAndTheRightOneReturns) {
    BaseUnit& devil =
        Stand(kDevil, kDevils, {0, -2}, R"({"isChangeColor": true, "colorNormalR": 1, "colorBlackB": 0.5})");
    Afflict(devil, "FIRE", 0.5f);
    EXPECT_EQ(TintOf(devil), "fire");
    Afflict(devil, "FREEZE", 1);
    Afflict(devil, "POISON", 2);
    Pass(0.7f);
    EXPECT_EQ(TintOf(devil), "ice") << "neither the poison nor the end of the fire shows through";
    Pass(0.5f);
    EXPECT_EQ(TintOf(devil), "poison");

    Afflict(devil, "LIGHTING", 3);
    EXPECT_TRUE(Until([&] { return TintOf(devil) == "thunder"; }, 0.3f));
    Pass(0.35f);
    EXPECT_EQ(TintOf(devil), "poison");
    Afflict(devil, "COLD", 1);
    Pass(0.8f);
    EXPECT_EQ(TintOf(devil), "ice");
    Pass(0.3f);
    EXPECT_EQ(FigureOf(devil).color, (engine::Color{1, 0, 0}));
    EXPECT_EQ(FigureOf(devil).darkTint, (engine::Color{0, 0, 0.5f}));
}

TEST_F(Figures, ABlowFallsAtItsMomentAndIceHoldsItBack) {
    BaseUnit& devil = Stand(kDevil, kDevils, {1, -2});
    BaseUnit& guard = Place(kGuard, kHeroes, {0, -2});
    guard.controlSkillUnit->FirstSetup({});
    auto hurt = [&] { return devil.unitHpData.hp < devil.unitHpData.maxHp; };
    ASSERT_TRUE(Until([&] { return guard.baseUnitData.actionState == TypeManager::UNIT_STATE_ATTACK; }, 3));
    Afflict(guard, "FREEZE", 1);
    EXPECT_FALSE(Until(hurt, 1));
    ASSERT_TRUE(Until(hurt, 0.5f));
    engine::SkeletonPlayer& player = FigureOf(guard).Player();
    EXPECT_NEAR(player.Current(0)->TrackTime(), player.EventTimes(AnimationOf(guard), "attack").at(0),
                0.021f);
}

TEST_F(Figures, ACrowdIdlesOutOfStepAndDressesByRank) {
    std::set<int> phases;
    std::vector<std::string> skins;
    for (int rank = 1; rank <= 7; ++rank)
        Place(kGuard, kHeroes, {float(rank), -2}, R"({"rank": )" + std::to_string(rank) + "}");
    Pass(1);
    for (const BaseUnit* guard : Units(kHeroes, kGuard)) {
        phases.insert(int(FigureOf(*guard).Player().Current(0)->AnimationTime() * 10));
        skins.push_back(FigureOf(*guard).Player().Skin());
    }
    EXPECT_EQ(phases.size(), 7u);
    EXPECT_EQ(skins,
              (std::vector<std::string>{"skin1", "skin2", "skin2", "skin3", "skin3", "skin3", "skin3"}));
}

TEST_F(Figures, TheTruckGetsSootyOneStageAtAHit) {
    BaseUnit& truck = *Game().baseUnitA;
    const auto& player = *truck.trMySelf->GetComponentInChildren<SpineAnimUnit1001>();
    for (auto [share, skin] : {std::pair{0.7f, "1DMG_1"}, {0.05f, "1DMG_2"}, {0.05f, "1DMG_2"}}) {
        Hit(truck, share * float(truck.unitHpData.maxHp));
        Step();
        EXPECT_EQ(FigureOf(truck).Player().Skin(), skin);
        EXPECT_EQ(player.smoke2->ActiveSelf(), std::string(skin) == "1DMG_2");
    }
    Kill(truck);
    EXPECT_TRUE(Until([&] { return Game().isDieVehicleAlly; }, 0.2f));
}

TEST_F(Figures, TheFanBlowsForFiveSecondsEvenWhenTheTruckIsHit) {
    BaseUnit& truck = *Game().baseUnitA;
    int gusts = 0;
    truck.actionUnit->ActiveSkill.Add([&gusts](int) { ++gusts; });
    Stand(kDevil, kDevils, {0, -2}, R"({"hpAdd": 100000})");
    Game().AddRage(Config::maxRage);
    ASSERT_TRUE(Until([&] { return Game().isFanActive; }, 1));
    Hit(truck, 1);
    Pass(4.8f);
    EXPECT_EQ(AnimationOf(truck), "attackRage");
    EXPECT_EQ(gusts, 10);
    Pass(1);
    EXPECT_FALSE(Game().isFanActive);
    EXPECT_EQ(AnimationOf(truck), "idle");
}
