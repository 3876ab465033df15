/*
 * Checks that what the player has reached is kept, read back and changed by the rules of each
 * group of saved data. The tests of whole games build a Device, which holds what outlasts a game,
 * and start a GameRun on it, whose arrow leads to the GameData and its groups. Where a restart
 * matters, the first GameRun stands in its own braces or is a temporary, so that it has ended
 * before the next one starts on the same Device. Heard objects gather events and must exist before
 * the call that sends them.
 */
#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "menus/common/CurrencyView.h"
#include "model/GameEvents.h"
#include "model/GameRun.h"
#include "model/IDs.h"
#include "model/gifts/ChestData.h"
#include "model/gifts/ItemsGroup.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/backup/StorageGameData.h"

using Utilities::Common::DateTimes;
using Utilities::Pattern::Data::DataSaverContainer;

TEST(GameData, ANewGameBeginsWithTheDefaults) {
    Device device;
    GameRun game(device);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
    GameConfigGroup& config = *game->GameConfigGroup();
    EXPECT_TRUE(config.EnableSFX() && config.EnableMusic() && config.EnableVibration() &&
                config.EnableNotification() && config.EnableHint());
    EXPECT_FALSE(config.EnableAuto() || config.NoAds() || config.ShowedDailyRate());
    // The running game has already counted itself, so a first start reads 1 and not 0.
    EXPECT_EQ(config.CountOpenGame(), 1);
    EXPECT_EQ(config.PlayingBoss(), 1);
    EXPECT_EQ(config.UserName(), "Guess");
    EXPECT_EQ(config.FacebookId(), "none");
    // Five places, each -1 until AddPVPSlotChoosing(place, value) fills one; places count from 0.
    EXPECT_EQ(config.PVPSlotChoosing(), std::vector<int>(5, -1));
    EXPECT_EQ(config.LastTimeRestore(), DateTimes::kSmallest);
    EXPECT_EQ(config.TimeResetWatchGem(), 8 * 3600);
    EXPECT_EQ(game->CurrenciesGroup()->GetGold(), 0);
    EXPECT_TRUE(game->TutorialsGroup()->GetTutorialsCompleted().empty());
}

TEST(GameData, KeepsOneInstanceAcrossScenes) {
    Device device;
    GameRun game(device);
    GameData* first = GameData::Instance();
    engine::World::CreateScene("other");
    engine::Ref<engine::Object> second = engine::Object::Create("data");
    second->AddComponent<GameData>();
    game.run.Frames(1);
    // The reference turns false once its object is gone: the newcomer has removed itself within
    // one frame. It must not count another opening either, so CountOpenGame stays at 1.
    EXPECT_FALSE(second);
    EXPECT_EQ(GameData::Instance(), first);
    EXPECT_EQ(first->GameConfigGroup()->CountOpenGame(), 1);
}

TEST(GameData, TheSaveSurvivesTheEndOfTheGame) {
    Device device;
    {
        GameRun game(device);
        GameConfigGroup& config = *game->GameConfigGroup();
        config.SetEnableMusic(false);
        // Letters beyond ASCII and quotation marks show that the save keeps both the encoding and
        // the characters that its own syntax may need.
        config.SetFacebookName("Phở \"quán\"");
        config.AddPVPSlotChoosing(3, 7);
        config.LastTimeRestore(DateTimes::Make(2024, 2, 29, 18, 5));
        config.AddSentEvent("first");
        config.SetNoAds(true);
        game->VehicleData()->LevelUp();
        game->FoodGuyData()->LevelUp();
        game->CurrenciesGroup()->AddGold(1234);
        game->CurrenciesGroup()->AddMedal(5);
        game->TutorialsGroup()->Finish(TutorialsGroup::WHEEL);
        game->TutorialsGroup()->GetTutorial(TutorialsGroup::SHOP)->SaveStep(4);
        game->WheelData()->SpinFree();
    }
    GameRun game(device);
    const GameConfigGroup& config = *game->GameConfigGroup();
    EXPECT_FALSE(config.EnableMusic());
    EXPECT_EQ(config.UserName(), "Phở \"quán\"");
    EXPECT_EQ(config.PVPSlotChoosing(), (std::vector{-1, -1, -1, 7, -1}));
    EXPECT_EQ(config.LastTimeRestore(), DateTimes::Make(2024, 2, 29, 18, 5));
    EXPECT_EQ(config.SentEvents(), std::vector<std::string>{"first"});
    EXPECT_TRUE(config.NoAds());
    // Each GameRun on the device adds one opening: 1 in the braces, 2 here.
    EXPECT_EQ(config.CountOpenGame(), 2);
    // One LevelUp leads from level 1 with 8000 to level 2 with 9000.
    EXPECT_EQ(game->VehicleData()->GetHp(), 9000);
    // The speed is 5 * level + 5, so level 2 gives 15.
    EXPECT_EQ(game->FoodGuyData()->GetFoodSpeed(), 15);
    EXPECT_EQ(game->CurrenciesGroup()->GetGold(), 1234);
    EXPECT_EQ(game->CurrenciesGroup()->GetMedal(), 5);
    EXPECT_TRUE(game->TutorialsGroup()->IsFinished(TutorialsGroup::WHEEL));
    EXPECT_TRUE(game->TutorialsGroup()->GetTutorial(TutorialsGroup::SHOP)->IsStepFinished(4));
    EXPECT_FALSE(game->WheelData()->FreeSpin());
    EXPECT_EQ(game->WheelData()->SpinCount(), 1);
}

