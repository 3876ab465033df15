#include "units/figures/CrowdLayout.h"

#include "units/unit/UnitBattle.h"

namespace {

class Crowds : public UnitBattle {
protected:
    static engine::Vec2 SeenAt(const BaseUnit& unit) { return engine::DrawShift::PositionOf(*unit.trMySelf); }
    static float ShiftOf(const BaseUnit& unit) { return engine::DrawShift::Of(*unit.trMySelf).Length(); }

    // As they stand before one foe.
    std::vector<BaseUnit*> Column(int idUnit, int side, int count) {
        std::vector<BaseUnit*> units;
        for (int i = 0; i < count; ++i) units.push_back(&Stand(idUnit, side, {0, -3.2f + 0.21f * float(i)}));
        Pass(4);
        return units;
    }
};

TEST_F(Crowds, AColumnIsSeenInRanksBehindItsTruePlace) {
    std::vector<BaseUnit*> guards = Column(kGuard, kHeroes, 9);
    for (const BaseUnit* guard : guards) {
        EXPECT_EQ(guard->trMySelf->Position().x, 0);
        EXPECT_LT(SeenAt(*guard).x, 0.11f);
        for (const BaseUnit* other : guards)
            EXPECT_TRUE(other == guard || (SeenAt(*guard) - SeenAt(*other)).Length() > 0.6f);
    }

    BaseUnit* last = std::ranges::max(guards, {}, [](const BaseUnit* guard) { return ShiftOf(*guard); });
    for (BaseUnit* guard : guards)
        if (guard != last) Kill(*guard);
    Pass(5);
    EXPECT_EQ(ShiftOf(*last), 0);
}

TEST_F(Crowds, AHeapOfAllSizesComesToRest) {
    constexpr int kPup = 50, kBigDevil = 4;
    for (int idUnit : {kPup, kDevil, kBigDevil}) Column(idUnit, kDevils, 5);
    Pass(10);
    for (const BaseUnit* unit : Units(kDevils)) {
        float way = 0;
        for (int i = 0; i < 10; ++i) {
            engine::Vec2 before = engine::DrawShift::Of(*unit->trMySelf);
            Step();
            way += (before - engine::DrawShift::Of(*unit->trMySelf)).Length();
        }
        EXPECT_LT(way, 0.03f) << unit->idUnit;
    }
}

TEST_F(Crowds, ABossKeepsItsPlaceAndWearsARimThatTheNextOfItsKindDoesNot) {
    BaseUnit& boss = Stand(kDevil, kDevils, {0.3f, -2.6f}, R"({"isBoss": true})");
    const engine::Color plain = FigureOf(*Column(kDevil, kDevils, 5).front()).outline;
    EXPECT_EQ(ShiftOf(boss), 0);
    EXPECT_NE(FigureOf(boss).outline, plain);

    const int key = boss.Key();
    Kill(boss);
    ASSERT_TRUE(Until([&] { return IsGone(key); }, 20));
    EXPECT_EQ(FigureOf(Stand(kDevil, kDevils)).outline, plain);
}

}  // namespace
