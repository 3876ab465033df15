#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/input/Input.h"
#include "engine/jobs/MainThread.h"
#include "engine/storage/Preferences.h"
#include "framework/common/JsonHelper.h"
#include "menus/start/SaveNotice.h"
#include "model/GameRun.h"
#include "model/gifts/ChestData.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "probe/Probe.h"

namespace {

using SavedPairs = std::vector<Utilities::Pattern::Data::KeyValue>;

void ExpectPlayable(GameData& game) {
    auto team = game.UnitsGroup()->GetEquippedUnits();
    EXPECT_FALSE(team.empty());
    EXPECT_EQ(game.UnitsGroup()->IsMaxEquippedUnits(), team.size() == 8);
    const CharacterData& guard = *game.UnitsGroup()->GetCharacterData(1);
    for (float value : {guard.GetHP(true), guard.GetAtkSpeed(true, true), float(guard.GetCostUpgrade()),
                        float(guard.GetCostUpRank()), game.VehicleData()->GetHp(),
                        float(game.FoodGuyData()->Level()), float(LogicAPI::GetRewardGoldByMission(1, 1))})
        EXPECT_GT(value, 0);
    EXPECT_GE(game.CurrenciesGroup()->GetGold(), 0);
    EXPECT_TRUE(game.MissionsGroup()->GetMissionById(game.MissionsGroup()->CurrentMissionId()));
    EXPECT_GT(game.NormalChestData()->GetBestHero(), 0);
    EXPECT_EQ(game.GameConfigGroup()->PVPSlotChoosing().size(), 5u);
    const SafeData& safes = *game.SafeData();
    EXPECT_TRUE(!safes.Unlock(0) || safes.CanClaimSafe(0) != safes.IsRunning());
    EXPECT_TRUE(game.WheelData()->FreeSpin() || game.WheelData()->IsRunning());
}

std::string NoticeOnScreen() {
    auto* notice = engine::World::FindComponent<SaveNotice>();
    return notice->board->ActiveSelf() ? notice->txtNotice->text : "";
}

}  // namespace

TEST(DamagedSave, AbsurdValuesAreBroughtIntoTheirRangeAtTheStartAndAtAnImport) {
    std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    for (std::string value : {"-5", "0", "1000000", "2147483647", "-2147483648", "True", "[]",
                              "[90,91,92,93,94,95,96,97]", deep.c_str()}) {
        SCOPED_TRACE(value.substr(0, 30));
        SavedPairs pairs;
        for (const char* key : {"0.0.1.1", "0.0.1.2", "0.2", "0.3", "1.0", "2.0", "3.0", "3.2", "3.4", "3.5",
                                "4.1.0", "5.20", "5.704", "8.2.0", "8.3", "11.0.0", "11.3", "11.6"})
            pairs.push_back({key, value});
        std::string save = Utilities::Common::JsonHelper::ListToJson(pairs);
        Device device;
        {
            TestRun before(device.folder.path);
            engine::Preferences::SetText("quarnfell", value == deep ? deep : save);
        }
        GameRun game(device);
        ExpectPlayable(*GameData::Instance());
        game->ImportData(Utilities::Common::JsonHelper::ListToJson(SavedPairs{{"quarnfell", save}}));
        ExpectPlayable(*GameData::Instance());
        if (value == "-5") {
            EXPECT_EQ(std::ranges::count(game.run.log, "The saved value 0.0.1.2 was -5 and is now 1"), 2);
        }
    }
}

TEST(DamagedSave, ASafeFillsWhileTheComputerIsOff) {
    struct Case {
        int hoursOff, upHours;
        float filled;
    };
    // The last two have had their clocks set back, and count the hours since their start.
    for (auto [hoursOff, upHours, filled] : {Case{6, 0, 0.75f}, {4, 2, 0.5f}, {-3, 0, 0}, {-3, 4, 0.5f}}) {
        Device device;
        GameRun { device } -> SafeData()->UnlockSafe3();
        device.wall += std::chrono::hours(hoursOff);
        device.boot = upHours * 3'600'000ll + 60'000, ++device.bootId;
        GameRun game(device);
        game.Pass(2);
        EXPECT_NEAR(game->SafeData()->GetRateTimeSafe3(), filled, 0.003f);
    }
}