// The players' saves hold these keys: a value that moved to another one would be lost to them.
TEST(GameData, ReadsWhatEarlierVersionsSaved) {
    Device device;
    GameRun game(device);
    // Keys with their stored texts. Those under 0.0.7 belong to hero 7: .0 says that he is
    // unlocked, .1 is level 12, .2 rank 3, .6 the 44 kills and .12 the 5 fragments. Numbers, lists
    // and truth values are all kept as text, the last as "True" or "False".
    std::pair<const char*, const char*> values[] = {
        {"0.0.7.0", "True"}, {"0.0.7.1", "12"}, {"0.0.7.2", "3"},    {"0.0.7.6", "44"},    {"0.0.7.12", "5"},
        {"0.2", "[1,7]"},    {"0.3", "[2]"},    {"0.4.2.0", "True"}, {"0.7", "9"},         {"1.0", "6"},
        {"2.0", "4"},        {"3.0", "15"},     {"3.4", "14"},       {"3.5", "[1]"},       {"5.2", "False"},
        {"5.18", "8"},       {"5.20", "2"},     {"5.33", "0.5"},     {"5.42", "0.25"},     {"5.44", "True"},
        {"5.701", "31"},     {"5.702", "Ann"},  {"5.703", "77"},     {"6.0.14.1", "True"}, {"7.0.3.0", "21"},
        {"8.6", "3"},        {"9.0", "10"},     {"10.0", "11"},      {"11.5", "True"},     {"11.6", "True"}};
    for (auto [key, text] : values) DataSaverContainer::GetSaver("quarnfell")->Set(key, text);
    // The groups were loaded when the game began, before these texts were set, so they have to
    // read the saver again.
    game->Reload(true);

    CharacterData& hero = *game->UnitsGroup()->GetCharacterData(7);
    EXPECT_TRUE(hero.Unlocked() && game->UnitsGroup()->GetSkillData(2)->Unlocked());
    EXPECT_EQ((std::vector{hero.Level(), hero.Rank(), hero.KillsCount(), hero.Fragments()}),
              (std::vector{12, 3, 44, 5}));
    EXPECT_EQ(game->UnitsGroup()->CharactersEquipped(), (std::vector{1, 7}));
    EXPECT_EQ(game->UnitsGroup()->SkilsEquipped(), std::vector{2});
    EXPECT_EQ(game->UnitsGroup()->ClaimHeroId(), 9);
    EXPECT_EQ(game->VehicleData()->Level(), 6);
    EXPECT_EQ(game->FoodGuyData()->Level(), 4);
    EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 15);
    EXPECT_EQ(game->MissionsGroup()->CountMissionWin(), 14);
    EXPECT_EQ(game->MissionsGroup()->CurrentBossMissions(), std::vector{1});
    const GameConfigGroup& config = *game->GameConfigGroup();
    EXPECT_TRUE(!config.EnableMusic() && config.FreeVideoAds());
    // From the keys 5.18, 5.20 and 5.701, in this order.
    EXPECT_EQ((std::vector{config.CountGetMysteryGift(), config.PlayingBoss(), config.SaveCount()}),
              (std::vector{8, 2, 31}));
    // 0.5 and 0.25 have exact binary forms, so their sum can be compared without a tolerance.
    EXPECT_EQ(config.CFEnemyBonus() + config.CFEnemyBonus_74_to_82(), 0.75f);
    EXPECT_EQ(config.UserName() + config.FacebookId(), "Ann77");
    EXPECT_TRUE(game->TutorialsGroup()->IsFinished(TutorialsGroup::UPGRADE_VEHICLE));
    EXPECT_EQ(game->ItemsGroup()->GetPowerUpItem(3)->StockNumber(), 21);
    EXPECT_EQ(game->WheelData()->CountRollRewardHeroGetGem(), 3);
    // 10 from key 9.0 and 11 from key 10.0.
    EXPECT_EQ(game->NormalChestData()->SpinCount() + game->PremiumChestData()->SpinCount(), 21);
    EXPECT_TRUE(game->SafeData()->CanClaimSafe3() && game->SafeData()->Unlock1());
}

