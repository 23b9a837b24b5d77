/*
 * Shows a time in a localized text by lending it one format object for each unit. The constructor
 * adds them to the text's list, UpdateTimer rewrites their contents, and the destructor takes them
 * out again. Units and format objects share their indexes, so both lists must keep their order.
 */
#include "game/localization/FlexibleTimeSpanLocalizationFormatter.h"

namespace game {

FlexibleTimeSpanLocalizationFormatter::FlexibleTimeSpanLocalizationFormatter(
    Ptr<LocalizationTextFormatToLocalizationText> text, bool useTotalHoursWhenNoDays,
    std::vector<TimeUnit> unitsInOrder)
    : _text(std::move(text)), _units(std::move(unitsInOrder)) {
    // Set here because it needs _units, which is initialized after it. Without days, 1 day and 2
    // hours can show as 26 hours instead of 2.
    _useTotalHours = useTotalHoursWhenNoDays && std::ranges::count(_units, TimeUnit::Days) == 0;
    for (size_t i = 0; i < _units.size(); ++i) {
        const auto placeholder = New<FormatObject>();
        placeholder->Index = static_cast<int>(i);
        _ownedFormatObjects.push_back(placeholder);
        _text->AdditionalFormatObjectsToText.push_back(placeholder);
    }
}

FlexibleTimeSpanLocalizationFormatter::~FlexibleTimeSpanLocalizationFormatter() {
    for (const Ptr<FormatObject>& placeholder : _ownedFormatObjects) {
        // Removes just the objects added here; others in the list stay.
        std::erase(_text->AdditionalFormatObjectsToText, placeholder);
    }
}

void FlexibleTimeSpanLocalizationFormatter::UpdateTimer(TimeSpan timeSpan) {
    for (size_t i = 0; i < _units.size(); ++i) {
        _ownedFormatObjects[i]->TextToField = Format("<size=100%>{0}<size=80%>", ValueOf(_units[i], timeSpan));
    }
}

int64_t FlexibleTimeSpanLocalizationFormatter::ValueOf(TimeUnit unit, TimeSpan timeSpan) const {
    switch (unit) {
        case TimeUnit::Days:
            return timeSpan.Days();
        case TimeUnit::Hours:
            return _useTotalHours ? FloorToInt64(timeSpan.TotalHours()) : timeSpan.Hours();
        case TimeUnit::Minutes:
            return timeSpan.Minutes();
        case TimeUnit::Seconds:
            return timeSpan.Seconds();
        default:
            // Milliseconds end up here and show as 0.
            return 0;
    }
}

}  // namespace game
