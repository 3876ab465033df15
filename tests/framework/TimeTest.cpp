#include <gtest/gtest.h>

#include <fstream>

#include "engine/OneAnswer.h"
#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "framework/time/TimeCounterData.h"
#include "framework/time/TimeHelper.h"
#include "framework/time/TimerTaskManager.h"

using namespace Utilities::Common;
using Utilities::Pattern::Data::DataSaver;
using Utilities::Pattern::Data::DataSaverContainer;

TEST(TimeHelper, WritesCountdowns) {
    struct Case {
        std::string (*format)(double, bool);
        double seconds;
        const char *brief, *full;
    };
    for (Case c :
         {Case{TimeHelper::FormatHHMMss, 0, "", "00:00:00"},
          {TimeHelper::FormatHHMMss, 5, "05", "00:00:05"},
          {TimeHelper::FormatHHMMss, 65, "01:05", "00:01:05"},
          {TimeHelper::FormatHHMMss, 3725, "01:02:05", "01:02:05"},
          {TimeHelper::FormatHHMMss, 90000, "01:00:00", "01:00:00"},
          {TimeHelper::FormatMMss, 3725, "62:05", "62:05"},
          {TimeHelper::FormatHHMMssMs, 1.5, "01:500", "00:00:01:500"},
          {TimeHelper::FormatDayHHMMss, 90061, "1 day 01:01:01", "1 day 01:01:01"},
          {TimeHelper::FormatDayHHMMss, 180061, "2 days 02:01:01", "2 days 02:01:01"},
          {TimeHelper::FormatDayHHMMss, 61, "01:01", "00:01:01"},
          {TimeHelper::FormatHMs, 65, "1m5s", "0h1m5s"},
          {TimeHelper::FormatHMsFull, 3725, "1 Hour 2 Minutes 5 Seconds", "1 Hour 2 Minutes 5 Seconds"},
          {TimeHelper::FormatHMsFull, 3600, "1 Hour", "1 Hour"},
          {TimeHelper::FormatHMsFull, 61, "1 Minute 1 Second", "0 Hour 1 Minute 1 Second"}}) {
        EXPECT_EQ(c.format(c.seconds, false), c.brief);
        EXPECT_EQ(c.format(c.seconds, true), c.full);
    }
}

TEST(TimeHelper, ReadsTheTimesOfServers) {
    TestRun run;
    run.clock->utcOffset = 7 * 3600;
    struct Case {
        const char* text;
        std::optional<DateTime> time;
    };
    auto at = [](int hour, int minute, int second = 0) {
        return DateTimes::Make(2023, 6, 15, hour, minute, second);
    };
    for (const Case& c : {Case{"06/15/2023 09:30:00", at(9, 30)},
                          {"06/15/2023 21:30:01", at(21, 30, 1)},
                          {"06/15/2023 12:30:00", at(12, 30)},
                          {"06/15/2023 12:30:00 AM", at(0, 30)},
                          {"06/15/2023 09:30:00 PM", at(21, 30)},
                          {"06/15/2023 09:30:00 PM +09:00", at(19, 30)},
                          {"06/15/2023 09:30", at(9, 30)},
                          {"6/15/2023 09:30:00", {}},
                          {"06/15/2023 13:30:00 PM", {}},
                          {"06/31/2023 09:30:00", {}},
                          {"06/15/2023 24:00:00", {}},
                          {"06/15/2023 09:30:00\n", {}},
                          {"", {}}})
        EXPECT_EQ(TimeHelper::TryParse(c.text), c.time) << c.text;
}

TEST(TimeHelper, KnowsTheCalendar) {
    TestRun run;
    DateTime thursday = DateTimes::Make(2024, 2, 29, 18);
    EXPECT_EQ(TimeHelper::GetStartTimeOfWeekDay(thursday, 1), DateTimes::Make(2024, 2, 26));
    EXPECT_EQ(TimeHelper::GetEndTimeOfWeekDay(thursday, 0), DateTimes::Make(2024, 3, 4));
    EXPECT_EQ(TimeHelper::GetEndTimeOfMonth(thursday), DateTimes::Make(2024, 3, 1));
    EXPECT_EQ(TimeHelper::GetSecondsTillDayOfWeek(4, thursday), 6.25 * 86400);
    EXPECT_EQ(TimeHelper::GetSecondsTillEndDayOfWeek(4, thursday), 0.25 * 86400);
    EXPECT_EQ(TimeHelper::GetSecondsTillEndDayOfWeek(6, thursday), 2.25 * 86400);
    EXPECT_EQ(DateTimes::AddMonths(thursday, -12), DateTimes::Make(2023, 2, 28, 18));
    EXPECT_EQ(TimeExtension::ConvertToTimestamp(DateTimes::Make(1970, 1, 2)), 86400);
    int64_t rest;
    EXPECT_EQ(TimeHelper::CalcTimeStepsPassed(250, 100, rest), 2);
    EXPECT_EQ(rest, 50);
    EXPECT_EQ(TimeHelper::CalcTimeStepsPassed(0, 100, rest), 0);
    EXPECT_EQ(rest, 100);
}