TEST(GameData, ImportsTheTextOfASave) {
    std::string text;
    {
        // A device of its own, so that the text is the only thing that passes from this game to
        // the next.
        Device other;
        GameRun game(other);
        game->CurrenciesGroup()->AddGold(77);
        game->VehicleData()->LevelUp();
        StorageGameData backup = game->BuildStorageData();
        EXPECT_EQ(backup.comparisonData.vehicleLevel, 2);
        // Without a backup to compare with, this one counts as newer; against an equal one it does
        // not, so equal data gives no reason to replace a backup.
        EXPECT_TRUE(backup.IsNewerThan(nullptr));
        EXPECT_FALSE(backup.IsNewerThan(&backup));
        text = backup.gameData;
    }
    Device device;
    {
        GameRun game(device);
        game->CurrenciesGroup()->AddGold(1);
        // Neither the empty text nor a path is the text of a save. Both calls must leave the
        // wallet with its 1 gold.
        game->ImportData("");
        game->ImportData("/etc/passwd");
        EXPECT_EQ(game->CurrenciesGroup()->GetGold(), 1);
        game->ImportData(text);
        // 77 and not 78: an import replaces the values instead of adding to them.
        EXPECT_EQ(game->CurrenciesGroup()->GetGold(), 77);
        EXPECT_EQ(game->VehicleData()->GetHp(), 9000);
    }
    // A fresh game on the same device shows that the import reached the stored save and not just
    // the groups in memory.
    EXPECT_EQ(GameRun(device)->CurrenciesGroup()->GetGold(), 77);
}

TEST(GameData, CountsTheSecondsToMidnight) {
    Device device;
    GameRun game(device);
    // Rounds the device's time up to the start of a day, from which the clock can be placed
    // exactly on midnight or just before it.
    auto midnight = std::chrono::ceil<std::chrono::days>(device.wall);
    game.run.clock->wall = midnight;
    // On midnight itself a whole day lies ahead, so the answer is 86400 and not 0.
    EXPECT_EQ(GameData::GetSecondTimeNewDay(), 86400);
    game.run.clock->wall = midnight - std::chrono::milliseconds(100);
    // The remaining 0.1 seconds are rounded up to 1.
    EXPECT_EQ(GameData::GetSecondTimeNewDay(), 1);
}

TEST(GameConfig, GivesNewAdvertsAfterEightHours) {
    Device device;
    {
        GameRun game(device);
        GameConfigGroup& config = *game->GameConfigGroup();
        // Five adverts of each kind are allowed; the check holds before each of them and fails
        // after the fifth.
        for (int i = 0; i < 5; ++i) {
            EXPECT_TRUE(config.CheckCanWhatchGetGem() && config.CheckCanWhatchGetGold());
            config.WatchGetGemDone();
            config.WatchGetGoldDone();
        }
        EXPECT_FALSE(config.CheckCanWhatchGetGem() || config.CheckCanWhatchGetGold());
        game->WheelData()->SpinFree();
        game.run.clock->wall += std::chrono::hours(30);  // the player sets the clock
        game.Pass(2);
        // Moving the clock on by 30 hours during the game brings no new adverts. Time has to pass
        // for the device itself, as the Wait below lets it.
        EXPECT_FALSE(config.CheckCanWhatchGetGem());
    }
    device.Wait(8 * 3600);
    GameRun game(device);
    // Begins to listen after the start of the game but before time passes in it, so the one reset
    // must be announced during Pass.
    Heard<ResetCountWatchGemEvent> resets;
    game.Pass(2);
    EXPECT_EQ(resets.events.size(), 1u);
    EXPECT_TRUE(game->GameConfigGroup()->CheckCanWhatchGetGem());
    EXPECT_TRUE(game->GameConfigGroup()->CheckCanWhatchGetGold());
    EXPECT_TRUE(game->WheelData()->FreeSpin());
    // The countdown has begun again at 28800 seconds; the tolerance of 1 covers what may have run
    // off since.
    EXPECT_NEAR(double(game->GameConfigGroup()->TimeResetWatchGem()), 8 * 3600, 1);
}

