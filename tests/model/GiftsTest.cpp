#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "model/GameEvents.h"
#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/gifts/ChestData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/wallet/CurrenciesGroup.h"

TEST(Items, AreUsedAndSoldWithinTheStock) {
    Device device;
    GameRun game(device);
    ItemsGroup& items = *game->ItemsGroup();
    PowerUpItemData& regen = *items.AddPowerUpItem(IDs::PW_REGEN, 2);
    EXPECT_FALSE(regen.Use(3));
    EXPECT_TRUE(regen.Use(1));
    EXPECT_EQ(regen.StockNumber(), 1);
    EXPECT_EQ(regen.UsageNumber(), 1);
    regen.Sell();
    EXPECT_FALSE(regen.CanSell() || regen.Use(1) || regen.CanUse(0));
    regen.Sell();
    EXPECT_EQ(regen.StockNumber(), 0);
    EXPECT_EQ(game->CurrenciesGroup()->GetGold(), regen.baseData().sellCost);
    EXPECT_EQ(regen.GetName(), "Regen");
    EXPECT_NE(regen.GetDescription(), "");
    EXPECT_TRUE(regen.GetIcon());

    EXPECT_EQ(items.AddPowerUpItem(77, 1), nullptr);
    Heard<StockPowerUpItemChangedEvent> changes;
    PowerUpItemData* drawn = items.AddPowerUpItemRandomly(3);
    EXPECT_TRUE(drawn->baseData().visible);
    EXPECT_EQ(changes.events.at(0).id, drawn->Id());
    auto sorted = items.GetPowerUpItems(true);
    EXPECT_EQ(sorted.size(), 5u);
    EXPECT_EQ(sorted.back(), drawn);
}

TEST(Wheel, TheFreeSpinComesBackEverMoreSlowly) {
    Device device;
    GameRun game(device);
    WheelData& wheel = *game->WheelData();
    EXPECT_TRUE(wheel.FreeSpin());
    for (const char* wait : {"00:15:00", "00:30:00", "02:00:00", "02:00:00"}) {
        wheel.SpinFree();
        EXPECT_FALSE(wheel.FreeSpin());
        EXPECT_EQ(wheel.GetTimeFree(), wait);
    }
    game.run.clock->Advance(7200);
    game.Pass(1);
    EXPECT_TRUE(wheel.FreeSpin());
    for (int i = 0; i < WheelData::kAdsSpinsPerPeriod; ++i) {
        EXPECT_TRUE(wheel.CanAdsSpin());
        wheel.Spin(true);
    }
    EXPECT_FALSE(wheel.CanAdsSpin());
    wheel.NewDay();
    EXPECT_TRUE(wheel.CanAdsSpin());
    wheel.SpinFree();
    EXPECT_EQ(wheel.GetTimeFree(), "00:15:00");
    EXPECT_EQ(wheel.SpinCount(), 15);
    wheel.AddSpinCountGetReward(18);
    wheel.AddSpinCountGetReward(5);
    wheel.AddSpinCountGetReward(5);
    EXPECT_EQ(wheel.SpinCountGetBonus(), 23);
}

TEST(Wheel, FourSpinsWithoutAHeroBringOne) {
    Device device;
    GameRun game(device);
    engine::Random::Seed(7);
    int longest = 0, without = 0, forced = 0;
    for (int i = 0; i < 500; ++i) {
        auto [sector, reward] = game->WheelData()->Spin(false);
        bool isHero = reward.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER;
        EXPECT_EQ(game->WheelData()->WheelRewards()[size_t(sector)].rewardType, reward.Type());
        EXPECT_TRUE(isHero || without < 4);
        forced += isHero && without == 4;
        without = isHero ? 0 : without + 1;
        longest = std::max(longest, without);
    }
    EXPECT_EQ(longest, 4);
    EXPECT_GT(forced, 50);
}

TEST(Safes, FillWhileTheGameIsClosed) {
    Device device;
    {
        GameRun game(device);
        SafeData& safes = *game->SafeData();
        EXPECT_FALSE(safes.Unlock(0) || safes.IsRunning());
        EXPECT_EQ(safes.GetRateTimeSafe(0), 1);
        EXPECT_EQ(safes.GetTimeSafe(0), "");  // the team is too small
        safes.UnlockSafe(0);
        safes.UnlockSafe(1);
        EXPECT_EQ(safes.GetRateTimeSafe(0), 0);
        game.run.clock->Advance(5400);
        game.Pass(1);
        EXPECT_NEAR(safes.GetRateTimeSafe(0), 0.5, 0.001);
    }
    device.Wait(5400);
    GameRun game(device);
    SafeData& safes = *game->SafeData();
    Heard<SafeChangeValueEvent> changes;
    game.Pass(2);
    EXPECT_TRUE(safes.CanClaimSafe(0));
    EXPECT_FALSE(safes.CanClaimSafe(1) || safes.IsRunning());
    EXPECT_NEAR(safes.GetRateTimeSafe(1), 0.5, 0.001);
    EXPECT_EQ(safes.ClaimSafe(0), 5400);
    EXPECT_EQ(safes.GetGemSafe(0), 20);
    EXPECT_FALSE(safes.CanClaimSafe(0));
    EXPECT_TRUE(safes.IsRunning());
    ASSERT_EQ(changes.events.size(), 2u);
    EXPECT_TRUE(changes.events[0].id == 0 && changes.events[0].value);
    EXPECT_FALSE(changes.events[1].value);
}

TEST(Chests, TheFirstHoldsAHero) {
    Device device;
    GameRun game(device);
    NormalChestData& normal = *game->NormalChestData();
    RewardInfo first = normal.Open();
    EXPECT_EQ(first.Type(), IDs::REWARD_TYPE_UNLOCK_CHARACTER);
    EXPECT_EQ(first.Id(), IDs::UNIT_3_KNIGHT);
    normal.Open();
    EXPECT_EQ(normal.SpinCount(), 2);
    for (int hero : {2, 4, 7, 8, 6, 9, 10, 26}) EXPECT_EQ(normal.GetOrderedIdHero(), hero);
    EXPECT_GT(normal.GetOrderedIdHero(), 0);

    EXPECT_EQ(normal.GetBestHero(), IDs::UNIT_1_GUARD);
    game->MissionsGroup()->SetCountMissionWin(82);
    EXPECT_EQ(normal.GetBestHero(), 31);
    game->UnitsGroup()->UnlockUnit(false, 31);
    EXPECT_EQ(normal.GetBestHero(), 30);

    PremiumChestData& premium = *game->PremiumChestData();
    EXPECT_EQ(premium.PremiumChests()[size_t(premium.Open())].rewardType, IDs::REWARD_TYPE_UNLOCK_CHARACTER);
    premium.PremiumChests()[size_t(premium.Open())].ClaimReward();
    EXPECT_TRUE(game->WaitingForAutoBackup());
    EXPECT_EQ(premium.SpinCount(), 2);
}
