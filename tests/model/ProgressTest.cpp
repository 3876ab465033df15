#include <gtest/gtest.h>

#include <set>

#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/GameEvents.h"
#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/PrintReward.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/ItemsGroup.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/UserData.h"

namespace {

class Progress : public testing::Test {
protected:
    Device device;
    GameRun game{device};
    UnitsGroup& units = *game->UnitsGroup();
    MissionsGroup& missions = *game->MissionsGroup();
    CurrenciesGroup& purse = *game->CurrenciesGroup();

    void OwnAllOfTheRollTable() {
        for (const auto& row : units.GetListRatioRollBasic())
            if (row.idUnit > 0) units.GetCharacterData(row.idUnit)->Unlock();
    }
};

const std::map<int, int> kThreeDevils{{IDs::UNIT_11_DEVIL, 3}};

RewardInfo Gold(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_GOLD, amount}; }
RewardInfo Gems(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, amount}; }
RewardInfo Medals(int amount) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_MEDAL, amount}; }

}  // namespace

// ---- the economy's formulas

TEST_F(Progress, HeroesGrowAndCost) {
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroHP(100, 1, 1), 100);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroHP(100, 25, 1), 220);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroHP(100, 1, 2), 220);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroAtk(100, 25, 2), 340);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroATKSpeed(2, 1, 1), 2);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroATKSpeed(2, 25, 1), 0.8f);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroATKSpeed(2, 7, 2), 0.8f);
    EXPECT_FLOAT_EQ(LogicAPI::GetHeroATKSpeed(0.2f, 1, 2), 0.1f);
    EXPECT_EQ(LogicAPI::GetHeroCostUpgrade(1, 3, 1), 100);
    EXPECT_EQ(LogicAPI::GetHeroCostUpgrade(25, 3, 1), 1540);
    struct {
        int rank, rarity, gems;
    } ranks[] = {{1, 4, 40}, {2, 4, 90}, {7, 4, 300}, {2, 0, 50}, {2, 5, 50}};
    for (auto [rank, rarity, gems] : ranks) EXPECT_EQ(LogicAPI::GetHeroCostUpRank(rank, rarity), gems);

    struct {
        int rank, level, mood;
    } moods[] = {{1, 24, 2}, {1, 25, 1}, {2, 5, 4}, {2, 10, 5}};
    for (auto [rank, level, mood] : moods) EXPECT_EQ(LogicAPI::GetTypeMoodUnitUI(30, rank, level), mood);
}

TEST_F(Progress, PayAndEnemiesFollowTheWins) {
    struct {
        int wins, gold, goldLost, enemyHp;
    } cases[] = {
        {0, 520, 200, 0}, {1, 572, 215, 0}, {9, 988, 335, 0}, {10, 1040, 350, 2}, {20, 1560, 500, 10}};
    for (auto [wins, gold, goldLost, enemyHp] : cases) {
        missions.SetCountMissionWin(wins);
        EXPECT_EQ(LogicAPI::GetRewardGoldByMission(1, 1), gold);
        EXPECT_EQ(LogicAPI::GetRewardGoldLoseByMission(1, 1, 3), goldLost);
        EXPECT_EQ(LogicAPI::GetEnemyHP(100), enemyHp);
        EXPECT_EQ(LogicAPI::CanShowBossPanel(), wins >= 5);
    }
    EXPECT_EQ(LogicAPI::GetRewardGoldByMission(3, 1'500'000), std::numeric_limits<int>::max());
    EXPECT_EQ(LogicAPI::GoldBonus(3, 100), 150);
    EXPECT_EQ(LogicAPI::GoldBonus(3, 50), 100);

    const int bossHp[] = {100, -275, -226, -125};
    for (int boss = 0; boss < 4; ++boss) {
        game->GameConfigGroup()->SetPlayingBoss(boss);
        EXPECT_EQ(LogicAPI::GetEnemyHPModeBoss(1000, 5), bossHp[boss]);
    }
    Config::gpTestStage = true;  // the editor's test shows the plain values
    EXPECT_EQ(LogicAPI::GetEnemyHP(100) + LogicAPI::GetEnemyHPModeBoss(1000, 5), 0);
    EXPECT_EQ(LogicAPI::GetHeroHP(100, 25, 2), 100);
    Config::gpTestStage = false;
}

