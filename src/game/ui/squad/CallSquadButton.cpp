/*
 * Calls the squad and shows whether it can be called, is on call or rests. SquadCallHelper holds
 * that state: its events and OnEnable lead to ShowState, which picks a look and its seconds for
 * Show to draw. A tap draws the call by itself, so HandleCalled passes over the event that the tap
 * caused.
 */
#include "game/ui/squad/CallSquadButton.h"

#include "game/economy/timers/TimerTextConverter.h"
#include "game/entities/squad/SquadCallHelper.h"
#include "game/entities/squad/SquadService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(CallSquadButton, NoBase, _button, _timerText, _activeTimerColor, _refreshTimerColor, _defaultVisual,
                  _refreshVisual, _activeVisual, _extraPulsePreset)
REGISTER_TYPE(CallSquadButton);

void CallSquadButton::Construct(SquadService& squad, Ref<UIInformer> informer) {
    _squad = &squad;
    _informer = std::move(informer);
}

void CallSquadButton::OnWake() {
    _pulser = PulseAnimator(Ref<Transform>(_button->Owner().Transform()));
    _button->Subscribe(Bind<&CallSquadButton::Tap>(this));
}

void CallSquadButton::OnEnable() {
    SquadCallHelper& calls = *_squad->CallHelper;
    _calls.Add(calls.OnSquadCalledEvent, Bind<&CallSquadButton::HandleCalled>(this));
    _calls.Add(calls.OnSquadCallRecalculatedEvent, Bind<&CallSquadButton::ShowState>(this));
    _calls.Add(calls.OnSquadCallFailed, Bind(this, [this] { Refuse(); }));
    ShowState();
}

void CallSquadButton::ShowState() {
    SquadCallHelper& calls = *_squad->CallHelper;
    // A call under way goes before the rest, so Refresh is shown only when no squad is called.
    if (calls.IsSquadCalled()) return Show(Look::Active, calls.ElapsedCallSecondsToInit());
    calls.IsInRefreshState() ? Show(Look::Refresh, calls.ElapsedRefreshSecondsToInit()) : Show(Look::Default);
}

void CallSquadButton::Show(Look look, float seconds) {
    // Written while _look is still the old one. Going from Active to a rest of 90 seconds gives
    // total seconds, and the next Show of the rest gives minutes.
    WriteTime(TruncateToInt(seconds));
    _look = look;
    _timerText->Owner().SetActive(look != Look::Default);
    _timerText->SetColor(look == Look::Active ? _activeTimerColor : _refreshTimerColor);
    // Each group keeps its own number in _fades, so that a new fade kills only the one of the same
    // group.
    Fade(0, _defaultVisual, look == Look::Default);
    Fade(1, _refreshVisual, look == Look::Refresh);
    Fade(2, _activeVisual, look == Look::Active);
    look == Look::Default ? _pulser.Pulse(_extraPulsePreset) : _pulser.Pulse();
}

/// Minutes only from one rest to the next.
void CallSquadButton::WriteTime(int seconds) {
    const bool hasMinutes = seconds > 59 && _look == Look::Refresh;
    const TimerTextConverter text(hasMinutes ? TimerFormat::Adaptive : TimerFormat::TotalSeconds);
    _timerText->SetText(text.GetFormatedText(TimeSpan::FromSeconds(seconds)));
}

void CallSquadButton::Fade(size_t index, const Ref<CanvasGroup>& group, bool isShown) {
    constexpr float Duration = 0.25f;
    // A fade-out that ran on would switch the group off at its end, though it may be wanted again
    // by now.
    _fades[index].Kill();
    // Switched on before it fades in, but off only once it has faded out, or the fade wouldn't be
    // seen.
    if (isShown) group->Owner().SetActive(true);
    _fades[index] = Tween::Fade(group, isShown ? 1.f : 0.f, Duration).SetEase(Ease::InSine);
    if (!isShown) _fades[index].OnComplete(Bind(group.Get(), [group] { group->Owner().SetActive(false); }));
}

void CallSquadButton::Tap() {
    // During a call or a rest the tap does nothing, without a message. Otherwise Refuse tells the
    // player why nobody comes.
    if (_look != Look::Default || Refuse()) return;
    // Set before the call, as its event may reach HandleCalled before OnSquadCalled returns.
    _isCalledByButton = true;
    _squad->CallHelper->OnSquadCalled();
    Show(Look::Active, SquadCallHelper::SquadCallDuration);
}

bool CallSquadButton::Refuse() {
    const bool isEmpty = _squad->IsSelectedSquadEmpty();
    // An empty squad and one with nobody alive are both refused, each with its own message. As the
    // handler of OnSquadCallFailed only the message counts, and the result is dropped.
    if (!isEmpty && _squad->IsAnyAliveActiveUnit()) return false;
    _informer->ShowMessage(isEmpty ? UIInformerMessageType::SquadEmpty : UIInformerMessageType::SquadDead);
    return true;
}

void CallSquadButton::HandleCalled() {
    // The exchange uses the mark up, so it covers one event and the next call from elsewhere is
    // drawn.
    if (!std::exchange(_isCalledByButton, false)) Show(Look::Active, SquadCallHelper::SquadCallDuration);
}

}  // namespace game
