#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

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
        _exit(Preferences::CanSave() || Preferences::Flush());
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
    EXPECT_TRUE(Preferences::CanSave());
    EXPECT_EQ(Preferences::GetInt("a"), 1);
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