TEST_F(Progress, DrawsFollowTheirWeights) {
    EXPECT_EQ(LogicAPI::CalcRandomWithChances(std::vector<int>{}), -1);
    EXPECT_EQ(LogicAPI::CalcRandomWithChances(std::vector<float>{0, 0}), -1);
    engine::Random::Seed(3);
    int counts[3] = {};
    for (int i = 0; i < 4000; ++i) ++counts[LogicAPI::CalcRandomWithChances(std::vector<int>{1, 0, 3})];
    EXPECT_NEAR(counts[0], 1000, 100);
    EXPECT_EQ(counts[1], 0);
    EXPECT_EQ(LogicAPI::CalcRandomWithChancesNotDuplicate({1, 1, 1}, 3), (std::vector<int>{0, 1, 2}));
    for (int i = 0; i < 50; ++i) {
        auto drawn = LogicAPI::CalcRandomWithChancesNotDuplicate({5, 1, 0, 1}, 3);
        std::ranges::sort(drawn);
        EXPECT_EQ(drawn, (std::vector<int>{0, 1, 3}));
    }
    EXPECT_EQ(LogicAPI::CalcRandomWithDictionary(std::map<std::string, float>{{"a", 0}, {"b", 1}}), "b");
}

// ---- heroes

TEST_F(Progress, ANewGameHasTheFirstHeroAlone) {
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
    CharacterData& hero = *units.GetCharacterData(1);
    EXPECT_TRUE(hero.Unlocked());
    EXPECT_FALSE(hero.Buzzed());
    EXPECT_EQ(hero.GetName(), "Guard");
    EXPECT_EQ(units.CharactersEquipped(), std::vector<int>{1});
    EXPECT_EQ(units.GetCountUnitUnlock(), 1);
    EXPECT_TRUE(units.GetLastUnlockedUnitToShow().empty());
    auto rows = GameData::GetTable<CharacterDefinition>("Data/Units");
    size_t heroes = size_t(std::ranges::count(rows, true, &CharacterDefinition::recruitable));
    EXPECT_EQ(units.GetUnits(true, false).size(), heroes);
    EXPECT_EQ(units.GetZombieUnits().size(), rows.size() - heroes);
    EXPECT_TRUE(missions.IsFirstMission());
    EXPECT_EQ(missions.GetCurrentMission().battleJsonFile, "stage101");
}

TEST_F(Progress, HeroesClimbLevelsAndRanks) {
    CharacterData& hero = *units.GetCharacterData(1);
    Heard<UnitUpgradeEvent> upgrades;
    const char* skins[] = {"skin1", "skin2", "skin2", "skin3", "skin3", "skin3"};
    for (int rank = 1; rank <= 6; ++rank) {
        EXPECT_EQ(hero.GetSkillName(), skins[rank - 1]);
        for (int level = 1; level < 25; ++level) {
            EXPECT_FALSE(hero.RankUp());
            EXPECT_TRUE(hero.LevelUp());
        }
        EXPECT_FALSE(hero.LevelUp());
        EXPECT_TRUE(hero.RankUp());
        EXPECT_EQ(hero.Level(), 1);
    }
    EXPECT_EQ(upgrades.events.size(), 6u * 25);
    EXPECT_TRUE(hero.RankUp(true));
    EXPECT_EQ(hero.Rank(), 8);

    CharacterData& locked = *units.GetCharacterData(2);
    Heard<UnitUnlockedEvent> unlocks;
    locked.LoadInfo(0, 7, 3);
    EXPECT_FALSE(locked.Unlocked());
    locked.LoadInfo(1, 7, 3);
    locked.Unlock();
    EXPECT_EQ(unlocks.events.size(), 1u);
    EXPECT_EQ(locked.Level() * 10 + locked.Rank(), 73);
}

