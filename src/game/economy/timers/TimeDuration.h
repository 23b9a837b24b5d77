#pragma once

namespace game {

/// A length of time as designers write it. 90 minutes are as good as an hour and a half.
struct TimeDuration {
    int Day = 0;
    int Hours = 0;
    int Minutes = 0;
    int Seconds = 0;

    TimeDuration() = default;
    explicit TimeDuration(int seconds)
        : Day(seconds / 86400), Hours(seconds / 3600 % 24), Minutes(seconds / 60 % 60), Seconds(seconds % 60) {}
    operator TimeSpan() const {
        return TimeSpan::FromSeconds(Day * 86400.0 + Hours * 3600.0 + Minutes * 60.0 + Seconds);
    }

    REFLECT(TimeDuration, Day, Hours, Minutes, Seconds)
};

/// A time span to the second, as records keep it.
struct SerializableTimeSpan {
    int Days = 0;
    int Hours = 0;
    int Minutes = 0;
    int Seconds = 0;

    SerializableTimeSpan() = default;
    explicit SerializableTimeSpan(TimeSpan span)
        : Days(span.Days()), Hours(span.Hours()), Minutes(span.Minutes()), Seconds(span.Seconds()) {}
    TimeSpan ToTimeSpan() const;
    /// 1d 02:03:04
    std::string ToString() const;

    REFLECT(SerializableTimeSpan, AS(Days, "_days"), AS(Hours, "_hours"), AS(Minutes, "_minutes"),
            AS(Seconds, "_seconds"))
};

}  // namespace game
