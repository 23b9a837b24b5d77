/*
 * Runs the screens of a lost level: a plain restart, a reward for a video, and a countdown to a
 * revival. Each override calls its base first and then adds its own part, so the buttons are in
 * their base state before a subclass changes them. The reward click gives only a tap of feedback
 * here; the reward itself follows from OnRewardedAdShown.
 */
#include "game/ui/kit/LoseScreens.h"

#include "game/device/TapticFeedback.h"
#include "game/ui/kit/LevelScore.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(LoseUI, BaseEndScreenUI, _restartButton)
REGISTER_TYPE(LoseUI);
DEFINE_REFLECTION(BaseRewardLoseUI, LoseUI, _rewardButton, _noThanksButton, _noThanksButtonShowDelay)
DEFINE_REFLECTION(GetX3RewardLoseUI, BaseRewardLoseUI, _score, _scoreAnimationDelay)
REGISTER_TYPE(GetX3RewardLoseUI);
DEFINE_REFLECTION(ReviveTimerUI, NoBase, _timerBar, _timerText, _reviveSeconds)
REGISTER_TYPE(ReviveTimerUI);
DEFINE_REFLECTION(ReviveLoseUI, BaseRewardLoseUI, _reviveTimerUI)
REGISTER_TYPE(ReviveLoseUI);

void LoseUI::Init() {
    BaseEndScreenUI::Init();
    _restartButton->Subscribe(Bind<&LoseUI::OnRestartButtonClicked>(this));
}
void LoseUI::Show() {
    BaseEndScreenUI::Show();
    _restartButton->Interactable();
}
void LoseUI::Hide() {
    BaseEndScreenUI::Hide();
    // Hiding fades over some time, and the button must not take another click meanwhile.
    _restartButton->NonInteractable();
}
void LoseUI::OnRestartButtonClicked() {
    TapticFeedback::Selection();
    Hide();
}

void BaseRewardLoseUI::Init() {
    LoseUI::Init();
    _rewardButton->Subscribe(Bind<&BaseRewardLoseUI::OnRewardButtonClicked>(this));
    _noThanksButton->Subscribe(Bind<&BaseRewardLoseUI::OnNoThanksButtonClicked>(this));
}
// Begins with the offer alone: the refusal appears after _noThanksButtonShowDelay, and the restart
// button waits for OnRewardedAdShown.
void BaseRewardLoseUI::Show() {
    LoseUI::Show();
    _rewardButton->Interactable();
    _rewardButton->Activate();
    _noThanksButton->Deactivate();
    _restartButton->Deactivate();
    // A timer left from an earlier Show would bring the refusal up too soon.
    _noThanks.Cancel();
    _noThanks = After(_noThanksButtonShowDelay, Bind(this, [this] { _noThanksButton->Activate(); }));
}
void BaseRewardLoseUI::Hide() {
    LoseUI::Hide();
    _rewardButton->NonInteractable();
}
void BaseRewardLoseUI::OnRewardedAdShown() {
    _restartButton->Activate();
    _rewardButton->Deactivate();
    // Without this the refusal could still turn up beside the restart button.
    _noThanks.Cancel();
    _noThanksButton->Deactivate();
}

void GetX3RewardLoseUI::Show() {
    BaseRewardLoseUI::Show();
    PayOut(100);
}
void GetX3RewardLoseUI::OnRewardedAdShown() {
    BaseRewardLoseUI::OnRewardedAdShown();
    PayOut(200);
}
void GetX3RewardLoseUI::OnRewardButtonClicked() { TapticFeedback::Selection(); }
// AnimateScore comes first because it pays what is still due from the old score. If the video ends
// while the 100 is due, that is paid, then 200 is set, 300 together. The other way round, 200
// would be paid twice.
void GetX3RewardLoseUI::PayOut(float score) {
    _score->AnimateScore(_scoreAnimationDelay);
    _score->SetScore(score);
}

void ReviveLoseUI::Show() {
    BaseRewardLoseUI::Show();
    _reviveTimerUI->StartTimer();
}
void ReviveLoseUI::OnNoThanksButtonClicked() {
    BaseRewardLoseUI::OnNoThanksButtonClicked();
    _reviveTimerUI->StopTimer();
}
void ReviveLoseUI::OnRewardedAdShown() {
    BaseRewardLoseUI::OnRewardedAdShown();
    _reviveTimerUI->StopTimer();
}
void ReviveLoseUI::OnRewardButtonClicked() { TapticFeedback::Selection(); }

void ReviveTimerUI::StartTimer() {
    StopTimer();
    _timerRoutine = StartRoutine(CountDown());
}
// The bar's tween runs apart from the routine, so stopping the routine alone would let the bar
// slide on.
void ReviveTimerUI::StopTimer() {
    StopRoutine(_timerRoutine);
    _emptying.Kill();
}
Routine ReviveTimerUI::CountDown() {
    float remaining = _reviveSeconds;
    // Captured by reference, so each call prints the seconds left at that moment.
    const auto show = [&] { _timerText->SetText(Format("{0}", remaining)); };
    show();
    _timerBar->SetFillAmount(1);
    co_await Seconds(0.5);
    while (remaining > 0) {
        // The bar moves ahead of the text: from 10 it slides to 0.9 during a second, and only then
        // does the label say 9. Ten seconds take 10.5 with the pause before.
        --remaining;
        _emptying = Tween::Fill(_timerBar, remaining / _reviveSeconds, 1).SetEase(Ease::Linear);
        co_await Seconds(1);
        show();
        _shake.Kill(true);
        _shake = Tween::ShakeScale(_timerText->Owner().Transform(), 0.5f, Vector3::One * 0.5f, 10, 0);
    }
}

}  // namespace game