TEST_F(Progress, TheTeamHoldsEight) {
    Heard<UnitEquipEvent> changes;
    for (int id : {2, 3, 4, 5}) units.UnlockUnit(false, id);
    for (int id : {1, 2, 3}) units.UnlockUnit(true, id);
    EXPECT_TRUE(units.IsMaxEquippedUnits());
    EXPECT_EQ(changes.events.size(), 7u);
    units.UnlockUnit(false, 6);
    LockReason reason;
    EXPECT_TRUE(units.GetCharacterData(6)->CanEquip(reason));
    EXPECT_FALSE(units.EquipUnit(false, 6));
    EXPECT_TRUE(units.ReplaceUnit(false, 4, 6));
    EXPECT_FALSE(units.ReplaceUnit(false, 4, 6));
    EXPECT_EQ(units.CharactersEquipped(), (std::vector<int>{1, 2, 3, 6, 5}));
    EXPECT_EQ(changes.events.back().id, 4);
    EXPECT_FALSE(units.GetCharacterData(6)->CanEquip(reason));
    EXPECT_EQ(reason.lockReasonType, LockReasonType::Existed);
    EXPECT_FALSE(units.GetCharacterData(7)->CanEquip(reason));
    EXPECT_EQ(reason.lockReasonType, LockReasonType::NotUnlocked);

    for (int id : {1, 2, 3}) units.GetCharacterData(id)->LoadInfo(1, 9, 1);
    units.UnlockUnit(true, 4);
    EXPECT_EQ(units.CharactersEquipped(), (std::vector<int>{1, 2, 3, 6}))
        << "the least trained makes room for an item, however rare he is, but not the newest";
    EXPECT_EQ(units.SkilsEquipped(), (std::vector<int>{1, 2, 3, 4}));
}

TEST(Heroes, FailedSpinsMoveWeightToThoseWhomThePlayerLacks) {
    Tables tables{
        {"RatioHeroRollBasic",
         R"([{"idHero": 1, "ratio": 100}, {"idHero": 2, "ratio": 300}, {"idHero": 3, "ratio": 150}])"}};
    Device device;
    GameRun game(device, tables.path);
    UnitsGroup& units = *game->UnitsGroup();
    HeroSpinRatios spin = units.GetListRatioHeroFromSpin(2);
    EXPECT_EQ(spin.weights, (std::vector<int>{80, 313, 152}));
    EXPECT_EQ(spin.total, 550);
    EXPECT_EQ(units.GetListRatioHeroFromSpin(0).weights, (std::vector<int>{100, 300, 150}));
    units.GetCharacterData(2)->Unlock();
    units.GetCharacterData(3)->Unlock();
    EXPECT_EQ(units.GetListRatioHeroFromSpin(5).weights.size(), 1u);
    EXPECT_EQ(units.GetIdUnitBasicRdFromSpin(), -1);
    EXPECT_EQ(units.GetIdUnitBasicLockRd(), -1);
}

TEST_F(Progress, NoHeroIsLostToWhoeverDeclinesEveryOffer) {
    constexpr int kMissions = 82, kThatRepeat = 9;
    for (int i = 0; i < kMissions; ++i) missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, {});
    for (int i = 0; i < kThatRepeat; ++i)
        for (const RewardInfo& reward : missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, {}))
            if (reward.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER) units.UnlockUnit(false, reward.Id());
    units.CheckAddUnlockMapUnitBasic();

    const std::set<int> inShopOrOnWheel{IDs::UNIT_5_WATER_WITCH,  IDs::UNIT_24_ANNE_BONNY,
                                        IDs::UNIT_25_FIRE_GOLEM,  IDs::UNIT_27_HEADLESS_KNIGHT,
                                        IDs::UNIT_28_ICE_DRAKE,   IDs::UNIT_30_ROBIN_H,
                                        IDs::UNIT_31_MORGAN_LEFAY};
    for (UnitData* hero : units.GetUnits(true, false))
        EXPECT_TRUE(hero->Unlocked() || units.CheckContainIdUnitBasic(hero->Id()) ||
                    inShopOrOnWheel.contains(hero->Id()))
            << hero->GetName();
}

