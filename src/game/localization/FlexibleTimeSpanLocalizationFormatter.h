#pragma once

#include "game/localization/LocalizationTextSetter.h"

namespace game {

enum class TimeUnit { Days = 0, Hours = 1, Minutes = 2, Seconds = 3, Milliseconds = 4 };
REFLECT_ENUM(TimeUnit, Days, Hours, Minutes, Seconds, Milliseconds);

/// Fills the placeholders of a text with a time, one for each unit. The numbers are drawn larger than what follows
/// them.
class FlexibleTimeSpanLocalizationFormatter final : public Object {
public:
    /// The placeholders come behind those that the text has already, until this object goes.
    FlexibleTimeSpanLocalizationFormatter(Ptr<LocalizationTextFormatToLocalizationText> text,
                                          bool useTotalHoursWhenNoDays, std::vector<TimeUnit> unitsInOrder);
    ~FlexibleTimeSpanLocalizationFormatter() override;
    void UpdateTimer(TimeSpan timeSpan);

private:
    int64_t ValueOf(TimeUnit unit, TimeSpan timeSpan) const;

    Ptr<LocalizationTextFormatToLocalizationText> _text;
    bool _useTotalHours;
    std::vector<TimeUnit> _units;
    std::vector<Ptr<FormatObject>> _ownedFormatObjects;  // one for each unit
};

}  // namespace game
