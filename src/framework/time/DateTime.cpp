/*
 * Converts between UTC, the calendar the player sees, and text. Reading walks along the pattern:
 * each run of one letter takes its part off the front of the text and stores it in Parts, and the
 * parts are checked and put together only at the end. A text with an offset goes back to UTC first
 * and then through FromUtc(), the same way that Now() takes.
 */
#include "framework/time/DateTime.h"

#include <cstdio>

#include "engine/time/Time.h"

namespace Utilities::Common {

using namespace std::chrono;

DateTime DateTimes::Now() { return FromUtc(floor<milliseconds>(engine::Time::Device().Wall())); }

DateTime DateTimes::FromUtc(sys_time<milliseconds> time) {
    // The offset is asked for the given moment and not for the present one, as it can differ
    // between seasons.
    return DateTime(time.time_since_epoch()) + seconds(engine::Time::Device().UtcOffset(time));
}

DateTime DateTimes::AddMonths(DateTime from, int count) {
    auto day = floor<days>(from);
    year_month_day date(day);
    // Counting in year and month carries over the turn of a year and leaves the day out until the
    // length of the new month is known. January 31, 2023 plus one month meets a last day of 28 and
    // becomes February 28, at the same time of day.
    auto month = year_month(date.year(), date.month()) + months(count);
    auto last = (month / std::chrono::last).day();
    return local_days(month / std::min(date.day(), last)) + (from - day);
}

std::string DateTimes::ToText(DateTime time) {
    // Rounds down, so the time of day stays positive for dates before 1970 too.
    auto day = floor<days>(time);
    year_month_day date(day);
    hh_mm_ss clock(floor<seconds>(time - day));
    int hour = int(clock.hours().count());
    char text[48];
    // Hours 0 and 12 both leave 0 after the division and are written as 12: 0 is 12 AM, 12 is 12
    // PM, 21 is 9 PM.
    std::snprintf(text, sizeof text, "%u/%u/%04d %d:%02d:%02d %s", unsigned(date.month()),
                  unsigned(date.day()), int(date.year()), hour % 12 ? hour % 12 : 12,
                  int(clock.minutes().count()), int(clock.seconds().count()), hour < 12 ? "AM" : "PM");
    return text;
}

std::optional<DateTime> DateTimes::FromText(std::string_view text) {
    return FromText(text, "M/d/yyyy h:mm:ss tt");
}

namespace {

// The parts of a date-time as they are read.
struct Parts {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    bool twelveHours = false, afternoon = false;
    std::optional<int> offsetMinutes;
};

// Takes a number of that many digits off the text.
bool TakeNumber(std::string_view& text, size_t least, size_t most, int& number) {
    // Stops after the most digits allowed, so that a longer number leaves digits behind for the
    // next part to fail on. The digits are taken off even when there are too few.
    size_t count = 0;
    number = 0;
    for (; count < most && count < text.size() && text[count] >= '0' && text[count] <= '9'; ++count)
        number = number * 10 + (text[count] - '0');
    text.remove_prefix(count);
    return count >= least;
}

bool TakeOffset(std::string_view& text, Parts& parts) {
    if (text.empty() || (text[0] != '+' && text[0] != '-')) return false;
    int sign = text[0] == '-' ? -1 : 1, hours, minutes;
    text.remove_prefix(1);
    if (!TakeNumber(text, 2, 2, hours) || !text.starts_with(':')) return false;
    text.remove_prefix(1);
    if (!TakeNumber(text, 2, 2, minutes) || hours > 14 || minutes > 59) return false;
    // "+07:00" gives 420 and "-05:30" gives -330; the sign covers the minutes as well.
    parts.offsetMinutes = sign * (hours * 60 + minutes);
    return true;
}

bool TakePart(std::string_view& text, char letter, size_t length, Parts& parts) {
    // A single letter takes one or two digits, a double one exactly two, and yyyy exactly four.
    size_t most = std::max(length, size_t(2));
    switch (letter) {
        case 'M':
            return TakeNumber(text, length, most, parts.month);
        case 'd':
            return TakeNumber(text, length, most, parts.day);
        case 'y':
            return TakeNumber(text, length, most, parts.year);
        case 'm':
            return TakeNumber(text, length, most, parts.minute);
        case 's':
            return TakeNumber(text, length, most, parts.second);
        case 'H':
            return TakeNumber(text, length, most, parts.hour);
        case 'h':
            parts.twelveHours = true;
            // The range is checked here because the later conversion to 24 hours would turn 0 or
            // 13 into a valid hour.
            return TakeNumber(text, length, most, parts.hour) && parts.hour >= 1 && parts.hour <= 12;
        case 't':
            parts.afternoon = text.starts_with("PM");
            if (!parts.afternoon && !text.starts_with("AM")) return false;
            text.remove_prefix(2);
            return true;
        case 'z':
            return TakeOffset(text, parts);
        default:
            if (!text.starts_with(letter)) return false;
            text.remove_prefix(1);
            return true;
    }
}

}  // namespace

std::optional<DateTime> DateTimes::FromText(std::string_view text, std::string_view pattern) {
    Parts parts;
    while (!pattern.empty()) {
        // The last run has no other letter after it; the search then gives npos, which is cut to
        // what is left of the pattern.
        size_t length = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
        if (!TakePart(text, pattern[0], length, parts)) return std::nullopt;
        pattern.remove_prefix(length);
    }
    // Done after the loop, since AM or PM follows the hour in the text: 12 AM becomes 0, 12 PM
    // stays 12, 9 PM becomes 21.
    if (parts.twelveHours) parts.hour = parts.hour % 12 + (parts.afternoon ? 12 : 0);
    auto date = year(parts.year) / parts.month / parts.day;
    // Text left over means that the pattern did not fit; the calendar check turns away days such
    // as February 30.
    if (!text.empty() || !date.ok() || parts.year < 1 || parts.hour > 23 || parts.minute > 59 ||
        parts.second > 59)
        return std::nullopt;
    DateTime time = local_days(date) + hours(parts.hour) + minutes(parts.minute) + seconds(parts.second);
    if (!parts.offsetMinutes) return time;
    // The time was read as a clock at that offset shows it, so 21:30 at +07:00 is 14:30 UTC, which
    // is then moved to the device's offset.
    return FromUtc(sys_time<milliseconds>(time.time_since_epoch()) - minutes(*parts.offsetMinutes));
}

}  // namespace Utilities::Common
