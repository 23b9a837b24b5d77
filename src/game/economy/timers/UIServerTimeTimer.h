#pragma once

#include "game/economy/timers/ServerTimeTimer.h"
#include "game/localization/FlexibleTimeSpanLocalizationFormatter.h"

namespace game {

/// Shows what a countdown has left, or that the time is being asked for while it can't be trusted.
class UIServerTimeTimer final : public Component {
public:
    /// The countdown stays its owner's: this only follows it, and pauses its news while it isn't seen.
    void Initialize(const Ref<ServerTimeTimerWithUpdate>& serverTime);
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class TimerState { Ticking = 0, Refreshing = 1 };

    void UpdateTimer(const ServerTimeTimerWithUpdate::LeftTime& time);
    void ShowTime(TimeSpan left);
    void ShowRefreshing();

    Ptr<LocalizationTextFormatToLocalizationText> _timerLocalization;
    Ptr<LocalizationTextSetter> _refreshingLocalization;
    Ref<Label> _text;
    bool _useTotalHoursWhenNoDays = false;
    std::vector<TimeUnit> _localizationTimeParam;
    float _updateDotInterval = 0.2f;
    Ease _ease = Ease::Linear;

    TimerState _timerState = TimerState::Ticking;
    Sequence _refreshDotsTween;
    Ptr<FlexibleTimeSpanLocalizationFormatter> _timer;
    Ref<ServerTimeTimerWithUpdate> _serverTime;

    DECLARE_REFLECTION(UIServerTimeTimer)
};

}  // namespace game
