#pragma once

#include "engine/time/TimeSpan.h"

namespace engine {

/// A moment, counted in steps of 100 ns since the beginning of the year 1. It holds no time zone: saved moments and
/// deadlines are in UTC, local time is for showing. What leaves the range stops at Min or Max.
class DateTime {
public:
    static const DateTime Min;  // also stands for "never"
    static const DateTime Max;

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks) : _ticks(ticks < 0 ? 0 : ticks > MaxTicks ? MaxTicks : ticks) {}

    /// By the device's clock, which the player can change.
    static DateTime UtcNow();
    static DateTime LocalNow();

    /// By the rules that the device's time zone has at that date. Min and Max stay what they are.
    DateTime ToLocal() const;
    DateTime ToUtc() const;

    static DateTime FromUnixSeconds(int64_t seconds);
    /// Rounded down.
    int64_t UnixSeconds() const;
    constexpr int64_t Ticks() const { return _ticks; }

    /// Midnight of that day.
    constexpr DateTime Date() const { return DateTime(_ticks - _ticks % TicksPerDay); }
    /// Sunday is 0, Saturday 6.
    constexpr int DayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }

    /// 2031-04-05T06:07:08.1234567Z
    std::string ToText() const;
    /// 2031-04-05
    std::string ToDateText() const;
    /// Both forms; the seconds may have fewer decimals.
    static std::optional<DateTime> Parse(std::string_view text);

    friend DateTime operator+(DateTime date, TimeSpan span) { return DateTime((TimeSpan(date._ticks) + span).Ticks()); }
    friend DateTime operator-(DateTime date, TimeSpan span) { return DateTime((TimeSpan(date._ticks) - span).Ticks()); }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }
    friend constexpr auto operator<=>(DateTime a, DateTime b) = default;

private:
    static constexpr int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
    static constexpr int64_t MaxTicks = 3'155'378'975'999'999'999;  // the last one of the year 9999

    int64_t _ticks = 0;
};

constexpr DateTime DateTime::Min{0};
constexpr DateTime DateTime::Max{MaxTicks};

/// Stands in files as its count of 100 ns.
template <>
struct CustomValue<DateTime> {
    static const CustomOperations Operations;
};

}  // namespace engine
