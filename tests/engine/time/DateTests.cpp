/*
 * Checks time spans, dates and stopwatches at their limits: rounding, saturation, parsing, time
 * zones and the two sources of time. Spans and dates count ticks of 100 ns in 64 bits and stop at
 * their ends instead of wrapping around. The stopwatch tests use the program's one clock, first
 * driven by frames and then by the device, so the first of them has to hand it back as it found
 * it.
 */
#include "engine/time/ClockControl.h"
#include "engine/time/Stopwatch.h"

#include <cstdlib>
#include <thread>

namespace engine {
namespace {

using detail::ClockControl;

// For texts known to be valid: value() throws on one that Parse refuses, which fails the test.
DateTime At(std::string_view text) { return DateTime::Parse(text).value(); }

TEST(TimeSpans, RoundToMillisecondsAndStopAtTheEnds) {
    // Half a millisecond rounds away from zero on both sides, to 1 ms or 10,000 ticks; 0.49 ms
    // falls to zero.
    EXPECT_EQ(TimeSpan::FromSeconds(0.0005).Ticks(), 10000);
    EXPECT_EQ(TimeSpan::FromSeconds(-0.0005).Ticks(), -10000);
    EXPECT_EQ(TimeSpan::FromSeconds(0.00049), TimeSpan::Zero);
    EXPECT_EQ(TimeSpan::FromDays(1e300), TimeSpan::Max);
    EXPECT_EQ(TimeSpan::FromSeconds(-INFINITY), TimeSpan::Min);
    EXPECT_THROW(TimeSpan::FromSeconds(NAN), std::invalid_argument);
    EXPECT_EQ(TimeSpan::Max + TimeSpan::FromDays(1), TimeSpan::Max);
    EXPECT_EQ(TimeSpan::Min - TimeSpan::FromDays(1), TimeSpan::Min);
    // The lowest 64-bit number has no positive counterpart, so its negation stops at the highest.
    EXPECT_EQ(-TimeSpan::Min, TimeSpan::Max);
    EXPECT_EQ(TimeSpan::Max.Days(), 10675199);
}

TEST(TimeSpans, HaveTruncatedParts) {
    // 93784.9 s is 86400 + 2 * 3600 + 3 * 60 + 4.9, so one day, 2:03:04 and a rest that the parts
    // drop. In the negated span each part carries the sign.
    const TimeSpan span = TimeSpan::FromSeconds(93784.9);
    const auto parts = [](TimeSpan s) { return std::vector{s.Days(), s.Hours(), s.Minutes(), s.Seconds()}; };
    EXPECT_EQ(parts(span), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(parts(-span), (std::vector{-1, -2, -3, -4}));
    EXPECT_EQ(span.TotalSeconds(), 93784.9);
}

TEST(Dates, CountUnixSecondsOnBothSidesOf1970) {
    // Seconds are rounded down and not towards zero: half a second before 1970 belongs to second
    // -1.
    EXPECT_EQ((DateTime::FromUnixSeconds(0) - TimeSpan::FromSeconds(0.5)).UnixSeconds(), -1);
    EXPECT_EQ(At("2040-01-01").UnixSeconds(), 2208988800);
    EXPECT_EQ(DateTime::FromUnixSeconds(2208988800), At("2040-01-01"));
    EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MAX), DateTime::Max);
    EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MIN), DateTime::Min);
    EXPECT_EQ(DateTime::Max + TimeSpan::FromDays(1), DateTime::Max);
    EXPECT_EQ(DateTime::Min - TimeSpan::Max, DateTime::Min);
}

TEST(Dates, AsTextAndBack) {
    EXPECT_EQ(At("2031-04-05T06:07:08.1234567Z").ToText(), "2031-04-05T06:07:08.1234567Z");
    EXPECT_EQ(At("2031-04-05T06:07:08Z") - At("2031-04-05"), TimeSpan::FromSeconds(6 * 3600 + 7 * 60 + 8));
    EXPECT_EQ(At("2031-04-05T00:00:00.5Z") - At("2031-04-05"), TimeSpan::FromSeconds(0.5));
    EXPECT_EQ(DateTime::Min.ToText(), "0001-01-01T00:00:00.0000000Z");
    EXPECT_EQ(DateTime::Max.ToText(), "9999-12-31T23:59:59.9999999Z");
    EXPECT_EQ(At(DateTime::Max.ToText()), DateTime::Max);
    // Each text breaks one rule, among them: 2031 is no leap year, a year 0 doesn't exist, a time
    // needs its Z, a date alone must not have one, and a fraction has one to seven digits because
    // a tick is the seventh.
    for (const std::string_view text : {"", "2031", "2031-13-01", "2031-02-29", "0000-01-01", "2031-4-5", "2031-04-05Z",
                                        "2031-04-05T06:07:08.Z", "2031-04-05T24:00:00Z", "2031-04-05T06:07:08",
                                        "2031-04-05T06:07:08.12345678Z", "2031-04-05 ", "-031-04-05"}) {
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
    }
}

