#include "engine/time/DateTime.h"

#include "engine/math/Format.h"
#include "engine/math/Numbers.h"
#include "engine/time/ClockControl.h"

#include <charconv>
#include <chrono>
#include <ctime>

namespace engine {

namespace {

constexpr DateTime UnixStart{621'355'968'000'000'000};
constexpr int DaysBeforeUnixStart = 719162;

/// Under virtual time: what the clock of the frames is added to.
std::optional<DateTime> virtualStart;

TimeSpan VirtualTime() { return TimeSpan(RoundToInt64(Clock::Now(ClockKind::Unscaled) * TimeSpan::TicksPerSecond)); }

DateTime DeviceTime() {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    return DateTime::FromUnixSeconds(now.tv_sec) + TimeSpan(now.tv_nsec / 100);
}

TimeSpan ZoneOffset(DateTime utc) {
    const time_t seconds = utc.UnixSeconds();
    tm local{};
    tzset();  // the zone may have changed since the last call
    localtime_r(&seconds, &local);
    return TimeSpan(local.tm_gmtoff * TimeSpan::TicksPerSecond);
}

/// Takes a number of exactly so many digits off the text, and the character that stands in front of it.
bool Take(std::string_view& text, std::string_view prefix, size_t digits, int& number) {
    if (!text.starts_with(prefix)) return false;
    const std::string_view part = text.substr(prefix.size(), digits);
    const char* end = part.data() + part.size();
    if (part.size() != digits || !isdigit(part[0]) || std::from_chars(part.data(), end, number).ptr != end)
        return false;
    text.remove_prefix(prefix.size() + digits);
    return true;
}

}  // namespace

void detail::ClockControl::SetDate(DateTime now) { virtualStart = now - VirtualTime(); }

DateTime DateTime::UtcNow() {
    if (!detail::ClockControl::IsVirtualTime()) return DeviceTime();
    if (!virtualStart) detail::ClockControl::SetDate(DeviceTime());
    return *virtualStart + VirtualTime();
}

DateTime DateTime::LocalNow() { return UtcNow().ToLocal(); }

DateTime DateTime::ToLocal() const { return *this == Min || *this == Max ? *this : *this + ZoneOffset(*this); }

DateTime DateTime::ToUtc() const {
    if (*this == Min || *this == Max) return *this;
    // The offset belongs to the moment that is looked for. The first guess is at most a day away from it, and the
    // second one on the right side of a change to or from summer time.
    return *this - ZoneOffset(*this - ZoneOffset(*this));
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    int64_t ticks = 0;
    if (__builtin_mul_overflow(seconds, TimeSpan::TicksPerSecond, &ticks)) return seconds < 0 ? Min : Max;
    return UnixStart + TimeSpan(ticks);
}

int64_t DateTime::UnixSeconds() const {
    return _ticks / TimeSpan::TicksPerSecond - UnixStart._ticks / TimeSpan::TicksPerSecond;
}

std::string DateTime::ToDateText() const {
    const int days = static_cast<int>(_ticks / TicksPerDay) - DaysBeforeUnixStart;
    const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(days))};
    return Format("{0:D4}-{1:D2}-{2:D2}", static_cast<int>(date.year()), static_cast<unsigned>(date.month()),
                  static_cast<unsigned>(date.day()));
}

std::string DateTime::ToText() const {
    const TimeSpan time = *this - Date();
    return Format("{0}T{1:D2}:{2:D2}:{3:D2}.{4:D7}Z", ToDateText(), time.Hours(), time.Minutes(), time.Seconds(),
                  time.Ticks() % TimeSpan::TicksPerSecond);
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    int year = 0, month = 0, day = 0;
    if (!Take(text, "", 4, year) || !Take(text, "-", 2, month) || !Take(text, "-", 2, day)) return std::nullopt;
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (!date.ok() || year == 0) return std::nullopt;
    const int64_t days = std::chrono::sys_days(date).time_since_epoch().count() + DaysBeforeUnixStart;
    const DateTime midnight(days * TicksPerDay);
    if (text.empty()) return midnight;

    int hour = 0, minute = 0, second = 0, fraction = 0;
    if (!Take(text, "T", 2, hour) || !Take(text, ":", 2, minute) || !Take(text, ":", 2, second)) return std::nullopt;
    if (hour > 23 || minute > 59 || second > 59) return std::nullopt;
    if (text.starts_with('.')) {
        const size_t decimals = text.size() - 2;  // between the point and the "Z"
        if (decimals < 1 || decimals > 7 || !Take(text, ".", decimals, fraction)) return std::nullopt;
        for (size_t i = decimals; i < 7; ++i) fraction *= 10;
    }
    if (text != "Z") return std::nullopt;
    return midnight + TimeSpan((hour * 3600 + minute * 60 + second) * TimeSpan::TicksPerSecond + fraction);
}

}  // namespace engine