TEST(GameConfig, AsksForARatingOnceADay) {
    Device device;
    {
        GameRun game(device);
        game->GameConfigGroup()->AddCountShowRate();
        EXPECT_FALSE(game->GameConfigGroup()->CheckNewDayForSpin());
        game.run.clock->wall += std::chrono::days(1);
        EXPECT_TRUE(game->GameConfigGroup()->CheckNewDayForSpin());
        // Puts the clock back so that the game ends on the day on which the rating was asked for.
        game.run.clock->wall -= std::chrono::days(1);
    }
    // The temporary game ends with this statement, before the device waits a day. On the same day
    // the mark is still set.
    EXPECT_TRUE(GameRun(device)->GameConfigGroup()->ShowedDailyRate());
    device.Wait(86400);
    GameRun game(device);
    // A new day clears the mark, while the count of ratings shown stays.
    EXPECT_FALSE(game->GameConfigGroup()->ShowedDailyRate());
    EXPECT_EQ(game->GameConfigGroup()->CountShowRate(), 1);
}

TEST(GameConfig, SwitchesAndCountsWithinTheirLimits) {
    Device device;
    GameRun game(device);
    GameConfigGroup& config = *game->GameConfigGroup();
    std::vector<bool> heard;
    config.onEnableSFX.Add([&](bool on) { heard.push_back(on); });
    config.SetEnableSFX(false);
    config.SetEnableSFX(true);
    EXPECT_EQ(heard, (std::vector{false, true}));
    config.SetEnableAuto(false);
    // Switching off what is already off is no first activation. The mark comes with the first
    // switching on and stays after the next switching off.
    EXPECT_FALSE(config.FirstActiveAuto());
    config.SetEnableAuto(true);
    config.SetEnableAuto(false);
    EXPECT_TRUE(config.FirstActiveAuto());
    config.AddCountTimePlayGame(2147483642);
    config.AddCountTimePlayGame(10);
    // 2147483642 + 10 would pass the largest int by 5, so the count stops at that int instead of
    // turning negative.
    EXPECT_EQ(config.CountTimePlayGame(), 2147483647);
    config.SetFacebookName("");
    // An empty name is not taken over.
    EXPECT_EQ(config.UserName(), "Guess");
}

TEST(Currencies, PayAddAndTell) {
    Device device;
    GameRun game(device);
    CurrenciesGroup& wallet = *game->CurrenciesGroup();
    Heard<CurrencyChangedEvent> changes;
    wallet.Add(IDs::CURRENCY_CASH, 30);
    wallet.Add(IDs::CURRENCY_CASH, 0);
    wallet.Add(4, 30);
    EXPECT_FALSE(wallet.Pay(IDs::CURRENCY_CASH, 31));
    EXPECT_TRUE(wallet.Pay(IDs::CURRENCY_CASH, 0));
    EXPECT_TRUE(wallet.Pay(IDs::CURRENCY_CASH, 30));
    // No currency has the number 4: even a payment of 0 fails there, while 0 of a known currency
    // can be paid.
    EXPECT_FALSE(wallet.Pay(4, 0) || wallet.CanPay(4, 0));
    EXPECT_EQ(wallet.GetValue(4), 0);
    // Just the addition of 30 and the payment of 30 are told. Zero amounts, the unknown currency
    // and the refused payment send nothing.
    ASSERT_EQ(changes.events.size(), 2u);
    EXPECT_EQ(changes.events[0].id, IDs::CURRENCY_CASH);
    EXPECT_EQ(changes.events[0].additionalValue, 30);
    EXPECT_EQ(changes.events[1].additionalValue, -30);
    wallet.SetGold(2147483647);
    wallet.AddGold(1);
    EXPECT_EQ(wallet.GetGold(), 2147483647);
    // SetGold sent the third event. The gold added at the limit changed nothing and so stayed
    // silent.
    EXPECT_EQ(changes.events.size(), 3u);
}

TEST(Currencies, CountBetweenTheirDates) {
    TestRun run;
    CurrencyData ticket(9, 0, 10, true, {}, {});
    ticket.SetValue(5);
    EXPECT_EQ(ticket.GetValue(), 5);
    auto now = CurrencyData::GetNow();
    ticket.SetDate(now - std::chrono::hours(1), now + std::chrono::hours(1));
    ticket.AddValueMH(7, true);
    // 5 + 7 would be 12, but the value stops at 10.
    EXPECT_EQ(ticket.GetValue(), 10);
    ticket.SetDate(now, now + std::chrono::hours(1));
    // A period that starts at this very moment does not count as running yet, so the value reads
    // 0. The 10 are still held, and CanPay finds them.
    EXPECT_EQ(ticket.GetValue(), 0);
    EXPECT_TRUE(ticket.CanPay(10));
}

