/*
 * Binds an image's fill, and in the derived class a label, to one ITimer at a time. SetTimer draws
 * the present state and then subscribes; from there ticks go through Follow, and the end goes
 * through Finish.
 */
#include "game/ui/panels/TimerProgressUI.h"

#include "game/economy/timers/ITimer.h"
#include "game/economy/timers/TimerTextConverter.h"

namespace game {

DEFINE_REFLECTION(TimerProgressUI, NoBase, _progress, _reversed)
DEFINE_REFLECTION(SimpleTimerUI, TimerProgressUI, _timeText)
REGISTER_TYPE(TimerProgressUI);
REGISTER_TYPE(SimpleTimerUI);

void TimerProgressUI::Activate() { Owner().SetActive(true); }
void TimerProgressUI::Deactivate() { Owner().SetActive(false); }

void TimerProgressUI::SetTimer(const Ptr<ITimer>& timer) {
    Release();
    if (!timer) {
        SetFill(0);
        return OnComplete();
    }
    _currentTimer = timer;
    SetFill(timer->Progress());
    OnTick(timer->Time());
    timer->OnTick.Add(Bind<&TimerProgressUI::Follow>(this));
    timer->AddCallback(Bind<&TimerProgressUI::Finish>(this));
}

// Follow skips ticks while the object is inactive, so the look is brought up to date here.
void TimerProgressUI::OnEnable() {
    if (_currentTimer) Follow(_currentTimer->Time());
}

void TimerProgressUI::Follow(TimeSpan timeLeft) {
    if (!_currentTimer || !IsActiveAndEnabled()) return;
    SetFill(_currentTimer->Progress());
    OnTick(timeLeft);
}

void TimerProgressUI::Finish() {
    // The timer is let go first, so OnComplete may set a new one without losing it again.
    Release();
    OnComplete();
}

void TimerProgressUI::Release() {
    const Ptr<ITimer> timer = std::exchange(_currentTimer, nullptr);
    if (!timer) return;
    timer->OnTick.Remove(Bind<&TimerProgressUI::Follow>(this));
    timer->RemoveCallback(Bind<&TimerProgressUI::Finish>(this));
}

void TimerProgressUI::SetFill(float progress) {
    // Reversed, a progress of 0.25 fills 0.75, and SetTimer without a timer fills the image whole.
    if (_progress) _progress->SetFillAmount(_reversed ? 1 - progress : progress);
}

void SimpleTimerUI::OnTick(TimeSpan timeLeft) {
    static const TimerTextConverter Convertor;
    if (_timeText) _timeText->SetText(Convertor.GetFormatedText(timeLeft));
}
void SimpleTimerUI::OnComplete() {
    if (_timeText) _timeText->SetText("");
}

}  // namespace game
