#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>

#include "content/Content.h"
#include "engine/base/Log.h"

namespace {

// Many tests provoke errors on purpose. The log is kept from the screen, and shown when a test fails.
class LogOfFailedTests : public testing::EmptyTestEventListener {
public:
    LogOfFailedTests() {
        engine::Log::SetPrinted(false);
        engine::Log::Written().Add({this, &LogOfFailedTests::Hear});
    }
    void OnTestStart(const testing::TestInfo&) override { mLines.clear(); }
    void OnTestEnd(const testing::TestInfo& test) override {
        const bool tellsItself = test.test_suite_name() == std::string("Content");
        if (test.result()->Failed() && !mLines.empty() && !tellsItself) std::cout << "Its log:\n" << mLines;
    }

private:
    void Hear(engine::LogLevel, std::string_view text) { mLines.append("    ").append(text).append("\n"); }

    std::string mLines;
};

}  // namespace

int main(int count, char** arguments) {
    // The tests' servers are on this computer, to which the proxy of a company or a container leads nobody.
    setenv("no_proxy", "*", 1);
    GTEST_FLAG_SET(brief, true);
    testing::InitGoogleTest(&count, arguments);
    // One missing comma would fail hundreds of tests, so it is told alone, and by one of the shares of a run.
    if (const std::string faults = UnreadableFiles(); !faults.empty()) {
        const char* share = std::getenv("GTEST_SHARD_INDEX");
        if (!share || share == std::string("0")) std::cout << faults;
        return 1;
    }
    testing::UnitTest::GetInstance()->listeners().Append(new LogOfFailedTests);
    return RUN_ALL_TESTS();
}
