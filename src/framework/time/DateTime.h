#pragma once
#include <chrono>
#include <optional>
#include <string>
#include <string_view>

namespace Utilities::Common {

// A moment on the calendar and clock that the player sees, to the millisecond. Adding seconds or days is
// plain arithmetic.
using DateTime = std::chrono::local_time<std::chrono::milliseconds>;

class DateTimes {
public:
    static constexpr DateTime Make(int year, int month, int day, int hour = 0, int minute = 0,
                                   int second = 0) {
        using namespace std::chrono;
        return local_days(std::chrono::year(year) / month / day) + hours(hour) + minutes(minute) +
               seconds(second);
    }
    static constexpr DateTime kSmallest =
        std::chrono::local_days(std::chrono::year(1) / 1 / 1) + std::chrono::milliseconds(0);

    static DateTime Now();  // as the device's clock is set
    static DateTime FromUtc(std::chrono::sys_time<std::chrono::milliseconds> time);
    // The same day of another month, or the last one of a shorter month.
    static DateTime AddMonths(DateTime from, int months);

    // "6/15/2023 9:30:00 PM", the form of saved texts, whatever the device's language.
    static std::string ToText(DateTime time);
    static std::optional<DateTime> FromText(std::string_view text);

    // Reads a text that fits the pattern exactly: MM, dd, HH, hh, mm and ss are two digits, M, d and h one or
    // two, yyyy four; tt is AM or PM, and zzz an offset from UTC, which makes it a moment of the local clock.
    static std::optional<DateTime> FromText(std::string_view text, std::string_view pattern);
};

}  // namespace Utilities::Common
