#include "units/figures/CrowdLayout.h"

#include "battle/field/FieldTap.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/InfoMySelf.h"
#include "units/figures/Footwork.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/projectiles/BulletController.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/UnitBattle.h"

namespace {

class Crowds : public UnitBattle {
protected:
    static engine::Vec2 SeenAt(const BaseUnit& unit) { return unit.trMySelf->SeenPosition(); }
    static float ShiftOf(const BaseUnit& unit) { return engine::Vec2(unit.trMySelf->SeenAside()).Length(); }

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
            engine::Vec2 before = unit->trMySelf->SeenAside();
            Step();
            way += (before - unit->trMySelf->SeenAside()).Length();
        }
        EXPECT_LT(way, 0.03f) << unit->idUnit;
    }
}

TEST_F(Crowds, NobodyStaysBehindABoss) {
    const BaseUnit& boss = Stand(kDevil, kDevils, {0, -3.3f}, R"({"isBoss": true})");
    for (const BaseUnit* devil : Column(kDevil, kDevils, 6)) {
        const engine::Vec3 off = devil->trMySelf->SeenPosition() - boss.trMySelf->SeenPosition();
        EXPECT_TRUE(std::abs(off.x) > 1.1f || off.y > 2 || off.z < 0) << off.x << " " << off.y;
    }
}

TEST_F(Crowds, ASteeredHeroIsSeenBesideTheTruckToo) {
    const BaseUnit& truck = *Game().baseUnitA;
    const BaseUnit& guard = Stand(kGuard, kHeroes, {-8, -1.5f});
    const float wheels = truck.otherHelp->trHeightUnit->Position().y;
    Pass(2);
    Game().SetActiveControlUnit(guard.Key());
    Pass(1);
    EXPECT_GT(guard.trMySelf->Position().y, wheels);
    EXPECT_LT(SeenAt(guard).y, wheels) << "in front of it";

    BaseUnit& mount = Place(kMount, kHeroes, {-8, -1.5f});
    Game().ActiveLinkMount(mount.Key(), guard.Key());
    ASSERT_TRUE(Until([&] { return guard.baseUnitData.IsRider(); }, 2));
    Pass(1);
    EXPECT_LT(SeenAt(mount).y, wheels);
    EXPECT_EQ(guard.trMySelf->SeenAside().y, mount.trMySelf->SeenAside().y) << "and he sits on it";
}

TEST_F(Crowds, TheRearRanksStepInForTheirBlowsAndNobodySlides) {
    const BaseUnit& foe = Stand(kDevil, kDevils, {2, -2.3f}, R"({"hpAdd": 10000000, "knockbackAdd": 100})");
    std::vector<BaseUnit*> guards;
    int blows = 0;
    for (int i = 0; i < 9; ++i) {
        BaseUnit* guard =
            guards.emplace_back(&Place(kGuard, kHeroes, {-0.5f * float(i), -3.2f + 0.21f * float(i)}));
        guard->actionUnit->ActiveAttack.Add(
            {guard, [&blows, &foe, guard](int) {
                 ++blows;
                 EXPECT_LT(foe.trMySelf->SeenAside().x - guard->trMySelf->SeenAside().x, 0.5f);
                 EXPECT_LT(std::abs(SeenAt(foe).y - SeenAt(*guard).y), 0.9f);
             }});
    }
    float farthest = 0;
    for (int step = 0; step < 600; ++step) {
        std::vector<std::pair<engine::Vec2, bool>> before;
        for (const BaseUnit* guard : guards)
            before.emplace_back(guard->footwork->Stand(), guard->footwork->IsHopping());
        Step();
        for (size_t i = 0; i < guards.size(); ++i) {
            const Footwork& feet = *guards[i]->footwork;
            EXPECT_TRUE(feet.Stand() == before[i].first || before[i].second || feet.IsHopping() ||
                        feet.IsMarching());
            farthest = std::max(farthest, -feet.Stand().x);
        }
    }
    EXPECT_GT(blows, 30);
    EXPECT_GT(farthest, 1.5f);
}

