#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/data/Resources.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "framework/data/BigNumberData.h"
#include "framework/data/DataManager.h"
#include "framework/data/savers/BinarySaver.h"
#include "framework/data/savers/DataSaverContainer.h"

using namespace Utilities::Pattern::Data;
using engine::Preferences;
using Utilities::Common::DateTimes;

namespace {

struct Item {
    int id = 0;
    std::string name;
    FIELDS(Item, id, name)
    bool operator==(const Item&) const = default;
};

struct Bag : DataGroup {
    using DataGroup::DataGroup;
    IntegerData* const count = AddData<IntegerData>(0, 7);
    StringData* const word = AddData<StringData>(1, "none");
};

struct Things : DataGroup {
    using DataGroup::DataGroup;
    IntegerData* const number = AddData<IntegerData>(0, 5);
    FloatData* const share = AddData<FloatData>(1, 0.5f);
    BoolData* const flag = AddData<BoolData>(2);
    LongData* const big = AddData<LongData>(3);
    StringData* const text = AddData<StringData>(4, "none");
    DateTimeData* const date = AddData<DateTimeData>(5);
    ListData<int>* const list = AddData<ListData<int>>(6, std::vector<int>{1, 2});
    ObjectData<Item>* const item = AddData<ObjectData<Item>>(7, Item{3, "axe"});
    BigNumberData* const gold = AddData<BigNumberData>(8);
    Bag* const bag = AddData<Bag>(9);
};

class Manager : public DataManager {
public:
    FIELDS(Manager)
    Things* things = nullptr;
    Bag* other = nullptr;

    void OnCreate() override {
        auto* saver = DataSaverContainer::CreateSaver("quarnfell");
        things = AddMainDataGroup(std::make_unique<Things>(4), saver);
        other = AddMainDataGroup(std::make_unique<Bag>(5), DataSaverContainer::CreateSaver("other"));
        Init();
    }
};
REGISTER_COMPONENT(Manager)

// One start of the game with what the last one left on disk.
struct Start {
    explicit Start(const std::filesystem::path& folder = {}) : run(folder) {}

    TestRun run;
    Manager* manager = engine::Object::Create("data")->AddComponent<Manager>();
    Things& things = *manager->things;
    DataSaver& saver = *DataSaverContainer::GetSaver("quarnfell");
};

}  // namespace

TEST(Save, StoresWhatChangedInItsOwnForm) {
    TestFolder folder;
    {
        Start game(folder.path);
        game.manager->Save(true);
        EXPECT_EQ(Preferences::GetText("quarnfell"), "");
        EXPECT_EQ(Preferences::GetText("6597123654782136"), "quarnfell:other");

        Things& things = game.things;
        EXPECT_EQ(things.number->Value(), 5);
        EXPECT_EQ(things.list->Values(), (std::vector<int>{1, 2}));
        things.big->SetValue(-12345678901);
        things.number->SetValue(6);
        things.number->SetValue(5);
        things.share->SetValue(1.5f);
        things.flag->SetValue(true);
        things.text->SetValue("a \"b\"\nphở");
        things.date->SetValue(DateTimes::Make(2023, 6, 15, 21, 30, 5));
        things.list->Add(3);
        things.item->SetValue({4, "hoe"});
        things.gold->SetValue(1.5e13f);
        things.bag->count->SetValue(0);
        game.manager->Save(true);
    }
    const char* stored =
        R"([{"k":"4.0","v":"5"},{"k":"4.1","v":"1.5"},{"k":"4.2","v":"True"},{"k":"4.3","v":"-12345678901"},)"
        R"({"k":"4.4","v":"a \"b\"\nphở"},{"k":"4.5","v":"6/15/2023 9:30:05 PM"},{"k":"4.6","v":"[1,2,3]"},)"
        R"({"k":"4.7","v":"{\"id\":4,\"name\":\"hoe\"}"},{"k":"4.8.0","v":"1.5E+11"},{"k":"4.8.1","v":"2"},)"
        R"({"k":"4.9.0","v":"0"}])";
    Start game(folder.path);
    EXPECT_EQ(Preferences::GetText("quarnfell"), stored);
    EXPECT_EQ(game.things.big->Value(), -12345678901);
    EXPECT_EQ(game.things.share->Value(), 1.5f);
    EXPECT_TRUE(game.things.flag->Value());
    EXPECT_EQ(game.things.text->Value(), "a \"b\"\nphở");
    EXPECT_EQ(game.things.date->Value(), DateTimes::Make(2023, 6, 15, 21, 30, 5));
    EXPECT_EQ(game.things.list->Values(), (std::vector<int>{1, 2, 3}));
    EXPECT_EQ(game.things.item->Value(), (Item{4, "hoe"}));
    EXPECT_FLOAT_EQ(game.things.gold->Value().readableValue, 1.5e11f);
    EXPECT_EQ(game.things.gold->Value().pow, 2);
    EXPECT_EQ(game.things.bag->count->Value(), 0);
    EXPECT_TRUE(game.run.errors.empty());
    EXPECT_FALSE(game.things.Stage());
}