namespace {

struct Timers : DataGroup {
    using DataGroup::DataGroup;
    TimerTask* const safe = AddData<TimerTask>(0);
    TimeCounterData* const counter = AddData<TimeCounterData>(1);
};

// The device outlives the runs of the game.
struct Device {
    TestFolder folder;
    int64_t boot = 100'000'000;
    std::chrono::system_clock::time_point wall{std::chrono::seconds(1'700'000'000)};
    std::filesystem::path assets = "assets";

    void SetServer(const std::string& address) {
        assets = folder.path;
        std::ofstream(assets / "ServerSetting.json") << R"({"timeAddress": ")" << address << "\"}";
    }
};

struct Play {
    explicit Play(Device& device) : device(device), run(device.folder.path, device.assets) {
        run.clock->boot = device.boot;
        run.clock->wall = device.wall;
        saver = DataSaverContainer::CreateSaver("timers");
        timers.Load("", "timers");
        timers.PostLoad();
        run.Frames(1);
    }
    ~Play() {
        timers.Save();
        DataSaverContainer::RemoveSaver("timers");
        device.boot = run.clock->boot;
        device.wall = run.clock->wall;
    }
    void Pass(int seconds) { run.Frames(seconds * 4, 0.25f); }

    Device& device;
    TestRun run;
    DataSaver* saver;
    Timers timers{3};
    TimerTask& safe = *timers.safe;
};

}  // namespace

TEST(TimerTask, GoesOnWhileTheGameIsClosedWhateverTheClockSays) {
    Device device;
    {
        Play play(device);
        play.safe.Start(10800);
        play.Pass(10);
        EXPECT_EQ(play.safe.RemainSeconds(), 10790);
        play.run.clock->wall -= std::chrono::hours(1);
        play.Pass(10);
        EXPECT_EQ(play.safe.RemainSeconds(), 10780);
        play.run.clock->Advance(3600);  // the phone sleeps
        play.Pass(1);
        EXPECT_EQ(play.safe.RemainSeconds(), 7179);
    }
    device.boot += 3'600'000;
    device.wall += std::chrono::hours(5);
    {
        Play play(device);
        play.Pass(1);
        EXPECT_NEAR(play.safe.RemainSeconds(), 3578, 1);
    }
    device.boot = 60'000;  // restarted a minute ago
    {
        Play play(device);
        play.Pass(1);
        EXPECT_NEAR(play.safe.RemainSeconds(), 3517, 2);
        int64_t remained = 1;
        play.safe.SetOnComplete([&](TimerTask*, int64_t seconds) { remained = seconds; });
        play.safe.AddSeconds(-play.safe.RemainSeconds() + 5);
        play.run.clock->Advance(7);
        play.Pass(2);
        EXPECT_NEAR(remained, -3, 1);
        EXPECT_FALSE(play.safe.IsRunning());
        EXPECT_EQ(play.safe.TaskDurationSeconds(), 10800);
        play.safe.AddSeconds(9);
        EXPECT_FALSE(play.safe.IsRunning());
    }
}

TEST(TimerTask, ALateServerTimeTakesNothingBack) {
    Device device;
    {
        Play play(device);
        play.safe.Start(10800);
    }
    device.boot += 7'200'000;
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 21\r\n\r\n06/15/2023 12:30:00\r\n");
    device.SetServer(server.url);
    {
        Play play(device);
        for (int i = 0; i < 1000 && !TimerTaskManager::instance().GetCurrentServerSeconds(); ++i) {
            usleep(1000);
            play.run.Frames(1, 0);
        }
        EXPECT_EQ(TimerTaskManager::instance().GetNow(), DateTimes::Make(2023, 6, 15, 12, 30));
        play.Pass(1);
        EXPECT_NEAR(play.safe.RemainSeconds(), 3599, 1);
        int64_t before = play.safe.RemainSeconds();
        play.run.clock->wall += std::chrono::hours(3);
        play.Pass(20);
        EXPECT_NEAR(play.safe.RemainSeconds(), before - 20, 1);
    }
}

TEST(ServerClock, AnUnreadableTimeIsNone) {
    Device device;
    OneAnswer server("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nsoon");
    device.SetServer(server.url);
    TestRun run({}, device.assets);
    ServerClock clock;
    std::optional<bool> known;
    clock.Sync([&](bool came) { known = came; });
    for (int i = 0; i < 1000 && !known; ++i) {
        usleep(1000);
        run.Frames(1, 0);
    }
    EXPECT_EQ(known, false);
    EXPECT_FALSE(clock.Now());
}

TEST(TimeCounterData, TellsItsEndOnce) {
    Device device;
    {
        Play play(device);
        play.timers.counter->Start(100);
        play.Pass(40);
        EXPECT_NEAR(play.timers.counter->GetRemainSeconds(), 60, 1);
    }
    Play play(device);
    int ends = 0;
    play.timers.counter->SetListener([&](double) { ++ends; });
    play.Pass(10);
    play.run.clock->Advance(30);
    play.timers.OnPauseChanged(false);
    play.Pass(15);
    EXPECT_EQ(ends, 0);
    play.Pass(30);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(play.timers.counter->IsRunning());
}