TEST_F(Progress, TwoHeroesJoinTheDrawsLater) {
    units.CheckAddUnlockMapUnitBasic();
    EXPECT_FALSE(units.CheckContainIdUnitBasic(3));
    missions.SetCountMissionWin(10);
    size_t before = units.GetListRatioRollBasic().size();
    units.CheckAddUnlockMapUnitBasic();
    units.CheckAddUnlockMapUnitBasic();
    EXPECT_EQ(units.GetListRatioRollBasic().size(), before + 2);
    for (int i = 0; i < 100; ++i) EXPECT_GT(units.GetIdUnitBasicLockRd(), 1);
}

TEST(Heroes, PerksFollowEveryChangeOfTheirHero) {
    Tables tables{{"UnitPerks", R"([{"id": 11, "unitId": 1, "description": "{0}", "requiredLevel": 5,
                                     "Attributes": [{"id": 13, "value": 12.7}]}])"}};
    Device device;
    GameRun game(device, tables.path);
    CharacterData& hero = *game->UnitsGroup()->GetCharacterData(1);
    UnitPerkData& perk = *game->UnitsGroup()->GetPerk(11);
    auto value = [&] { return perk.attsContainer().GetAttValue(13, -1); };
    EXPECT_EQ(value(), 0);
    EXPECT_TRUE(perk.GetDescription().ends_with(" <color=red>[Lv.5]</color>"));
    while (hero.Level() < 5) hero.LevelUp();
    EXPECT_EQ(value(), 12.7f);
    EXPECT_FALSE(perk.GetDescription().ends_with("</color>"));
    hero.RankUp(true);
    EXPECT_EQ(value(), 0);
    hero.LoadInfo(1, 9, 1);
    EXPECT_EQ(value(), 12.7f);
    hero.ResetLockUnit();
    EXPECT_EQ(value(), 0);
}

// ---- missions

TEST_F(Progress, BattlesPayByTheirMode) {
    missions.SetCurrentMission(11);  // opens a boss fight; ten wins
    missions.SetPreUnit(5);
    game->GameConfigGroup()->SetPlayingBoss(2);
    using Rewards = std::vector<RewardInfo>;
    struct {
        int mode;
        Rewards won, lost;
    } cases[] = {
        {Config::TYPE_MODE_BOSS, {Gold(7000), Gems(130)}, {}},
        {Config::TYPE_MODE_DESTROY_BARRIER_PVP, {Gold(780), Gems(2), Medals(3)}, {Gold(620), Medals(1)}},
        {Config::TYPE_MODE_SOLO_CLEAR_MAP, {Gold(3120)}, {Gold(350)}}};
    for (auto& [mode, won, lost] : cases) {
        EXPECT_EQ(missions.Cleared(mode, kThreeDevils), won) << mode;
        EXPECT_EQ(missions.Lose(mode, kThreeDevils), lost) << mode;
    }
    EXPECT_EQ(game->GameConfigGroup()->PlayingBoss(), 3);
    EXPECT_EQ(missions.PreUnitId(), 5);
    EXPECT_EQ(missions.CountMissionWin(), 10);

    EXPECT_EQ(missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, kThreeDevils),
              (Rewards{Gold(1040), Gems(5)}));
    EXPECT_EQ(missions.PreUnitId(), -1);
    EXPECT_EQ(missions.CountWinStreak(), 1);
    EXPECT_EQ(missions.CurrentMissionId(), 12);
    EXPECT_EQ(missions.Lose(Config::TYPE_MODE_DESTROY_BARRIER_BONUS, kThreeDevils), Rewards{Gold(365)});
    EXPECT_EQ(missions.CountWinStreak(), 0);
    EXPECT_EQ(units.GetCharacterData(IDs::UNIT_11_DEVIL)->KillsCount(), 4 * 3);

    missions.SetCurrentMission(10);  // a big boss, with gifts of its own and a boss fight behind it
    auto won = missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, {});
    ASSERT_EQ(won.size(), missions.GetMissionById(10)->rewardIds.size() + 2);
    EXPECT_EQ(won.back(), Gems(30));
    EXPECT_EQ(missions.CurrentBossMissions(), std::vector<int>{1});
    EXPECT_EQ(missions.GetCurrentBossMission()->battleJsonFile, "stage56001");
}