TEST(Save, WhatDoesNotReadGivesTheDefault) {
    Start game;
    for (const char* key : {"4.0", "4.1", "4.2", "4.3", "4.5", "4.6", "4.7"}) game.saver.Set(key, "5.x");
    game.saver.Set("4.4", "");
    game.manager->Reload(true);
    EXPECT_EQ(game.things.number->Value(), 5);
    EXPECT_EQ(game.things.list->Values(), (std::vector<int>{1, 2}));
    EXPECT_EQ(game.things.item->Value().name, "axe");
    EXPECT_EQ(game.things.text->Value(), "");
    EXPECT_EQ(game.run.errors[0], "can not parse key 4.0 with value 5.x to int");
    EXPECT_EQ(std::ranges::count_if(game.run.errors, [](auto& e) { return e.starts_with("can not"); }), 7);
    // A text that was never stored is its default again, also after a reload.
    EXPECT_EQ(game.things.bag->word->Value(), "none");

    game.things.list->Add(3);
    game.things.list->Reset();
    EXPECT_EQ(game.things.list->Values(), (std::vector<int>{1, 2}));
}

TEST(Save, RemovedPairsMoveNobodyElse) {
    Start game;
    for (int value : {1, 2}) {
        game.things.number->SetValue(value);
        game.things.share->SetValue(float(value));
        game.things.text->SetValue(std::to_string(value));
        game.things.Stage();
    }
    EXPECT_EQ(game.things.text->Index(), 2);
    game.things.number->Reset();
    EXPECT_EQ(game.things.GetCleanableIndexes(), std::vector<int>{0});
    game.things.CleanData();
    game.things.text->SetValue("new");
    game.things.Stage();
    EXPECT_EQ(game.saver.GetCurrentData(),
              R"([{"k":"4.0","v":"5"},{"k":"4.1","v":"2"},{"k":"4.4","v":"new"}])");
    DataSaverContainer::DeleteAll();
    EXPECT_EQ(Preferences::GetText("quarnfell"), "[]");
    game.things.share->SetValue(3);
    game.things.Save();
    EXPECT_EQ(Preferences::GetText("quarnfell"), R"([{"k":"4.1","v":"3"}])");
}

TEST(Save, FailedStagingKeepsTheChange) {
    Start game;
    IntegerData lost(1);
    lost.Load("", "nowhere");
    lost.SetValue(4);
    EXPECT_FALSE(lost.Stage());
    lost.Load("", "quarnfell");
    lost.SetValue(4);
    EXPECT_TRUE(lost.Stage());
}

