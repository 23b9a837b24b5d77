#pragma once

#include "engine/data/CustomValue.h"

#include <compare>

namespace engine {

/// A length of time, counted in steps of 100 ns. Sums that leave the range stop at Min or Max.
class TimeSpan {
public:
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static const TimeSpan Zero;
    static const TimeSpan Min;
    static const TimeSpan Max;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t ticks) : _ticks(ticks) {}

    /// These round to whole milliseconds, halves away from zero, and throw std::invalid_argument for not-a-number.
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromDays(double days);

    constexpr int64_t Ticks() const { return _ticks; }

    /// The parts of "1 day, 2 hours, 3 minutes and 4 seconds"; all negative for a negative span.
    constexpr int Days() const { return static_cast<int>(_ticks / (TicksPerSecond * 86400)); }
    constexpr int Hours() const { return static_cast<int>(_ticks / (TicksPerSecond * 3600) % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / (TicksPerSecond * 60) % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }

    /// Whole milliseconds; what is left over is cut off.
    constexpr int64_t TotalMilliseconds() const { return _ticks / (TicksPerSecond / 1000); }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }
    constexpr double TotalDays() const { return TotalSeconds() / 86400; }

    TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
    TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
    friend TimeSpan operator+(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan a, TimeSpan b);
    friend TimeSpan operator-(TimeSpan span) { return Zero - span; }
    friend constexpr auto operator<=>(TimeSpan a, TimeSpan b) = default;

private:
    int64_t _ticks = 0;
};

constexpr TimeSpan TimeSpan::Zero{0};
constexpr TimeSpan TimeSpan::Min{INT64_MIN};
constexpr TimeSpan TimeSpan::Max{INT64_MAX};

/// Stands in files as its count of 100 ns.
template <>
struct CustomValue<TimeSpan> {
    static const CustomOperations Operations;
};

}  // namespace engine
