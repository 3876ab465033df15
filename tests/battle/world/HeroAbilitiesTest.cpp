#include <gtest/gtest.h>

#include "battle/player/BattleRun.h"
#include "battle/world/HeroAbilities.h"
#include "battle/world/WorldControlStage.h"
#include "model/design/WorldInfoGameplay.h"

namespace {

constexpr int kGunner = 14, kGuard = 2, kDevil = 1;

// A gunner and a guard with one ability, before a row of devils who neither fall nor strike.
struct Range {
    explicit Range(int idAbility, int times = 1) {
        WorldControlStage::worldInfoGameplay().Init();
        const std::vector<int> taken(size_t(times), idAbility);
        battle.Game().keyUnitControl = gunner.Key();
        HeroAbilities::Give(gunner, taken);
        battle.Game().keyUnitControl = -1;  // it aims by itself
        HeroAbilities::Give(guard, taken);
    }
    static BaseUnit& Target(engine::Vec2 place) {
        return BattleRun::Place(kDevil, BattleRun::kDevils, place,
                                R"({"hpAdd": 100000, "atkAdd": -26, "speedAdd": -14})");
    }
    int Lost(const BaseUnit& devil) const { return devil.unitHpData.maxHp - devil.unitHpData.hp; }
    int AllLost() const { return Lost(near) + Lost(behind) + Lost(aside); }

    BattleRun battle{{.stage = R"({"typeModeGame": 4})"}};
    BaseUnit& gunner = BattleRun::Place(kGunner, BattleRun::kHeroes, {-2, -2});
    BaseUnit& guard = BattleRun::Place(kGuard, BattleRun::kHeroes, {0.5f, -2});
    BaseUnit &near = Target({2, -2}), &behind = Target({4, -2}), &aside = Target({-1, -2.6f});
};

// By the gunner alone.
int HurtIn(float seconds, int idAbility, int times = 1) {
    Range range(idAbility, times);
    range.guard.DieBienMatLuon();
    range.battle.Pass(seconds);
    EXPECT_EQ(range.battle.Errors(), "") << idAbility;
    return range.AllLost();
}

}  // namespace

TEST(HeroAbilities, WhatRaisesTheDamageDoesSoInABattle) {
    const int plain = HurtIn(40, 0);
    for (int id : {1, 2, 3, 4, 5, 6, 7, 8, 16, 17, 18, 19, 20, 21, 22, 23, 25})
        EXPECT_GT(HurtIn(40, id), plain) << "ability " << id;
}

TEST(HeroAbilities, WhatIsOfferedAgainAlsoGrows) {
    for (int id : {1, 2, 3, 5, 6, 7, 8, 22, 25})
        EXPECT_GT(HurtIn(60, id, 2), HurtIn(60, id)) << "ability " << id;
}

TEST(HeroAbilities, LuckyHitsComeMoreOften) {
    int plain = Range(0).guard.infoUnit.tileCrit;
    EXPECT_EQ(Range(9).guard.infoUnit.tileCrit, plain + 8);
    EXPECT_EQ(Range(10).guard.infoUnit.tileCrit, plain + 16);
}

TEST(HeroAbilities, HealthGrowsHealsAndIsSpared) {
    int plain = Range(0).guard.unitHpData.hp;
    EXPECT_EQ(Range(11).guard.unitHpData.hp, plain + plain / 5);
    EXPECT_GT(Range(13).guard.infoUnit.GetHpRegenEndStage(), 0);

    Range eater(14);
    BattleRun::Hit(eater.guard, 100);
    eater.battle.Step(2);
    int hurt = eater.guard.unitHpData.hp;
    eater.guard.KillEnemy();
    EXPECT_GT(eater.guard.unitHpData.hp, hurt);

    Range apron(15);
    for (int i = 0; i < 2; ++i) {
        BattleRun::Hit(apron.guard, 50);
        apron.battle.Step(2);
    }
    EXPECT_EQ(apron.guard.unitHpData.hp, apron.guard.unitHpData.maxHp - 50);
    apron.battle.Pass(2);

    apron.guard.infoUnit.indexRivive = 1;
    apron.guard.infoUnit.rateHpRevive = 1;
    BattleRun::Kill(apron.guard);
    apron.battle.Pass(1.8f);
    BattleRun::Hit(apron.guard, 50);
    apron.battle.Step(2);
    EXPECT_EQ(apron.guard.unitHpData.hp, apron.guard.unitHpData.maxHp) << "a revival protects for longer";
}

TEST(HeroAbilities, TheFallenExplodeBesideTheirFriends) {
    Range range(24);
    range.guard.DieBienMatLuon();
    BaseUnit& victim = BattleRun::Place(kDevil, BattleRun::kDevils, {-1, -2}, R"({"hpAdd": -279})");
    ASSERT_TRUE(range.battle.Until([&] { return victim.IsDead() || victim.isHpZero; }, 20));
    int before = range.Lost(range.aside);
    range.battle.Pass(0.6f);
    EXPECT_GT(range.Lost(range.aside), before);
}

TEST(HeroAbilities, APartyOfSwordsIsOfferedNothingForShots) {
    BattleRun battle;
    ASSERT_TRUE(WorldControlStage::CreateNewMapWorld(1));
    WorldControlStage::DropAbilitiesForShots();
    for (int i = 0; i < 20; ++i) {
        WorldControlStage::ActivePickAbilitySkill();
        const std::vector<int>& offer = WorldControlStage::dataPlayerInWorldSave().listIdAbilitiesRdPick;
        EXPECT_EQ(offer.size(), 3u);
        for (int id : offer)
            EXPECT_FALSE(
                HeroAbilities::IsForShots(*WorldControlStage::worldInfoGameplay().GetAbilitySkill(id)))
                << id;
    }
}