TEST(Dates, KnowTheirDay) {
    EXPECT_EQ(At("2031-12-31T23:59:00Z").Date(), At("2031-12-31"));
    EXPECT_EQ((At("2031-12-31T23:59:00Z") + TimeSpan::FromMinutes(2)).ToDateText(), "2032-01-01");
    // Days count from Sunday as 0 to Saturday as 6.
    EXPECT_EQ(At("2024-02-25").DayOfWeek(), 0);
    EXPECT_EQ(At("2024-03-02T23:00:00Z").DayOfWeek(), 6);
}

TEST(Dates, LocalTimeFollowsTheRulesOfTheDate) {
    const char* zone = std::getenv("TZ");
    // Copied, because setenv may invalidate the pointer that getenv returned.
    const std::string before = zone ? zone : "";
    // One hour ahead of UTC, two in summer: from the last Sunday of March to the last one of October.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    EXPECT_EQ(At("2031-01-05").ToLocal(), At("2031-01-05T01:00:00Z"));
    EXPECT_EQ(At("2031-07-05").ToLocal(), At("2031-07-05T02:00:00Z"));
    // The texts lie close to both changes, which happen at 01:00 UTC. In autumn the local hour
    // from 02:00 to 03:00 comes twice: 01:00:01Z is 02:00:01 local, which 00:00:01Z would be too,
    // and the way back has to choose the later one, in standard time.
    for (const std::string_view text : {"2031-01-05", "2031-07-05", "2031-03-30T00:59:59Z", "2031-03-30T01:00:00Z",
                                        "2031-10-25T23:59:59Z", "2031-10-26T01:00:01Z"}) {
        EXPECT_EQ(At(text).ToLocal().ToUtc().ToText(), At(text).ToText());
    }
    // The ends stand for themselves and aren't shifted by the zone; an hour added to the lowest
    // date would otherwise make it an ordinary one.
    EXPECT_EQ(DateTime::Min.ToLocal(), DateTime::Min);
    EXPECT_EQ(DateTime::Max.ToUtc(), DateTime::Max);
    // The zone belongs to the whole process, so a variable that wasn't set is removed again, not
    // left empty.
    zone ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
}

TEST(Stopwatches, FollowTheFramesUnderVirtualTimeWhateverTheDateDoes) {
    ClockControl::UseVirtualTime(true);
    ClockControl::SetDate(At("2031-04-05"));
    Stopwatch watch;
    watch.Start();
    ClockControl::BeginFrame(60);
    EXPECT_EQ(DateTime::UtcNow(), At("2031-04-05T00:01:00Z"));
    // The date jumps back by more than a year, yet the watch keeps its minute: it adds up frame
    // time and doesn't subtract dates.
    ClockControl::SetDate(At("2030-01-01"));
    EXPECT_EQ(DateTime::UtcNow(), At("2030-01-01"));
    EXPECT_EQ(watch.Elapsed(), TimeSpan::FromMinutes(1));
    watch.Stop();
    // This minute passes while the watch is stopped and doesn't count: 60 + 0.1 = 60.1 s in the
    // end.
    ClockControl::BeginFrame(60);
    watch.Start();
    ClockControl::BeginFrame(0.1);
    EXPECT_EQ(watch.Elapsed(), TimeSpan::FromSeconds(60.1));
    watch.Restart();
    EXPECT_EQ(watch.Elapsed(), TimeSpan::Zero);
    ClockControl::Reset();
    ClockControl::UseVirtualTime(false);
}

TEST(Stopwatches, AndDatesRunByTheDevice) {
    const DateTime before = DateTime::UtcNow();
    Stopwatch watch;
    watch.Start();
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    EXPECT_GE(watch.Elapsed(), TimeSpan::FromSeconds(0.002));
    EXPECT_GE(DateTime::UtcNow() - before, TimeSpan::FromSeconds(0.002));
    EXPECT_GT(before, At("2024-01-01"));
}

}  // namespace
}  // namespace engine
