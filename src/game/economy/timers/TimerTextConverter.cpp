/*
 * Turns a remaining time into a short countdown text in one of several layouts. SetFormat works
 * once per pattern: it checks the pattern and cuts it into four shorter ones, for days, hours,
 * minutes and bare seconds. GetFormatedText then only rounds, and either writes the clock form,
 * writes the total seconds, or lets Adaptive pick one of the prepared patterns by size.
 */
#include "game/economy/timers/TimerTextConverter.h"

#include "engine/math/Text.h"
#include "game/economy/timers/TimeDuration.h"
#include "game/localization/LocalizationService.h"

namespace game {

namespace {

constexpr std::string_view AllUnits = "{3} {0} {1} {2}";
// A fifth of a second. What is left at or below it counts as over, so 0.2 s reads as zero while
// 0.3 s still rounds up to 1.
constexpr TimeSpan NearlyOver(TimeSpan::TicksPerSecond / 5);

bool IsUsable(const std::string& pattern) {
    try {
        // A trial run with as many arguments as Adaptive passes, so a pattern that fails is found
        // at setup and not with every text.
        Format(pattern, "", "", "", "");
        return true;
    } catch (const FormatError& error) {
        Log::Error(Format("Timer text \"{0}\": {1}", pattern, error.what()));
        return false;
    }
}

std::string Without(std::string pattern, std::initializer_list<std::string_view> placeholders) {
    // Matches the exact characters, so a placeholder has to be written plainly: "{0}" is removed,
    // "{0:D2}" is not.
    for (const std::string_view placeholder : placeholders) pattern = Text::ReplaceAll(pattern, placeholder, "");
    return Text::Trim(Text::CollapseBlanks(pattern));
}

}  // namespace

std::string TimeUnitText(const std::string& code) {
    return code.empty() ? code : Localization::Text("time." + code, code);
}

TimeSpan SerializableTimeSpan::ToTimeSpan() const {
    return TimeSpan::FromSeconds(Days * 86400.0 + Hours * 3600.0 + Minutes * 60.0 + Seconds);
}
std::string SerializableTimeSpan::ToString() const {
    // Prints the fields as they stand, without carrying: 90 minutes stay 90 here, though
    // ToTimeSpan counts them as an hour and a half.
    return Format("{0}d {1:D2}:{2:D2}:{3:D2}", Days, Hours, Minutes, Seconds);
}

TimerTextConverter::TimerTextConverter(TimerFormat timerFormat, std::optional<std::string> timerTextFormat,
                                       std::string secondsTextCode, std::string minutesTextCode,
                                       std::string hoursTextCode, std::string daysTextCode) {
    // The other formats keep empty codes, for which TimeUnitText returns nothing, so None shows
    // bare numbers. A later SetFormat doesn't bring the letters back.
    if (timerFormat == TimerFormat::Adaptive || timerFormat == TimerFormat::TotalSeconds) {
        _secondsCode = std::move(secondsTextCode);
        _minutesCode = std::move(minutesTextCode);
        _hoursCode = std::move(hoursTextCode);
        _daysCode = std::move(daysTextCode);
    }
    SetFormat(timerFormat, std::move(timerTextFormat));
}

void TimerTextConverter::SetFormat(TimerFormat timerFormat, std::optional<std::string> timerTextFormat) {
    _format = timerFormat;
    const std::string pattern(timerTextFormat && IsUsable(*timerTextFormat) ? *timerTextFormat : AllUnits);
    _daysAndHours = Without(pattern, {"{1}", "{2}"});
    _hoursAndMinutes = Without(pattern, {"{3}", "{2}"});
    _minutesAndSeconds = Without(pattern, {"{3}", "{0}"});
    _secondsOnly = Without(pattern, {"{3}", "{0}", "{1}"});
}

std::string TimerTextConverter::GetFormatedText(TimeSpan time) const {
    if (time <= NearlyOver) time = TimeSpan::Zero;
    if (_format == TimerFormat::ColonSeparated) {
        return Format("{0}:{1:D2}:{2:D2}", TruncateToInt64(time.TotalHours()), time.Minutes(), time.Seconds());
    }
    // Rounding up comes before the split into units: 59.5 s becomes 60 and reads 1m 0s, never 60s.
    const int64_t seconds = CeilToInt64(time.TotalSeconds());
    return _format == TimerFormat::TotalSeconds ? std::to_string(seconds) + TimeUnitText(_secondsCode)
                                                : Adaptive(seconds);
}

std::string TimerTextConverter::Adaptive(int64_t seconds) const {
    const std::string days = std::to_string(seconds / 86400) + TimeUnitText(_daysCode);
    const std::string hours = std::to_string(seconds / 3600 % 24) + TimeUnitText(_hoursCode);
    const std::string minutes = std::to_string(seconds / 60 % 60) + TimeUnitText(_minutesCode);
    // 190800 s are 2 days and 5 hours. The pattern for days has lost {1} and {2}, so the minutes
    // and seconds passed along don't appear.
    const std::string& pattern = seconds >= 86400  ? _daysAndHours
                                 : seconds >= 3600 ? _hoursAndMinutes
                                 : seconds >= 60   ? _minutesAndSeconds
                                                   : _secondsOnly;
    return Format(pattern, hours, minutes, std::to_string(seconds % 60) + TimeUnitText(_secondsCode), days);
}

}  // namespace game