TEST(DamagedSave, ThePlayerIsToldAndARefusedSaveIsTriedAgain) {
    Device device;
    GameRun { device } -> CurrenciesGroup()->AddGold(70);
    std::filesystem::resize_file(device.folder.path / "preferences.sqlite", 1000);
    GameRun game(device);
    SaveNotice::Create();
    game.Pass(1);
    EXPECT_EQ(game->CurrenciesGroup()->GetGold(), 70);
    EXPECT_EQ(NoticeOnScreen(), "Your save was damaged, so we brought back its last good copy.");
    game.Pass(12);
    EXPECT_EQ(NoticeOnScreen(), "");

    rlimit room{};
    getrlimit(RLIMIT_FSIZE, &room);
    rlimit fullDisk{0, room.rlim_max};
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &fullDisk);
    game->CurrenciesGroup()->AddGold(1);
    game->SaveGame();
    game.Pass(20);
    setrlimit(RLIMIT_FSIZE, &room);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(NoticeOnScreen(), "Your progress can't be saved right now: is the disk full?");
    game.Pass(6);
    EXPECT_EQ(NoticeOnScreen(), "");

    std::filesystem::remove_all(device.folder.path);
    std::ofstream(device.folder.path) << "in the folder's place";
    game->CurrenciesGroup()->AddGold(1);
    game->Save(true);
    game.Pass(1);
    EXPECT_EQ(NoticeOnScreen(), "Your progress can't be saved right now: its folder can't be written to.");
    std::filesystem::remove(device.folder.path);
}

TEST(DamagedSave, ThePlayerIsToldThatAnUnreadableTextIsLost) {
    Device device;
    {
        TestRun before(device.folder.path);
        engine::Preferences::SetText("quarnfell", "[{");
    }
    GameRun game(device);
    SaveNotice::Create();
    game.Pass(1);
    EXPECT_EQ(NoticeOnScreen(), "Your save was damaged beyond repair, so a new game begins.");
}

TEST(DamagedSave, OnlyATableThatMayBeEmptyCanBeWithoutCostToTheSave) {
    struct Case {
        const char *table, *text;
        bool isSaved;
    };
    for (Case c : {Case{"BossMissions", "[]", true},
                   {"VehicleSkills", "[]", true},
                   {"BossMissions", "", false},
                   {"Missions", "[]", false},
                   {"PowerUpItems", "[]", false},
                   {"Units", "[]", false}}) {
        SCOPED_TRACE(std::string(c.table) + c.text);
        Tables tables{{c.table, c.text}};
        Device device;
        GameRun { device } -> MissionsGroup()->SetCurrentMission(41);
        {
            GameRun game(device, tables.path);
            SaveNotice::Create();
            game->CurrenciesGroup()->SetGold(777);
            game.Pass(20);
            EXPECT_EQ(NoticeOnScreen(),
                      c.isSaved ? "" : "The game's files are damaged, so your progress can't be saved.");
            const std::string line = std::string("Nothing is saved, for want of the table Data/") + c.table;
            EXPECT_EQ(std::ranges::count(game.run.errors, line), !c.isSaved);
        }
        GameRun game(device);
        EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 41);
        EXPECT_EQ(game->CurrenciesGroup()->GetGold() == 777, c.isSaved);
    }
}

TEST(Start, AWindowSaysThatTheGameIsRunningAlready) {
    Device device;
    std::filesystem::create_directory(device.folder.path / "preferences.sqlite");
    Probe probe(device.folder.path);
    const std::string refusal = SaveNotice::Refusal("there");
    EXPECT_EQ(refusal, "No progress can be kept in there.");
    SaveNotice::ShowRefusal(refusal);
    ASSERT_TRUE(probe.DoAll("wait 0.5\nkey Escape\nwait 0.2"));
    EXPECT_EQ(probe.Read("SystemMessage/content", "Text.text"), refusal);
    ASSERT_TRUE(probe.DoAll("press SystemMessage/btnYes\nwait 0.5"));
    EXPECT_TRUE(engine::Input::HasPlayerLeft());
}

// The main loop itself, which ends with the frame after the button.
TEST(Start, TheGamesOwnQuitButtonSaves) {
    Device device;
    auto game = std::make_unique<engine::Engine>(engine::EngineSettings{.data = device.folder.path});
    engine::Object::Create("data")->AddComponent<GameData>();
    for (int i = 0; i < 4; ++i) game->Frame();  // in which the new game is saved
    GameData::Instance()->GameConfigGroup()->SetEnableMusic(false);
    engine::MainThread::Post([] { engine::Input::FeedQuit(); });
    engine::Engine::Run(std::move(game));
    EXPECT_FALSE(GameRun(device)->GameConfigGroup()->EnableMusic());
}
