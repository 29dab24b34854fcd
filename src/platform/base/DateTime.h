#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

// A point on the calendar: ticks of 100 ns since the first midnight of year 1, which is its default, and
// whether they count in UTC, in local time or in nothing said.
class DateTime {
public:
    enum class Zone { None, Utc, Local };

    // A day and time of day taken apart.
    struct Parts {
        int year = 1;
        int month = 1;
        int day = 1;
        int hour = 0;
        int minute = 0;
        int second = 0;
        int ticks = 0;  // 100 ns, below one second
    };

    static constexpr int64_t ticksPerSecond = 10'000'000;
    static constexpr int64_t ticksPerMillisecond = 10'000;
    static constexpr int64_t ticksPerDay = 86'400 * ticksPerSecond;

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::None) : ticks(ticks), zone(zone) {}
    explicit DateTime(const Parts& parts, Zone zone = Zone::None);

    static DateTime FromUnixSeconds(double seconds);

    int64_t Ticks() const { return ticks; }
    Parts Split() const;
    int DayOfWeek() const;  // 0 is Sunday

    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(double days) const { return AddSeconds(days * 86'400); }
    double SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / ticksPerSecond; }

    // As a clock on the wall shows it, and back. What says neither counts as the other one already.
    DateTime ToLocal() const;
    DateTime ToUtc() const;

    // "2024-03-05T14:07:09.045Z": always as held, whatever the zone.
    std::string ToIsoText() const;

    // Any ISO form, with or without fraction and offset (which is turned into UTC), or "5.3.2024 14:07:09".
    static std::optional<DateTime> Parse(std::string_view text);

    // By the moment on the calendar alone.
    friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }

private:
    int64_t ticks = 0;
    Zone zone = Zone::None;
};

}  // namespace platform
