/*
 * Turns reports of the transport's health into a bar that appears when health is low and flashes
 * when it falls. SetTransportHp compares each report with the one before it, picks the normal or
 * the danger bar, and drives Show and ShowBite. The button works apart from this and sends the
 * camera to the bound target.
 */
#include "game/ui/hud/TransportHpView.h"

#include "game/entities/character/CameraEvents.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/CardProgressBar.h"

namespace game {

DEFINE_REFLECTION(TransportHpView, NoBase, _content, _flashing, _biteColor, _focusButton, _normalProgressBar,
                  _dangerProgressBar)
REGISTER_TYPE(TransportHpView);

void TransportHpView::OnWake() {
    // A report may come before waking; its content must then stay visible.
    if (!_isShown) _content->SetActive(false);
    _restColor = _flashing->Color();
    _focusButton->Subscribe(Bind<&TransportHpView::FocusTransport>(this));
}

void TransportHpView::SetTransportHp(int currentHp, int maxHp) {
    constexpr float ShowThreshold = 0.85f;
    constexpr float DangerThreshold = 0.35f;
    // Without a maximum the share counts as full, which hides the bar and avoids dividing by zero.
    const float share = maxHp > 0 ? static_cast<float>(currentHp) / static_cast<float>(maxHp) : 1;
    // Stored before the early return, so losses while hidden are counted too. Going from 90 to 80
    // of 100 shows the bar and flashes at once; healing from 50 to 60 only updates it.
    const bool isBitten = currentHp < std::exchange(_shownHp, currentHp);
    if (share >= ShowThreshold) return Hide();
    // Of 100, 85 is hidden, 84 to 36 use the normal bar, and 35 or less the danger bar.
    const bool isDanger = share <= DangerThreshold;
    _normalProgressBar->Owner().SetActive(!isDanger);
    _dangerProgressBar->Owner().SetActive(isDanger);
    (isDanger ? _dangerProgressBar : _normalProgressBar)->SetCardInfo(currentHp, maxHp);
    Show(true);
    if (isBitten) ShowBite();
}

/// The player mostly looks elsewhere then.
void TransportHpView::ShowBite() {
    // One bite holds the sequence for 0.9 seconds, pause included, and losses within that time add
    // no flash.
    if (_bite.IsPlaying()) return;  // many bite at once
    constexpr float Duration = 0.5f;
    constexpr float Pause = 0.4f;
    _bite = NewSequence();
    _bite.Append(Tween::Tint(_flashing, _restColor, Duration).From(_biteColor).SetEase(Ease::OutQuad))
        .Join(Tween::PunchPosition(_content->Transform(), {12, 0, 0}, Duration, 8))
        .AppendInterval(Pause);
}

void TransportHpView::Show(bool isShown) {
    // Health reports call this again and again; only a change of state may start an animation.
    if (std::exchange(_isShown, isShown) == isShown) return;
    isShown ? SetActiveWithAnimation(_content) : SetInactiveWithAnimation(_content);
}

void TransportHpView::FocusTransport() {
    EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {_focusTarget}, .Stay = 2, .CanWait = false});
}

}  // namespace game
