#include <gtest/gtest.h>

#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/base/Resources.h"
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

TEST(Preferences, AFileThatOnlyCantBeOpenedNowIsLeftAlone) {
    TestFolder folder;
    // A folder in its place can't be opened, no more than a file that another program has locked.
    std::filesystem::create_directory(folder.path / "preferences.sqlite");
    TestRun run(folder.path);
    Preferences::SetInt("a", 1);
    EXPECT_FALSE(Preferences::Flush());
    EXPECT_EQ(Preferences::GetInt("a"), 1);
    EXPECT_TRUE(std::filesystem::is_directory(folder.path / "preferences.sqlite"));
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