TEST(Save, GroupsKeepTheirChildrenApart) {
    Start game;
    Things& things = game.things;
    auto* refused = things.AddData<IntegerData>(0);
    EXPECT_NE(refused, things.GetData<IntegerData>(0));
    EXPECT_EQ(game.run.errors, std::vector<std::string>{"ID 0 is aldready exited!"});
    EXPECT_FALSE(things.GetData<StringData>(0));
    EXPECT_EQ(things.ChildCount(), 10);
    things.RemoveData(2);
    EXPECT_TRUE(things.Stage());
    EXPECT_EQ(things.GetDescendant().size(), 11u);

    for (FunData* child : things.bag->Children()) child->Reset();
    things.bag->count->SetValue(1);
    things.bag->word->SetValue("x");
    int completed = 0;
    things.bag->SaveAsync([&] { ++completed; });
    things.bag->SaveAsync([&] { completed += 100; });
    EXPECT_EQ(game.saver.GetCurrentData(), R"([{"k":"4.9.0","v":"1"}])");
    game.run.Frames(1);
    EXPECT_EQ(completed, 0);
    game.run.Frames(1);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Preferences::GetText("quarnfell"), R"([{"k":"4.9.0","v":"1"},{"k":"4.9.1","v":"x"}])");
}

TEST(Save, HappensOneFrameLaterAndAtOnceOnPauseAndQuit) {
    Start game;
    game.run.Frames(1);
    auto stored = [] { return Preferences::GetText("quarnfell"); };
    game.things.number->SetValue(1);
    game.manager->Save();
    game.manager->Save();
    game.run.Frames(1);
    EXPECT_EQ(stored(), "");
    game.run.Frames(1);
    EXPECT_EQ(stored(), R"([{"k":"4.0","v":"1"}])");
    game.things.number->SetValue(2);
    engine::World::SendPause(true);
    EXPECT_EQ(stored(), R"([{"k":"4.0","v":"2"}])");
    game.things.number->SetValue(3);
    engine::World::SendQuit();
    EXPECT_EQ(stored(), R"([{"k":"4.0","v":"3"}])");
}

TEST(Save, ImportsBackupsOfThisGameOnly) {
    TestFolder folder;
    Start game;
    game.things.number->SetValue(1);
    game.manager->Save(true);
    EXPECT_TRUE(DataSaverContainer::BackupData(folder.path / "backup"));
    game.things.number->SetValue(2);
    game.things.share->SetValue(2);
    game.manager->Save(true);

    game.manager->Import(*engine::Resources::ReadFile(folder.path / "backup"));
    EXPECT_EQ(game.things.number->Value(), 1);
    EXPECT_EQ(game.things.share->Value(), 0.5f);
    game.things.flag->SetValue(true);
    game.manager->Save(true);
    EXPECT_EQ(Preferences::GetText("quarnfell"), R"([{"k":"4.0","v":"1"},{"k":"4.2","v":"True"}])");

    Preferences::SetText("currentLanguage", "english");
    for (const char* text :
         {"", "nonsense", R"([{"k":"currentLanguage","v":"[]"}])", R"([{"k":"quarnfell","v":"?"}])"})
        EXPECT_FALSE(DataSaverContainer::ImportData(text));
    EXPECT_EQ(Preferences::GetText("currentLanguage"), "english");
    EXPECT_FALSE(DataSaverContainer::RestoreData(folder.path / "missing"));
    EXPECT_EQ(game.things.number->Value(), 1);
}

TEST(Save, UnreadableTextIsSetAside) {
    TestFolder folder;
    for (int start = 0; start < 2; ++start) {
        engine::Engine run({.data = folder.path});
        Preferences::SetText("quarnfell", "[{\"k\":\"4.0\",\"v");
    }
    for (int start = 0; start < 2; ++start) {
        Start game(folder.path);
        EXPECT_EQ(game.run.errors.size(), start ? 0u : 2u);
        EXPECT_EQ(game.things.number->Value(), start ? 8 : 5);
        game.things.number->SetValue(8);
        game.manager->Save(true);
        EXPECT_EQ(Preferences::GetText("quarnfell.unreadable-1"), "[{\"k\":\"4.0\",\"v");
        EXPECT_FALSE(Preferences::Has("quarnfell.unreadable-2"));
    }
}

