/*
 * Converts between calendar dates, Unix time, text and a count of ticks since the start of year 1.
 * Split() and the constructor from parts are each other's inverse, and most other conversions go
 * through one of them. The zone is only a mark beside the ticks: ToLocal() and ToUtc() shift the
 * count, using the system's time zone rules.
 */
#include "platform/base/DateTime.h"

#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>

#include <fmt/format.h>

#include "platform/base/Errors.h"

namespace platform {

using Days = std::chrono::sys_days;

constexpr Days firstDay = std::chrono::year{1} / 1 / 1;
// Days{} is 1 January 1970, which is 719162 days after the first day.
constexpr int64_t unixEpochTicks = (Days{} - firstDay).count() * DateTime::ticksPerDay;

static bool IsValid(const DateTime::Parts& parts) {
    const std::chrono::year_month_day date(std::chrono::year(parts.year), std::chrono::month(parts.month),
                                           std::chrono::day(parts.day));
    // ok() rejects dates such as 30 February. Hour 24 and second 60 are refused, too.
    return parts.year >= 1 && parts.year <= 9999 && date.ok() && parts.hour >= 0 && parts.hour < 24 &&
           parts.minute >= 0 && parts.minute < 60 && parts.second >= 0 && parts.second < 60 &&
           parts.ticks >= 0 && parts.ticks < DateTime::ticksPerSecond;
}

DateTime::DateTime(const Parts& parts, Zone zone) : zone(zone) {
    if (!IsValid(parts)) throw ArgumentError("There is no such date or time of day.");
    const Days date = std::chrono::year(parts.year) / parts.month / parts.day;
    const int64_t seconds = parts.hour * 3600 + parts.minute * 60 + parts.second;
    ticks = (date - firstDay).count() * ticksPerDay + seconds * ticksPerSecond + parts.ticks;
}

DateTime DateTime::FromUnixSeconds(double seconds) {
    // A double holds present-day seconds to less than a microsecond, so finer digits are lost.
    return DateTime(unixEpochTicks + std::llround(seconds * ticksPerSecond), Zone::Utc);
}

DateTime::Parts DateTime::Split() const {
    const std::chrono::year_month_day date(firstDay + std::chrono::days(ticks / ticksPerDay));
    const int64_t rest = ticks % ticksPerDay;
    // Of 3725 seconds, 3725 / 3600 gives 1 hour, 62 % 60 gives 2 minutes and 3725 % 60 gives 5
    // seconds.
    const int seconds = int(rest / ticksPerSecond);
    return {.year = int(date.year()),
            .month = int(unsigned(date.month())),
            .day = int(unsigned(date.day())),
            .hour = seconds / 3600,
            .minute = seconds / 60 % 60,
            .second = seconds % 60,
            .ticks = int(rest % ticksPerSecond)};
}

int DateTime::DayOfWeek() const {
    // Sunday is 0 and Saturday 6.
    return int(std::chrono::weekday(firstDay + std::chrono::days(ticks / ticksPerDay)).c_encoding());
}

DateTime DateTime::AddSeconds(double seconds) const {
    return DateTime(ticks + std::llround(seconds * ticksPerSecond), zone);
}

DateTime DateTime::ToLocal() const {
    // Whatever is not marked as local is taken for UTC.
    if (zone == Zone::Local) return *this;
    const time_t seconds = (ticks - unixEpochTicks) / ticksPerSecond;
    tm local = {};
    localtime_r(&seconds, &local);
    // tm_gmtoff is the offset in force at that moment, daylight saving included. Shifting the
    // ticks keeps the fraction of a second.
    return DateTime(ticks + local.tm_gmtoff * ticksPerSecond, Zone::Local);
}

DateTime DateTime::ToUtc() const {
    // A time that is not marked as local keeps its ticks and only gets the mark.
    if (zone != Zone::Local) return DateTime(ticks, Zone::Utc);
    const Parts parts = Split();
    tm local = {};
    // tm counts years from 1900 and months from 0.
    local.tm_year = parts.year - 1900;
    local.tm_mon = parts.month - 1;
    local.tm_mday = parts.day;
    local.tm_hour = parts.hour;
    local.tm_min = parts.minute;
    local.tm_sec = parts.second;
    // Lets the system find out whether daylight saving applies; 0 would claim standard time for a
    // summer date.
    local.tm_isdst = -1;
    // mktime knows whole seconds only, so the fraction is added again.
    return DateTime(unixEpochTicks + mktime(&local) * ticksPerSecond + parts.ticks, Zone::Utc);
}

std::string DateTime::ToIsoText() const {
    const Parts parts = Split();
    // Milliseconds are cut, not rounded: .9999 becomes .999.
    return fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:03}Z", parts.year, parts.month, parts.day,
                       parts.hour, parts.minute, parts.second, parts.ticks / ticksPerMillisecond);
}

// ".045" → ticks; takes the digits off the text, any number of them.
static int TakeFraction(std::string_view& text) {
    if (text.empty() || text[0] != '.') return 0;
    int ticks = 0;
    int unit = DateTime::ticksPerSecond / 10;
    for (text.remove_prefix(1); !text.empty() && text[0] >= '0' && text[0] <= '9'; text.remove_prefix(1)) {
        ticks += (text[0] - '0') * unit;
        // Reaches 0 once the digits are finer than a tick; further ones are taken off the text but
        // add nothing.
        unit /= 10;
    }
    return ticks;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    // sscanf needs a terminating zero, which a view need not have. `rest` runs to the end of this
    // copy, so its data() is terminated as well.
    const std::string copy(text);
    Parts parts;
    int length = 0;
    const auto reads = [&](const char* pattern, int* a, int* b, int* c) {
        length = 0;
        // %n is filled in only when the whole pattern has matched, and does not count towards the
        // 3.
        return std::sscanf(copy.c_str(), pattern, a, b, c, &length) == 3 && length > 0;
    };
    if (!reads("%4d-%2d-%2d%n", &parts.year, &parts.month, &parts.day) &&
        !reads("%2d.%2d.%4d%n", &parts.day, &parts.month, &parts.year))
        return std::nullopt;
    std::string_view rest = std::string_view(copy).substr(length);

    if (!rest.empty() && (rest[0] == 'T' || rest[0] == ' ')) {
        int taken = 0;
        if (std::sscanf(rest.data() + 1, "%2d:%2d%n", &parts.hour, &parts.minute, &taken) != 2)
            return std::nullopt;
        rest.remove_prefix(1 + taken);
        // Seconds are optional: "12:30" leaves them as they were.
        if (std::sscanf(rest.data(), ":%2d%n", &parts.second, &taken) == 1) rest.remove_prefix(taken);
        parts.ticks = TakeFraction(rest);
    }
    if (!IsValid(parts)) return std::nullopt;
    if (rest.empty()) return DateTime(parts);
    if (rest == "Z") return DateTime(parts, Zone::Utc);

    char sign = 0;
    int hours = 0, minutes = 0, taken = 0;
    // `taken` has to cover the whole rest, so text after the offset is refused.
    if (std::sscanf(rest.data(), "%c%2d:%2d%n", &sign, &hours, &minutes, &taken) != 3 ||
        size_t(taken) != rest.size() || (sign != '+' && sign != '-'))
        return std::nullopt;
    const int offset = (hours * 60 + minutes) * 60 * (sign == '+' ? 1 : -1);
    // The offset is how far local time is ahead, so it is subtracted: 12:00+02:00 is 7200 seconds
    // ahead and becomes 10:00 UTC.
    return DateTime(DateTime(parts).Ticks() - offset * ticksPerSecond, Zone::Utc);
}

}  // namespace platform