TEST_F(Progress, TheCampaignEndsInALoop) {
    for (int wins = 0; wins < 100; ++wins) {
        int expected = wins < 82 ? wins + 1 : 74 + (wins - 82) % 9;
        ASSERT_EQ(missions.CurrentMissionId(), expected);
        missions.Cleared(Config::TYPE_MODE_DESTROY_BARRIER, {});
    }
    // A profile from the cloud knows only the wins, and goes on where the campaign stood.
    for (int wins : {0, 40, 81, 82, 83, 90, 91, 99}) {
        UserData profile;
        profile.m_PlayingLevel = wins;
        game->LoadDataFromFirebaseOnServer(profile);
        EXPECT_EQ(missions.CurrentMissionId(), wins < 82 ? wins + 1 : 74 + (wins - 82) % 9);
        EXPECT_EQ(missions.CountMissionWin(), wins);
        EXPECT_EQ(units.CharactersEquipped(), std::vector<int>{1});
    }
}

TEST(Campaign, AShortOneRepeatsItsLastMission) {
    Tables tables{{"Missions", R"([{"id": 1, "area": 1, "battleJsonFile": "stage101"},
                                   {"id": 2, "area": 1, "battleJsonFile": "stage102"}])"}};
    Device device;
    GameRun game(device, tables.path);
    for (int wins = 0; wins < 4; ++wins) {
        EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), wins == 0 ? 1 : 2);
        game->MissionsGroup()->Cleared(Config::TYPE_MODE_DESTROY_BARRIER, {});
    }
    game->LoadDataFromFirebaseOnServer({.m_PlayingLevel = 9});
    EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 2);
}

TEST_F(Progress, BoxesBeforeABattleLendHeroesOrHoldPowerUps) {
    game->TutorialsGroup()->Finish(TutorialsGroup::PRE_UNIT);
    for (int wins = 0; wins < 30; ++wins) {
        missions.SetCountMissionWin(wins);
        RewardInfo gift = missions.ClaimRandomWinStreak();
        if (wins >= 3 && wins <= 8) {
            bool lends = wins != 4 && wins != 6;
            EXPECT_EQ(gift.Type(), lends ? IDs::REWARD_TYPE_PRE_UNIT : IDs::REWARD_TYPE_POWER_UP) << wins;
        }
        EXPECT_GT(gift.Id(), 0);
        if (gift.Type() == IDs::REWARD_TYPE_PRE_UNIT) {
            EXPECT_EQ(missions.PreUnitId(), gift.Id());
        }
    }
    EXPECT_EQ(missions.CountRequestWinStreak(), 30);
    EXPECT_EQ(units.GetCountUnitUnlock(), 1);
    OwnAllOfTheRollTable();
    missions.SetCountMissionWin(3);
    EXPECT_EQ(missions.ClaimRandomWinStreak().Type(), IDs::REWARD_TYPE_POWER_UP);
}

// ---- rewards

