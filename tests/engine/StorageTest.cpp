#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <functional>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"

using namespace engine;

TEST(Preferences, KeepWhatWasFlushedAndWhatWasClosed) {
    TestFolder folder;
    {
        TestRun run(folder.path);
        Preferences::SetText("name", "Chả cá 'n\" chips");
        Preferences::SetFloat("speed", 0.1f);
        Preferences::SetInt("count", -3);
        EXPECT_TRUE(Preferences::Flush());
        Preferences::Delete("count");
    }
    TestRun run(folder.path);
    EXPECT_EQ(Preferences::GetText("name"), "Chả cá 'n\" chips");
    EXPECT_EQ(Preferences::GetFloat("speed"), 0.1f);
    EXPECT_EQ(Preferences::GetInt("count", 5), 5);
    EXPECT_FALSE(Preferences::Has("count"));
}

TEST(Preferences, AnUnreadableFileIsSetAside) {
    TestFolder folder;
    std::ofstream(folder.path / "preferences.sqlite") << std::string(5000, 'x');
    TestRun run(folder.path);
    Preferences::SetInt("a", 1);
    EXPECT_TRUE(Preferences::Flush());
    int files = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
        files += file.path().string().find("unreadable") != std::string::npos;
    EXPECT_EQ(files, 1);
}

TEST(Preferences, WhatCantBeOpenedIsLeftAlone) {
    TestFolder folder;
    std::filesystem::create_directory(folder.path / "preferences.sqlite");
    TestRun run(folder.path);
    Preferences::SetInt("a", 1);
    EXPECT_FALSE(Preferences::Flush());
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    EXPECT_TRUE(std::filesystem::is_directory(folder.path / "preferences.sqlite"));
}

TEST(Preferences, AreWrittenAnewWhenTheirFileIsGone) {
    const std::pair<const char*, std::function<void(const std::filesystem::path&)>> mishaps[]{
        {"folder removed", [](auto& folder) { std::filesystem::remove_all(folder); }},
        {"file removed", [](auto& folder) { std::filesystem::remove(folder / "preferences.sqlite"); }},
        {"another in its place", [](auto& folder) {
             std::filesystem::rename(folder / "preferences.sqlite", folder / "old");
             std::filesystem::copy(folder / "old", folder / "preferences.sqlite");
         }}};
    for (const auto& [name, happen] : mishaps) {
        SCOPED_TRACE(name);
        TestFolder folder;
        {
            TestRun run(folder.path);
            Preferences::SetInt("before", 1);
            EXPECT_TRUE(Preferences::Flush());
            happen(folder.path);
            Preferences::SetInt("after", 2);
            EXPECT_TRUE(Preferences::Flush());
        }
        TestRun again(folder.path);
        EXPECT_EQ(Preferences::WhatWasFound(), Preferences::Found::Whole);
        EXPECT_EQ(Preferences::GetInt("before"), 1);
        EXPECT_EQ(Preferences::GetInt("after"), 2);
    }
}

TEST(Preferences, ASecondRunLeavesTheFileToTheFirst) {
    TestFolder folder;
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    pid_t second = fork();
    if (second == 0) {
        char start;
        if (read(ends[0], &start, 1) != 1) _exit(2);
        TestRun run(folder.path);
        Preferences::SetInt("a", 2);
        bool isSaved = !Preferences::IsStopped() || Preferences::Flush();
        Preferences::Close();
        _exit(isSaved || std::filesystem::exists(folder.path / "preferences.other.sqlite"));
    }
    {
        TestRun first(folder.path);
        Preferences::SetInt("a", 1);
        ASSERT_EQ(write(ends[1], "s", 1), 1);
        int result = -1;
        waitpid(second, &result, 0);
        EXPECT_EQ(result, 0);
        EXPECT_TRUE(Preferences::Flush());
    }
    TestRun again(folder.path);
    EXPECT_FALSE(Preferences::IsStopped());
    EXPECT_EQ(Preferences::GetInt("a"), 1);
}

