#pragma once
#include <cstdint>
#include <string>

#include "framework/time/ServerClock.h"

namespace Utilities::Common {

// Countdown texts, the calendar around a date, and the times that servers send. Days of the week are numbered
// from Sunday, 0.
class TimeHelper {
public:
    // Seconds as "01:02:05". Without showFull, leading parts that are zero are left out, and no time at all
    // is an empty text. Whole days are dropped: no countdown of the game lasts one.
    static std::string FormatHHMMss(double seconds, bool showFull);
    static std::string FormatMMss(double seconds, bool showFull);       // "62:05"
    static std::string FormatHHMMssMs(double seconds, bool showFull);   // "01:02:05:250"
    static std::string FormatDayHHMMss(double seconds, bool showFull);  // "2 days 01:02:05"
    static std::string FormatHMs(double seconds, bool showFull);        // "1h2m5s"
    static std::string FormatHMsFull(double seconds, bool showFull);    // "1 Hour 2 Minutes 5 Seconds"

    static double GetSecondsTillMindNight(DateTime from);  // to the end of the present day
    // In the week that begins on the date's Monday; a Sunday belongs to the week after it.
    static DateTime GetStartTimeOfWeekDay(DateTime date, int weekDay);
    static DateTime GetEndTimeOfWeekDay(DateTime date, int weekDay);
    static DateTime GetStartTimeOfMonth(DateTime date);
    static DateTime GetEndTimeOfMonth(DateTime date);
    // To the next day of that name; today's is a week away. A number above 6 means a week.
    static double GetSecondsTillDayOfWeek(int weekDay, DateTime now);
    static double GetSecondsTillEndDayOfWeek(int weekDay, DateTime now);
    static DateTime ConvertToLocalTime(DateTime utcPlus7);
    // Whole intervals that have passed, and what is left over.
    static int CalcTimeStepsPassed(int64_t passed, int64_t interval, int64_t& remainder);

    // The forms in which servers write times, such as "06/15/2023 21:30:00".
    static std::optional<DateTime> TryParse(std::string_view text);

    static void CheckServerTime(engine::Delegate<void(bool)> onFinished);
    static std::optional<DateTime> GetServerTime();  // none before a check has succeeded
};

class TimeExtension {
public:
    static constexpr DateTime Epoch = DateTimes::Make(1970, 1, 1);
    static int64_t ConvertToTimestamp(DateTime time) {  // seconds since then, as the clock shows it
        return std::chrono::duration_cast<std::chrono::seconds>(time - Epoch).count();
    }
};

}  // namespace Utilities::Common
