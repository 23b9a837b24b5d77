/*
 * Shows the progress to the next level and a counter of experience just gained, both driven by the
 * events of the level system. New experience moves the preview and then the bar; a level up fills
 * both and holds them until the next level has been shown, after which they fill again with the
 * remainder. All these moves share one sequence, so a newer one replaces whatever still runs,
 * along with its callback. The tweens built here ignore the time scale and go on while the game is
 * paused.
 */
#include "game/ui/level/CharacterLevelProgressBar.h"

#include "game/localization/LocalizationService.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(CharacterLevelProgressBar, NoBase, _group, _general, _preview, _levelCounter, _flick, _flickWay,
                  _flickAlpha, _flickDuration, _flickLoopDelay, _generalProgressDelay, _updateDuration, _nextLevelDelay)
REGISTER_TYPE(CharacterLevelProgressBar);
DEFINE_REFLECTION(ExperienceCountVisualizer, NoBase, _counterParent, _experienceCounter, _lifeTimeDuration)
REGISTER_TYPE(ExperienceCountVisualizer);

namespace {

// The punch swings around the scale it finds, so callers complete the last one first; started in
// mid-swing, the label would keep a wrong size.
Tween Bounce(const Ref<Label>& label) {
    return Tween::PunchScale(RectOf(label->Owner()), Vector3::One * 0.25f, 0.25f, 4).SetUnscaled();
}

}  // namespace

// _shownLevel is 0 until something has been drawn, so the first time only the present state is
// set. If the bar last showed level 3 and it is now 4, the change is played as if the event had
// just come.
void CharacterLevelProgressBar::OnEnable() {
    using Self = CharacterLevelProgressBar;
    const bool isShown = PublisherTuning::remoteConfig.Current().IsPerkSystemAvailable;
    _group->SetAlpha(isShown ? 1 : 0);
    _group->SetBlocksRaycasts(isShown);
    Shine();
    _subscriptions.Add(_levels->OnInitialized, Bind<&Self::ShowNow>(this));
    _subscriptions.Add(_levels->OnExperienceUpdated, Bind<&Self::HandleExperience>(this));
    // The flag holds off HandleExperience(), which would otherwise pull the full bar back to a
    // part.
    _subscriptions.Add(_levels->OnLevelUp, Bind(this, [this] {
                           _isChoosing = true;
                           FillTo(1);
                       }));
    _subscriptions.Add(_levels->OnNextLevel, Bind<&Self::HandleNextLevel>(this));
    // No next level follows that could lift the hold, so it is lifted here and the label changes
    // at once.
    _subscriptions.Add(_levels->OnMaxLevel, Bind(this, [this] {
                           _isChoosing = false;
                           FillTo(1);
                           ShowLevel(true);
                       }));
    // She chose on a screen that covered the bar.
    _shownLevel > 0 && _shownLevel < _levels->CurrentLevel() ? HandleNextLevel() : ShowNow();
}

// Killing the sequence also drops the callback that would have cleared _isChoosing, hence the
// reset by hand. The light is killed because each OnEnable() starts a new one.
void CharacterLevelProgressBar::OnDisable() {
    _subscriptions.Clear();
    _fill.Kill();
    _shine.Kill();
    _isChoosing = false;  // whoever comes back sees what is
}

void CharacterLevelProgressBar::ShowNow() {
    _general->SetFillAmount(Amount());
    _preview->SetFillAmount(Amount());
    ShowLevel(false);
}

// 30 of 120 give 0.25; more than the target still gives 1. A target of 0 or less counts as full
// and avoids the division.
float CharacterLevelProgressBar::Amount() const {
    const int target = _levels->TargetExperience();
    return target > 0 ? Clamp01(static_cast<float>(_levels->CurrentExperience()) / static_cast<float>(target)) : 1;
}

void CharacterLevelProgressBar::ShowLevel(bool isBouncing) {
    _shownLevel = _levels->CurrentLevel();
    _levelCounter->SetText(
        _levels->IsMaxLevel() ? "MAX" : Localization::Text("common.level_short", "Level {0}", _levels->CurrentLevel()));
    _bounce.Kill(true);
    if (isBouncing) _bounce = Bounce(_levelCounter);
}

void CharacterLevelProgressBar::HandleExperience(int, int) {
    if (!_isChoosing) FillTo(Amount());
}

void CharacterLevelProgressBar::HandleNextLevel() {
    _isChoosing = true;
    FillTo(0, Bind(this, [this] {
               ShowLevel(true);
               _fill = NewSequence();
               _fill.SetUnscaled();
               _fill.AppendInterval(_nextLevelDelay).AppendCallback(Bind(this, [this] {
                   _isChoosing = false;
                   FillTo(Amount());
               }));
           }));
}

void CharacterLevelProgressBar::FillTo(float amount, const Callback& onComplete) {
    // Killed without completing, so the callback of a move that was overtaken is not run. Both
    // images go on from where they stand.
    _fill.Kill();
    _fill = NewSequence();
    _fill.SetUnscaled();
    _fill.Append(Tween::Fill(_preview, amount, 0.1f));
    _fill.AppendInterval(_generalProgressDelay);
    _fill.Append(Tween::Fill(_general, amount, _updateDuration).SetEase(Ease::OutQuad));
    _fill.OnComplete(onComplete);
}

void CharacterLevelProgressBar::Shine() {
    constexpr float FadeShare = 0.3f;
    const float fade = _flickDuration * FadeShare;
    _flick->SetAlpha(0);
    _shine = NewSequence();
    // With the defaults the light runs from second 5 to 5.9, fading in until 5.27 and out from
    // 5.63. The insert needs the absolute time, as it overlaps the run.
    _shine.AppendInterval(_flickLoopDelay)
        .Append(Tween::AnchoredMoveX(RectOf(*_flick), _flickWay, _flickDuration).From(0))
        .Join(Tween::Fade(_flick, _flickAlpha, fade))
        .Insert(_flickLoopDelay + _flickDuration - fade, Tween::Fade(_flick, 0, fade));
    _shine.SetUnscaled().SetLoops(-1);
}

void ExperienceCountVisualizer::OnWake() {
    _counterParent->SetActive(false);
    _subscriptions.Add(_levels->OnExperienceAdded, Bind<&ExperienceCountVisualizer::Add>(this));
}

// Gains add up as long as each comes before the counter hides: 4 and then 5 show "+9 XP". Each one
// starts the wait afresh, and the sum returns to 0 only when the wait runs out.
void ExperienceCountVisualizer::Add(int experience) {
    _addedExperienceSum += experience;
    _experienceCounter->SetText(Format("+{0} XP", _addedExperienceSum));
    SetActiveWithAnimation(_counterParent, {}, true);
    _punch.Kill(true);
    _punch = Bounce(_experienceCounter);
    _hiding.Kill();
    _hiding = DelayedCall(_lifeTimeDuration, Bind(this,
                                                  [this] {
                                                      _addedExperienceSum = 0;
                                                      SetInactiveWithAnimation(_counterParent);
                                                  }))
                  .SetUnscaled();
}

}  // namespace game
