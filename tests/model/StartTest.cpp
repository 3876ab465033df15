/*
 * Follows the way from the first scene to the menu or the battle, and the answers of
 * GameInitializer when there is no cloud storage. The outcome of a start depends on the save on
 * the Device: a new player goes to battle, one who has moved on to mission 2 goes home.
 */
#include <gtest/gtest.h>

#include "menus/start/GameInitializer.h"
#include "model/GameEvents.h"
#include "model/GameRun.h"
#include "model/missions/MissionsGroup.h"
#include "model/sound/SoundManager.h"
#include "probe/Probe.h"
#include "services/cloud/CloudInfo.h"

using engine::World;
using Utilities::Common::EventDispatcher;

namespace {

// Enters the first scene and gives the one that it leads to, be it there or not.
std::string FirstSceneLeadsTo(GameRun& game) {
    World::LoadScene("Start");
    // Three seconds in all, enough for the loading to end and the next scene to be asked for.
    game.run.Frames(60, 0.05f);
    // A scene that cannot be loaded leaves an error with its name, which tells the destination
    // just as well.
    for (const char* scene : {"Home", "GamePlay"})
        if (std::ranges::count(game.run.errors, std::string("There is no scene ") + scene)) return scene;
    return World::ActiveScene()->name;
}

}  // namespace

TEST(Start, LeadsNewPlayersToBattleAndOthersHome) {
    Device device;
    {
        GameRun game(device);
        EXPECT_EQ(FirstSceneLeadsTo(game), "GamePlay");
        EXPECT_TRUE(GameInitializer::Instance());
        EXPECT_TRUE(SoundManager::Instance());
        GameInitializer::Instance()->SendLoadingTime();
        float seconds = GameInitializer::Instance()->LoadingTime();
        EXPECT_GT(seconds, 2);
        game.run.Frames(1);
        GameInitializer::Instance()->SendLoadingTime();
        // The first call fixes the loading time; later ones leave it alone.
        EXPECT_EQ(GameInitializer::Instance()->LoadingTime(), seconds);
        game->MissionsGroup()->SetCurrentMission(2);
    }
    GameRun game(device);
    EXPECT_EQ(FirstSceneLeadsTo(game), "Home");
}

TEST(Start, HomeSendsThePlayerToOneBattle) {
    Probe probe;
    int battles = 0;
    engine::Delegate<void(const BattleLoadEvent&)> count([&](const BattleLoadEvent&) { ++battles; });
    EventDispatcher::AddListener<BattleLoadEvent>(count);
    // The second press on btnPlay comes before the battle has loaded and must not send a second
    // event.
    probe.DoAll("scene Home\nwait 0.1\npress btnFight\nwait 0.5\npress btnPlay\npress btnPlay\nwait 3");
    EventDispatcher::RemoveListener<BattleLoadEvent>(count);
    EXPECT_EQ(World::ActiveScene()->name, "GamePlay");
    EXPECT_EQ(battles, 1);
}

TEST(Start, WithoutAStorageThereIsNoBackup) {
    Device device;
    GameRun game(device);
    auto* start = engine::Object::Create("start")->AddComponent<GameInitializer>();
    std::vector<bool> answers;
    auto answer = [&](bool done) { answers.push_back(done); };
    start->BackupGameData(answer);
    start->DownloadCloudGameData(answer);
    // Both requests answer at once with false, so no caller is left waiting.
    EXPECT_EQ(answers, (std::vector{false, false}));
    EXPECT_FALSE(start->CanBackup() || start->CanRestore());
    // The id becomes part of the path, so one that would lead out of the folder gives no file at
    // all.
    EXPECT_FALSE(GameInitializer::BuildStorageFilePath("../other", "Ann"));
    auto file = GameInitializer::BuildStorageFilePath("p1", "Ann");
    ASSERT_TRUE(file);
    EXPECT_EQ(file->GetStorageLocation("bucket"), "bucket/android_users/p1.json");
    EXPECT_EQ(file->metaData, "userId=p1\\userName=Ann");
}