TEST(Save, GoesToFilesWhenItIsToldTo) {
    TestFolder folder;
    auto play = [&](int expected, int next) {
        Start game(folder.path);
        EXPECT_EQ(game.things.number->Value(), expected);
        game.things.number->SetValue(next);
        game.manager->SaveActive();
        game.run.Frames(1);
    };
    play(5, 1);
    DataSaverContainer::USE_BINARY = true;
    play(1, 2);  // there is no file yet
    DataSaverContainer::USE_PREFERENCES = false;
    play(2, 3);
    play(3, 4);
    DataSaverContainer::USE_BINARY = false;
    DataSaverContainer::USE_PREFERENCES = true;
    play(2, 2);

    TestRun run(folder.path);
    EXPECT_EQ(BinarySaver::LoadBinary("quarnfell"), R"([{"k":"4.0","v":"4"}])");
    BinarySaver::DeleteFile("quarnfell");
    EXPECT_EQ(BinarySaver::LoadBinary("quarnfell"), "");
    EXPECT_TRUE(run.errors.empty());
    for (const char* name : {"../x", "a/b", "a\\b", "c:x"})
        EXPECT_FALSE(BinarySaver::SaveBinary("text", name));
    EXPECT_EQ(run.errors.size(), 4u);
}

TEST(Save, SaversRefuseASecondOfTheirName) {
    Start game;
    EXPECT_EQ(DataSaverContainer::CreateSaver("quarnfell"), nullptr);
    EXPECT_EQ(game.run.errors, std::vector<std::string>{"Saver quarnfell Existed"});
    for (const char* key : {"3.10", "10", "3.1.5", "3.9", "3.1"}) game.saver.Set(key, "");
    EXPECT_EQ(
        game.saver.GetCurrentData(),
        R"([{"k":"3.1","v":""},{"k":"3.1.5","v":""},{"k":"3.9","v":""},{"k":"3.10","v":""},{"k":"10","v":""}])");
}

namespace {

// Saves one state after the other until it is killed. Each state is a number that several values repeat, in
// two savers. What is safely on disk goes to the pipe.
[[noreturn]] void SaveUntilKilled(const std::filesystem::path& folder, int pipe) {
    Start game(folder);
    for (int state = game.things.number->Value() + 1;; ++state) {
        game.things.number->SetValue(state);
        game.things.list->SetValues(std::vector<int>(size_t(state % 500), state));
        game.things.bag->word->SetValue(std::to_string(state));
        game.manager->other->count->SetValue(state);
        if (game.manager->ActiveSaveData() && write(pipe, &state, sizeof state) != sizeof state) _exit(1);
    }
}

}  // namespace

TEST(Save, SurvivesBeingKilledAtAnyMoment) {
    // In memory if possible: many saves in a short time, and nothing that a killed program could notice
    // differs.
    TestFolder folder(access("/dev/shm", W_OK) == 0 ? "/dev/shm" : std::filesystem::temp_directory_path());
    std::mt19937 generator(7);
    int saved = 5;  // the default: nothing is saved yet
    for (int round = 0; round < 300; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        pid_t child = fork();
        if (child == 0) SaveUntilKilled(folder.path, ends[1]);
        close(ends[1]);
        // Mostly in the midst of saving, now and then while it starts.
        if (round % 8) {
            ASSERT_EQ(read(ends[0], &saved, sizeof saved), int(sizeof saved));
        }
        usleep(std::uniform_int_distribution(0, 2000)(generator));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        for (int state; read(ends[0], &state, sizeof state) == sizeof state;) saved = state;
        close(ends[0]);

        Start game(folder.path);
        ASSERT_TRUE(game.run.errors.empty()) << game.run.errors[0];
        int found = game.things.number->Value();
        ASSERT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
        saved = found;
        if (found == 5) continue;
        EXPECT_EQ(game.things.list->Values(), std::vector<int>(size_t(found % 500), found));
        EXPECT_EQ(game.things.bag->word->Value(), std::to_string(found));
        EXPECT_EQ(game.manager->other->count->Value(), found);
    }
    RecordProperty("saves", saved);
}