TEST_F(Progress, RewardsAreGranted) {
    Heard<RewardClaimedEvent> shown;
    missions.SetCountMissionWin(10);
    EXPECT_EQ(LogicAPI::ClaimReward(Gems(30)), Gems(30));
    EXPECT_EQ(LogicAPI::ClaimReward({IDs::REWARD_TYPE_GOLD_FACTOR, 3, 1}).Value(), 1);
    EXPECT_EQ(purse.GetGold(), 3120);

    RewardInfo hero{IDs::REWARD_TYPE_UNLOCK_CHARACTER, 5, 1};
    EXPECT_EQ(LogicAPI::ClaimReward(hero), hero);
    EXPECT_EQ(units.CharactersEquipped(), (std::vector<int>{1, 5}));
    EXPECT_EQ(LogicAPI::ClaimReward(hero), Gems(40));
    EXPECT_EQ(LogicAPI::ClaimReward({IDs::REWARD_TYPE_PRE_UNIT, 999, 1}), Gems(40));
    OwnAllOfTheRollTable();
    EXPECT_EQ(LogicAPI::ClaimReward({IDs::REWARD_TYPE_UNLOCK_CHARACTER, -1, 1}, false, true), Gems(40));
    EXPECT_EQ(purse.GetCash(), 30 + 3 * 40);

    RewardInfo powerUp = LogicAPI::ClaimReward({IDs::REWARD_TYPE_POWER_UP, -1, 2});
    EXPECT_EQ(game->ItemsGroup()->GetPowerUpItem(powerUp.Id())->StockNumber(), 2);
    int lent = LogicAPI::ClaimReward({IDs::REWARD_TYPE_PRE_UNIT, -1, 1}).Id();
    EXPECT_EQ(missions.PreUnitId(), lent);
    EXPECT_EQ(missions.PreUnitIdWinstreakBox(), lent);
    EXPECT_EQ(shown.events.size(), 8u);
    EXPECT_EQ(shown.events[3].reward, Gems(40));

    EXPECT_EQ(RewardInfo(1, -1, 50).PrePickReward(), Gold(0 + 50));
    EXPECT_EQ(RewardInfo(3, -1, 1).PrePickReward().Id(), -1);
    EXPECT_EQ(RewardInfo(5, -2, 1).PrePickReward().Id(), -2);
}

TEST_F(Progress, RewardsTellWhatTheyAre) {
    struct {
        RewardInfo reward;
        const char *name, *shortDescription, *description;
    } cases[] = {{Medals(10), "Medal", "10", "x10"},
                 {Gems(40), "Gem", "40", "x40"},
                 {{1, 9, 1}, "", "", ""},
                 {{3, 2, 1}, "Unlock Gunner", "", "Unlock Gunner"},
                 {{3, -1, 1}, "Random hero", "", "Random hero"},
                 {{3, 999, 1}, "", "", ""},
                 {{5, -1, 3}, "Power Up", "", "x3 Power Up"},
                 {{6, 2, 1}, "Gold", "1040", "x1040"},
                 {{7, 2, 1}, "Gunner fights in the next battle", "", "Gunner fights in the next battle"}};
    for (auto& [reward, name, shortDescription, description] : cases) {
        EXPECT_EQ(reward.GetName(), name);
        EXPECT_EQ(reward.GetShortDescription(), shortDescription);
        EXPECT_EQ(reward.GetDescription(), description);
    }
    auto icon = [](const RewardInfo& reward) { return reward.GetIcon()->path; };
    EXPECT_EQ(icon(Gold(520)), "icons/iconCoin1");
    EXPECT_EQ(icon(Gold(1040)), "icons/iconCoin2");
    EXPECT_EQ(icon({6, 3, 1}), "icons/iconCoin3");
    EXPECT_EQ(icon({3, 2, 1}), "characters/gunner#portrait");
    EXPECT_EQ(icon({3, -1, 1}), "icons/unitRandom");
    EXPECT_EQ(icon({4, -1, 1}), "icons/iconRewardBoxSmall");
    EXPECT_EQ(icon({5, 3, 1}), "icons/powerup3");
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}