TEST_F(Crowds, ABulletFliesFromTheBarrelThatIsSeenToThePictureOfItsTarget) {
    constexpr int kGunner = 14;
    const BaseUnit& foe = Stand(kDevil, kDevils, {4, -2.3f}, R"({"hpAdd": 100000})");
    const BaseUnit& gunner = Place(kGunner, kHeroes, {-1, -2.3f});
    gunner.footwork->notes.nextLook = foe.footwork->notes.nextLook = 1000;
    gunner.footwork->GoTo({-2, -1}, true);
    foe.footwork->GoTo({1.5f, 1}, true);
    const auto& bullets = Game().listBulletController;
    ASSERT_TRUE(Until([&] { return !bullets.empty(); }, 10));
    auto seen = [&] { return engine::Vec2(bullets[0]->trRotateImg->SeenPosition()); };
    engine::Vec2 last = seen();
    EXPECT_LT((last - gunner.otherHelp->posBullet[0]->SeenPosition()).Length(), 0.8f);
    for (; !bullets.empty(); Step()) last = seen();
    EXPECT_LT((last - SeenAt(foe)).Length(), 2);
}

TEST_F(Crowds, AnEmittersBulletsLeaveThePictureOfItsBearer) {
    BaseUnit& bearer = Stand(kDevil, kDevils, {2, -2.3f});
    bearer.footwork->notes.nextLook = 1000;
    bearer.footwork->GoTo({3, -1}, true);
    Pass(1);
    bearer.baseUnitData.SetPositionTargetAttackSkillOutMy({-4, -2.3f}, -1);
    bearer.AddBoPhatIntoUnit(Written<BoPhatSkillData>(R"({"from": "Datas/DataInfoGuns/InfoBoPhat#2"})"),
                             {{.typeItem = TypeManager::ID_ANIM_SKILL_BULLET_1, .idAtkItem = 1}}, false);
    const auto& bullets = Game().listBulletController;
    ASSERT_TRUE(Until([&] { return !bullets.empty(); }, 1));
    const engine::Vec2 seen = bullets[0]->GetObject()->SeenPosition();
    EXPECT_LT((seen - SeenAt(bearer)).Length(), 0.5f);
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

TEST_F(Crowds, AStagesBossIsDrawnTwiceAHerosHeightAndAnnouncesItsSkill) {
    constexpr int kEarthDevil = 19;
    const BaseUnit& hero = Stand(kGuard, kHeroes, {0, -2}, R"({"hpAdd": 100000})");
    const BaseUnit& plain = Stand(kEarthDevil, kDevils, {6, -3});
    const BaseUnit& boss = Place(kEarthDevil, kDevils, {2, -2}, R"({"isBoss": true})");
    EXPECT_TRUE(Until([&] { return bool(boss.motionUnit->rangeAreaAtk); }, 90));

    auto sizeOf = [](const BaseUnit& unit) {
        return FigureOf(unit).GetObject()->Place().Direction({0, 1}).Length();
    };
    EXPECT_GE(sizeOf(boss), 2 * sizeOf(hero));
    EXPECT_EQ(boss.infoMyself->basedata.width, plain.infoMyself->basedata.width);
}

TEST_F(Crowds, ASignRisesAboveWhoeverStandsBehindItsHero) {
    constexpr int kWitch = 3;
    const BaseUnit& witch = Stand(kWitch, kHeroes, {0, -3.2f});
    const engine::Object& sign = *witch.iconTouchSkill;
    ASSERT_TRUE(Until([&] { return sign.ActiveSelf(); }, 20));
    Pass(1);
    EXPECT_EQ(sign.SeenAside().y, 0);

    const BaseUnit& behind = Stand(kGuard, kHeroes, {0, -2});
    Pass(2);
    EXPECT_GT(sign.SeenPosition().y, SeenAt(behind).y + 1.7f);
    EXPECT_TRUE(witch.btnSkill->Covers(sign.SeenPosition()));
}

TEST_F(Crowds, AHealersGestureComesAndGoesBesideWhatElseItDoes) {
    for (int idUnit : {13, 45}) {
        engine::SkeletonPlayer& figure = FigureOf(Stand(idUnit, kHeroes, {0, -2}, R"({"rank": 2})")).Player();
        auto heals = [&] { return figure.Current(1) && figure.Current(1)->Name() == "heal"; };
        EXPECT_TRUE(Until(heals, 15)) << idUnit;
        Pass(1.2f);
        EXPECT_FALSE(heals()) << idUnit;
    }
}

}  // namespace
