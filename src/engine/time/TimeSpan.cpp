/*
 * Makes lengths of time from floating-point units and adds and subtracts them, stopping at Min or
 * Max on overflow. The From methods go through whole milliseconds: 1.5 s become 1500 ms and then
 * 15,000,000 ticks, but 0.0004 s become 0.
 */
#include "engine/time/TimeSpan.h"

#include "engine/math/Numbers.h"

namespace engine {

namespace {

TimeSpan FromMilliseconds(double milliseconds) {
    // Tested first, because not a number has no sign that could choose between Min and Max.
    if (std::isnan(milliseconds)) throw std::invalid_argument("Not a number is no length of time");
    constexpr int64_t TicksPerMillisecond = TimeSpan::TicksPerSecond / 1000;
    int64_t ticks = 0;
    if (!__builtin_mul_overflow(RoundToInt64(RoundAway(milliseconds)), TicksPerMillisecond, &ticks))
        return TimeSpan(ticks);
    return milliseconds < 0 ? TimeSpan::Min : TimeSpan::Max;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return FromMilliseconds(minutes * 60'000); }
TimeSpan TimeSpan::FromHours(double hours) { return FromMilliseconds(hours * 3'600'000); }
TimeSpan TimeSpan::FromDays(double days) { return FromMilliseconds(days * 86'400'000); }

TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(AddSaturated(a._ticks, b._ticks)); }

TimeSpan operator-(TimeSpan a, TimeSpan b) {
    int64_t ticks = 0;
    if (!__builtin_sub_overflow(a._ticks, b._ticks, &ticks)) return TimeSpan(ticks);
    // Subtracting overflows upwards only with a negative b, and downwards only with a positive
    // one.
    return b._ticks < 0 ? TimeSpan::Max : TimeSpan::Min;
}

}  // namespace engine
