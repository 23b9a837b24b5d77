/*
 * Writes a server countdown into a label, or a waiting text with running dots while the time isn't
 * valid. Initialize subscribes to the countdown, whose news goes through UpdateTimer to ShowTime
 * or ShowRefreshing. Both write to the same label, so the dots' tween must be dead before a time
 * is shown.
 */
#include "game/economy/timers/UIServerTimeTimer.h"

namespace game {

DEFINE_REFLECTION(UIServerTimeTimer, NoBase, _timerLocalization, _refreshingLocalization, _text,
                  _useTotalHoursWhenNoDays, _localizationTimeParam, _updateDotInterval, _ease);
REGISTER_TYPE(UIServerTimeTimer);

namespace {

/// Dots that can't be seen keep the text as wide as it is with all three.
constexpr const char* Dots[] = {" .<color=#00000000>.</color><color=#00000000>.</color>",
                                " ..<color=#00000000>.</color>", " ...",
                                " <color=#00000000>.</color><color=#00000000>.</color><color=#00000000>.</color>"};

}  // namespace

void UIServerTimeTimer::Initialize(const Ref<ServerTimeTimerWithUpdate>& serverTime) {
    // Otherwise the former countdown would go on writing into the label beside the new one.
    if (_serverTime) _serverTime->OnLeftTimeChanged().Unsubscribe(Bind<&UIServerTimeTimer::UpdateTimer>(this));
    _serverTime = serverTime;
    _timer = New<FlexibleTimeSpanLocalizationFormatter>(_timerLocalization, _useTotalHoursWhenNoDays,
                                                        _localizationTimeParam);
    // Comes last because it notifies at once, and ShowTime already needs _timer.
    _serverTime->OnLeftTimeChanged().SubscribeAndNotify(Bind<&UIServerTimeTimer::UpdateTimer>(this));
}

void UIServerTimeTimer::OnEnable() {
    // The component may be enabled before Initialize has given it a countdown.
    if (_serverTime) _serverTime->ResumeUpdate();
}
void UIServerTimeTimer::OnDisable() {
    if (_serverTime) _serverTime->PauseUpdate();
}

void UIServerTimeTimer::UpdateTimer(const ServerTimeTimerWithUpdate::LeftTime& time) {
    time.IsValid ? ShowTime(time.Left) : ShowRefreshing();
}

void UIServerTimeTimer::ShowTime(TimeSpan left) {
    _refreshDotsTween.Kill();
    _timerState = TimerState::Ticking;
    _timer->UpdateTimer(left);
    _timerLocalization->SetupText(_text);
}

void UIServerTimeTimer::ShowRefreshing() {
    // Further invalid news must not start the dots anew.
    if (std::exchange(_timerState, TimerState::Refreshing) == TimerState::Refreshing) return;
    _refreshingLocalization->SetupText(_text);
    _refreshDotsTween = NewSequence();
    for (const char* dots : Dots) {
        _refreshDotsTween
            .AppendCallback(Bind(this,
                                 [this, text = _text->Text() + dots] {
                                     if (_text) _text->SetText(text);
                                 }))
            .AppendInterval(_updateDotInterval);
    }
    _refreshDotsTween.SetEase(_ease).SetLoops(-1);
}

}  // namespace game
