#include <gtest/gtest.h>

#include <cstdlib>

// Whoever builds on a green run must be able to trust it.
TEST(RunTests, FailsWhenItIsStoppedAndWhenThereIsNoTest) {
    auto passes = [](const std::string& program) {
        return std::system(("JOBS=1 bash scripts/run-tests " + program + " >/dev/null 2>&1").c_str()) == 0;
    };
    EXPECT_TRUE(passes("echo '[  PASSED  ] 1 test.'"));
    EXPECT_FALSE(passes("bash -c 'kill $PPID'"));
    EXPECT_FALSE(passes("true"));
    // Colours, for which some shells ask, would hide how many have passed.
    EXPECT_TRUE(passes("sh -c '[ $GTEST_COLOR = no ] && echo \"[  PASSED  ] 1 test.\"'"));
}