TEST(CurrencyView, FollowsItsCurrencyWhileItIsSeen) {
    Device device;
    GameRun game(device);
    engine::Object* object = engine::Template::Get("ui/Wallet")->Copy(nullptr, "gold");
    auto* view = object->GetComponent<CurrencyView>();
    CurrenciesGroup& wallet = *game->CurrenciesGroup();
    wallet.AddGold(5);
    // The view has no currency before Init, so the 5 gold do not show. Init then reads the present
    // value instead of waiting for a change.
    EXPECT_EQ(view->mTxtValue->text, "0");
    view->Init(IDs::CURRENCY_GOLD);
    EXPECT_EQ(view->mTxtValue->text, "5");
    wallet.AddGold(2);
    wallet.AddCash(9);
    // The cash that was added also sent an event, which a view of gold must pass over.
    EXPECT_EQ(view->mTxtValue->text, "7");
    object->SetActive(false);
    wallet.AddGold(1);
    EXPECT_EQ(view->mTxtValue->text, "7");
    object->SetActive(true);
    // The view heard nothing while it was inactive; becoming active makes it read the value anew.
    EXPECT_EQ(view->mTxtValue->text, "8");
}

TEST(Upgrades, FollowTheirLevel) {
    Device device;
    GameRun game(device);
    VehicleData& truck = *game->VehicleData();
    Heard<VehicleUpgradeEvent> truckUpgrades;
    Heard<FoodGuyUpgradeEvent> cookUpgrades;
    EXPECT_EQ(truck.GetHp(), 8000);
    EXPECT_EQ(truck.GetAtk(), 20);
    EXPECT_EQ(truck.GetStartFood(), 20);
    EXPECT_EQ(truck.GetCurrentCostUpgrade(), 2000);
    truck.SetLevel(17);
    // SetLevel alone leaves the start food as it was; RefreshData derives it from the new level.
    EXPECT_EQ(truck.GetStartFood(), 20);
    truck.RefreshData();
    EXPECT_EQ(truck.GetStartFood(), 100);
    truck.SetLevel(8999);
    EXPECT_TRUE(truck.LevelUp());
    // Level 9000 is the last one: no further step, no information about a next level and, below, a
    // cost of 0.
    EXPECT_FALSE(truck.LevelUp() || truck.GetNextLevelInfo());
    EXPECT_EQ(truck.GetCurrentCostUpgrade(), 0);
    // One event, from the successful LevelUp. Neither SetLevel nor the refused step sends any.
    EXPECT_EQ(truckUpgrades.events.size(), 1u);

    FoodGuyData& cook = *game->FoodGuyData();
    // Runs through levels 1 to 4 with the speeds 10, 15, 20 and 25. The last LevelUp reaches level
    // 5, which keeps the fourth skin and is the end.
    for (const char* skin : {"skin1", "skin2", "skin3", "skin4"}) {
        EXPECT_EQ(cook.GetSkillName(), skin);
        EXPECT_EQ(cook.GetFoodSpeed(), 5 * cook.Level() + 5);
        EXPECT_TRUE(cook.LevelUp());
    }
    EXPECT_EQ(cook.GetSkillName(), "skin4");
    EXPECT_FALSE(cook.LevelUp());
    EXPECT_EQ(cookUpgrades.events.size(), 4u);
}

TEST(Tutorials, FinishOnceForAll) {
    Device device;
    GameRun game(device);
    TutorialsGroup& tutorials = *game->TutorialsGroup();
    // A number without a tutorial counts as finished, though there is no object for it. Finishing
    // it sends no event, as the list below shows.
    EXPECT_TRUE(tutorials.IsFinished(8));
    EXPECT_EQ(tutorials.GetTutorial(8), nullptr);
    Heard<TutorialFinishedEvent> finished;
    tutorials.Finish(8);
    tutorials.FinishALLTutorialGetFirebase();
    std::vector<int> order;
    for (const auto& event : finished.events) order.push_back(event.tutorial);
    // The order in which the events arrive is part of the check: 7 comes before 5 and 6.
    EXPECT_EQ(order, (std::vector{0, 1, 2, 3, 4, 7, 5, 6, 9, 14, 16}));
    EXPECT_EQ(tutorials.GetTutorialsCompleted().size(), 11u);
    tutorials.Reset(TutorialsGroup::PERK);
    EXPECT_FALSE(tutorials.IsFinished(TutorialsGroup::PERK));
    EXPECT_EQ(tutorials.GetTutorial(0)->GetTrackingTutorialName(), "first mision intro");
}
