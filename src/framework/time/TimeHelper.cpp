/*
 * Writes countdown texts, finds days, weeks and months around a date, and reads the times of
 * servers. The formatters turn away zero, negative and NaN seconds first and then split the rest
 * through Duration, which rounds once for all parts. The weekday methods count whole days from the
 * midnight that began the given day. The server's time is held by one ServerClock, which
 * CheckServerTime() fills and GetServerTime() reads.
 */
#include "framework/time/TimeHelper.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "framework/common/MiscHelper.h"

namespace Utilities::Common {

using namespace std::chrono;

// ---- texts

namespace {

struct Duration {
    explicit Duration(double total) {
        // Rounding to whole milliseconds before the split lets a carry reach every part: 59.9996
        // becomes one minute and not 59 seconds and 1000 milliseconds. The upper bound keeps the
        // product within 64 bits and the days within an int.
        auto rest = int64_t(std::llround(std::min(total, 1e12) * 1000));
        // Gives the whole units and leaves the remainder for the next smaller one, so the calls
        // must go from days down. For 3725.25 seconds, the hours take 1 from 3,725,250 and leave
        // 125,250.
        auto take = [&](int64_t unit) { return int(std::exchange(rest, rest % unit) / unit); };
        days = take(86'400'000);
        hours = take(3'600'000);
        minutes = take(60'000);
        seconds = take(1000);
        milliseconds = int(rest);
    }
    int days, hours, minutes, seconds, milliseconds;
};

// "01:02:05"
std::string Clock(std::initializer_list<int> numbers) {
    std::string text;
    for (int number : numbers) {
        char digits[16];
        std::snprintf(digits, sizeof digits, text.empty() ? "%02d" : ":%02d", number);
        text += digits;
    }
    return text;
}

std::string Counted(int count, const char* word) {
    // Zero also takes the singular, as in "0 Hour".
    return std::to_string(count) + " " + word + (count < 2 ? "" : "s");
}

}  // namespace

std::string TimeHelper::FormatHHMMss(double seconds, bool showFull) {
    if (!(seconds > 0)) return showFull ? "00:00:00" : "";
    Duration time(seconds);
    // Once hours are shown, zero minutes stay: 3605 is "01:00:05", while 65 is "01:05" and 5 is
    // "05" without showFull.
    if (showFull || time.hours > 0) return Clock({time.hours, time.minutes, time.seconds});
    return time.minutes > 0 ? Clock({time.minutes, time.seconds}) : Clock({time.seconds});
}

std::string TimeHelper::FormatMMss(double seconds, bool showFull) {
    if (!(seconds > 0)) return showFull ? "00:00" : "";
    Duration time(seconds);
    // Hours are folded into the minutes, so 3725 seconds give "62:05"; whole days are still
    // dropped.
    int minutes = time.hours * 60 + time.minutes;
    return showFull || minutes > 0 ? Clock({minutes, time.seconds}) : Clock({time.seconds});
}

std::string TimeHelper::FormatHHMMssMs(double seconds, bool showFull) {
    if (!(seconds > 0)) return showFull ? "00:00:00:000" : "";
    char milliseconds[8];
    // FormatHHMMss() rounds the same number in the same way, so the seconds and the milliseconds
    // of the text agree.
    std::snprintf(milliseconds, sizeof milliseconds, ":%03d", Duration(seconds).milliseconds);
    return FormatHHMMss(seconds, showFull) + milliseconds;
}

std::string TimeHelper::FormatDayHHMMss(double seconds, bool showFull) {
    if (!(seconds > 0)) return "";
    Duration time(seconds);
    std::string days = time.days > 0 ? Counted(time.days, "day") + " " : "";
    if (showFull || time.days > 0 || time.hours > 0)
        return days + Clock({time.hours, time.minutes, time.seconds});
    return Clock({time.minutes, time.seconds});
}

std::string TimeHelper::FormatHMs(double seconds, bool showFull) {
    if (!(seconds > 0)) return "";
    Duration time(seconds);
    std::string text;
    if (showFull || time.hours > 0) text += std::to_string(time.hours) + "h";
    // A text that has hours needs its minutes even at zero: 3605 is "1h0m5s".
    if (!text.empty() || time.minutes > 0) text += std::to_string(time.minutes) + "m";
    return text + std::to_string(time.seconds) + "s";
}

std::string TimeHelper::FormatHMsFull(double seconds, bool showFull) {
    if (!(seconds > 0)) return "";
    Duration time(seconds);
    std::vector<std::string> parts;
    // Here zero minutes and seconds are left out even with showFull, which only forces the hours:
    // 3605 is "1 Hour 5 Seconds".
    if (showFull || time.hours > 0) parts.push_back(Counted(time.hours, "Hour"));
    if (time.minutes > 0) parts.push_back(Counted(time.minutes, "Minute"));
    if (time.seconds > 0) parts.push_back(Counted(time.seconds, "Second"));
    return MiscHelper::JoinString(" ", parts);
}

// ---- calendar

namespace {

int WeekDay(DateTime date) { return int(weekday(floor<days>(date)).c_encoding()); }

double SecondsUntilDay(DateTime now, int daysAhead) {
    return duration<double>(floor<days>(now) + days(daysAhead) - now).count();
}

}  // namespace

double TimeHelper::GetSecondsTillMindNight(DateTime from) {
    // The midnight is that which ends the device's present day, whatever day the argument falls
    // on; an argument from yesterday gives more than a day.
    return duration<double>(floor<days>(DateTimes::Now()) + days(1) - from).count();
}

DateTime TimeHelper::GetStartTimeOfWeekDay(DateTime date, int weekDay) {
    // From a Wednesday, 1 - 3 goes back two days; from a Sunday, 1 - 0 goes on to the next day.
    // Sunday as the wanted day is 0 and closes the week, six days after its Monday.
    auto monday = floor<days>(date) + days(1 - WeekDay(date));
    return monday + days(weekDay > 0 ? weekDay - 1 : 6);
}
DateTime TimeHelper::GetEndTimeOfWeekDay(DateTime date, int weekDay) {
    return GetStartTimeOfWeekDay(date, weekDay) + days(1);
}

DateTime TimeHelper::GetStartTimeOfMonth(DateTime date) {
    year_month_day day(floor<days>(date));
    return local_days(day.year() / day.month() / 1);
}
DateTime TimeHelper::GetEndTimeOfMonth(DateTime date) {
    // The end is the first moment of the next month, so it does not belong to the month itself.
    return DateTimes::AddMonths(GetStartTimeOfMonth(date), 1);
}

double TimeHelper::GetSecondsTillDayOfWeek(int weekDay, DateTime now) {
    // On a Wednesday, Friday is 2 ahead, Monday is -2 and becomes 5, and Wednesday is 0 and
    // becomes 7. At 18:00 that Friday is 30 hours away.
    int ahead = weekDay - WeekDay(now);
    return SecondsUntilDay(now, weekDay > 6 ? 7 : ahead > 0 ? ahead : ahead + 7);
}
double TimeHelper::GetSecondsTillEndDayOfWeek(int weekDay, DateTime now) {
    // A day ends where the next begins, hence the 1. Unlike the start, the end of today is still
    // ahead: it gives 1, and yesterday's gives 7.
    int ahead = weekDay + 1 - WeekDay(now);
    return SecondsUntilDay(now, weekDay > 6 ? 7 : ahead > 0 ? ahead : ahead + 7);
}

DateTime TimeHelper::ConvertToLocalTime(DateTime utcPlus7) {
    // The argument's clock runs 7 hours ahead of UTC, so 07:00 is midnight in UTC before the
    // device's offset is added.
    return DateTimes::FromUtc(sys_time<milliseconds>(utcPlus7.time_since_epoch()) - hours(7));
}

int TimeHelper::CalcTimeStepsPassed(int64_t passed, int64_t interval, int64_t& remainder) {
    remainder = interval;
    if (passed <= 0 || interval <= 0) return 0;
    remainder = passed % interval;
    return int(passed / interval);
}

// ---- servers

std::optional<DateTime> TimeHelper::TryParse(std::string_view text) {
    // A pattern must use up the whole text, so a shorter one cannot take a longer form by its
    // beginning. Only the form with an offset is moved to the local clock; the others are taken as
    // written.
    for (const char* pattern :
         {"MM/dd/yyyy HH:mm:ss", "MM/dd/yyyy hh:mm:ss tt", "MM/dd/yyyy hh:mm:ss tt zzz", "MM/dd/yyyy HH:mm"})
        if (auto time = DateTimes::FromText(text, pattern)) return time;
    return std::nullopt;
}

namespace {
ServerClock& Server() {
    static ServerClock clock;
    return clock;
}
}  // namespace

void TimeHelper::CheckServerTime(engine::Delegate<void(bool)> onFinished) {
    Server().Sync(std::move(onFinished));
}
std::optional<DateTime> TimeHelper::GetServerTime() { return Server().Now(); }

}  // namespace Utilities::Common
