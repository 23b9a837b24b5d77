#pragma once

namespace game {

enum class TimerFormat {
    None = 0,           // as Adaptive, without the letters
    Adaptive = 1,       // the two largest units: 2d 5h, 3h 7m, 4m 6s, 43s
    TotalSeconds = 2,   // 126s
    ColonSeparated = 3  // 26:03:04
};

/// What the player reads for "d", "h", "m" and "s".
std::string TimeUnitText(const std::string& code);

/// Countdowns as short texts. A second that has begun is shown until it is over, so that 0s means the end.
class TimerTextConverter {
public:
    /// The text format is a pattern in which {3} stands for the days, {0} for the hours, {1} and {2} for minutes and
    /// seconds; what isn't shown falls out. Without one the units stand in a row.
    explicit TimerTextConverter(TimerFormat timerFormat = TimerFormat::Adaptive,
                                std::optional<std::string> timerTextFormat = {}, std::string secondsTextCode = "s",
                                std::string minutesTextCode = "m", std::string hoursTextCode = "h",
                                std::string daysTextCode = "d");

    /// Leaves the unit letters as they are.
    void SetFormat(TimerFormat timerFormat, std::optional<std::string> timerTextFormat = {});
    std::string GetFormatedText(TimeSpan time) const;

private:
    std::string Adaptive(int64_t seconds) const;

    TimerFormat _format;
    std::string _secondsCode, _minutesCode, _hoursCode, _daysCode;
    std::string _daysAndHours, _hoursAndMinutes, _minutesAndSeconds, _secondsOnly;  // what is left of the text format
};

}  // namespace game
