#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/skeleton/SkeletonData.h"

using namespace engine;

// A slip in a figure's tables shows only as a line in the log and an odd pose, so all figures are read here.
TEST(CharactersTest, EveryFigureReadsWithoutComplaint) {
    TestRun run;
    run.log.clear();
    for (const auto& file : std::filesystem::directory_iterator("assets/characters")) {
        std::string name = file.path().stem().string();
        if (file.path().extension() != ".json" || name.ends_with(".rig")) continue;
        SkeletonRef figure = SkeletonData::Load("characters/" + name);
        ASSERT_TRUE(figure) << name;
        EXPECT_EQ(run.log, std::vector<std::string>()) << name;
    }
}