TEST(Preferences, WhereTheFolderHasGoneNoRunThrowsOutTheSaveOfAnother) {
    for (bool isClosedFirst : {false, true}) {
        SCOPED_TRACE(isClosedFirst);
        TestFolder folder;
        int toSecond[2], toFirst[2];
        ASSERT_EQ(pipe(toSecond) + pipe(toFirst), 0);
        auto tell = [](int* ends) { return write(ends[1], "s", 1) == 1; };
        auto wait = [](int* ends) {
            char signal;
            return read(ends[0], &signal, 1) == 1;
        };
        pid_t second = fork();
        if (second == 0) {
            if (!wait(toSecond)) _exit(2);
            TestRun run(folder.path);
            Preferences::SetInt("a", 2);
            bool isFirstSaved = Preferences::Flush();
            tell(toFirst);
            wait(toSecond);
            Preferences::SetInt("a", 3);
            _exit(!isFirstSaved || !Preferences::Flush() ||
                  std::distance(std::filesystem::directory_iterator(folder.path), {}) != 2 + isClosedFirst);
        }
        TestRun first(folder.path);
        Preferences::SetInt("a", 1);
        EXPECT_TRUE(Preferences::Flush());
        std::filesystem::remove_all(folder.path);
        ASSERT_TRUE(tell(toSecond) && wait(toFirst));
        Preferences::SetInt("b", 1);
        EXPECT_FALSE(Preferences::Flush());
        EXPECT_EQ(Preferences::WhyNotSaved(), Preferences::Obstacle::OtherRun);
        if (isClosedFirst) Preferences::Close();
        tell(toSecond);
        int result = -1;
        waitpid(second, &result, 0);
        EXPECT_EQ(result, 0);

        // Which the player does who wants this one's progress.
        if (isClosedFirst)
            std::filesystem::rename(folder.path / "preferences.other.sqlite",
                                    folder.path / "preferences.sqlite");
        Preferences::Close();
        Preferences::Open(folder.path);
        EXPECT_EQ(Preferences::WhatWasFound(), Preferences::Found::Whole);
        EXPECT_EQ(Preferences::GetInt("a") + Preferences::GetInt("b"), 2);
    }
}

TEST(Files, AFailedWriteKeepsTheOldText) {
    TestFolder folder;
    TestRun run;
    EXPECT_TRUE(Files::Write(folder.path / "a.txt", "old"));
    std::filesystem::create_directory(folder.path / "a.txt.new");
    EXPECT_FALSE(Files::Write(folder.path / "a.txt", "new"));
    EXPECT_EQ(Resources::ReadFile(folder.path / "a.txt"), "old");
    EXPECT_EQ(run.errors.size(), 1u);
}

// Whatever happens to the file, the next start has the values that were saved, or says that it has not.
TEST(Preferences, NoDamageGoesUnnoticed) {
    TestFolder good;
    const std::string save(3000, 's');
    {
        TestRun run(good.path);
        Preferences::SetText("save", save);
    }
    const std::string file = *Resources::ReadFile(good.path / "preferences.sqlite");
    std::vector<std::string> damaged{"", file.substr(0, 100), file.substr(0, file.size() / 2)};
    const size_t stride = std::getenv("LONG_RUN") ? 29 : 997;
    for (size_t place = 18; place < file.size(); place += place < 64 ? 7 : stride)
        damaged.emplace_back(file)[place] ^= 4;

    for (const std::string& bytes : damaged) {
        bool hasCopy = (&bytes - damaged.data()) % 3 != 2;
        TestFolder folder;
        std::ofstream(folder.path / "preferences.sqlite", std::ios::binary) << bytes;
        std::ofstream(folder.path / "preferences.copy")
            << (hasCopy ? *Resources::ReadFile(good.path / "preferences.copy") : "1\n4 1:save");
        {
            TestRun run(folder.path);
            auto found = Preferences::WhatWasFound();
            EXPECT_TRUE(found == Preferences::Found::Whole ||
                        found == (hasCopy ? Preferences::Found::Restored : Preferences::Found::Lost));
            EXPECT_EQ(Preferences::GetText("save"), found == Preferences::Found::Lost ? "" : save);
            bool isKept = false;
            for (const auto& entry : std::filesystem::directory_iterator(folder.path))
                isKept |= entry.path().filename().string().starts_with("preferences.sqlite.unreadable");
            EXPECT_EQ(isKept, found != Preferences::Found::Whole);
            Preferences::SetInt("next", 1);
        }
        TestRun again(folder.path);
        EXPECT_EQ(Preferences::GetInt("next"), 1);
    }
}
