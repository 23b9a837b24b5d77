/*
 * Swaps sprites to show stars won, stages passed and the state of a level's icon. The stars and
 * stages keep no progress of their own: the caller passes it in, and the sprites are the only
 * trace. The level icon also runs two endless tweens, which its state setters start or stop.
 */
#include "game/ui/kit/LevelProgress.h"

namespace game {

DEFINE_REFLECTION(StarsUI, NoBase, _stars, _starIcon, _starBackgroundIcon)
REGISTER_TYPE(StarsUI);
DEFINE_REFLECTION(Stage, NoBase, Image, InactiveSprite, InProgressSprite, DoneSprite)
DEFINE_REFLECTION(StageProgress, NoBase, _stages)
REGISTER_TYPE(StageProgress);
DEFINE_REFLECTION(LevelInProgressBarUI, NoBase, _icon, _activeSprite, _inactiveSprite, _completedSprite, _pulseDuration,
                  _minPulseAlpha, _maxPulseAlpha, _minPulseScale, _maxPulseScale, _pulseEase)
REGISTER_TYPE(LevelInProgressBarUI);

void StarsUI::SetCount(int count) {
    // With 3 stars and a count of 2, indices 0 and 1 are lit. A count above the number of stars
    // lights them all, zero or less none.
    for (int i = 0; i < static_cast<int>(_stars.size()); ++i) {
        _stars[static_cast<size_t>(i)]->SetSprite(i < count ? _starIcon : _starBackgroundIcon);
    }
}

void StageProgress::ResetStages() {
    for (const Stage& stage : _stages) stage.Image->SetSprite(stage.InactiveSprite);
    if (!_stages.empty()) _stages.front().Image->SetSprite(_stages.front().InProgressSprite);
}
// Stage 1 of 3 marks index 0 as done and index 1 as under way. The last stage has no follower, so
// it returns early.
void StageProgress::EndStage(int stage) {
    const int count = static_cast<int>(_stages.size());
    if (stage < 1 || stage > count) return;
    const Stage& done = _stages[static_cast<size_t>(stage - 1)];
    done.Image->SetSprite(done.DoneSprite);
    if (stage == count) return;
    const Stage& next = _stages[static_cast<size_t>(stage)];
    next.Image->SetSprite(next.InProgressSprite);
}

void LevelInProgressBarUI::OnWake() { _startScale = _icon->Owner().Transform().LocalScale(); }
void LevelInProgressBarUI::SetActive() {
    _icon->SetSprite(_activeSprite);
    PulseStart();
}
void LevelInProgressBarUI::SetInactive() {
    PulseStop();
    _icon->SetSprite(_inactiveSprite);
}
void LevelInProgressBarUI::SetCompleted() {
    PulseStop();
    _icon->SetSprite(_completedSprite);
}

// Stops first, so a second call doesn't lay new tweens over the old. By default the alpha goes
// from 1 to 0.6 and back in one second.
void LevelInProgressBarUI::PulseStart() {
    PulseStop();
    const auto breathe = [this](Tween tween) { return tween.SetEase(_pulseEase).SetLoops(-1, LoopType::Yoyo); };
    _pulseTween = breathe(Tween::Fade(_icon, _minPulseAlpha, _pulseDuration).From(_maxPulseAlpha));
    _scaleTween = breathe(
        Tween::Scale(_icon->Owner().Transform(), _maxPulseScale, _pulseDuration).From(Vector3::One * _minPulseScale));
}
void LevelInProgressBarUI::PulseStop() {
    _pulseTween.Kill();
    _scaleTween.Kill();
    // A killed tween leaves the icon wherever it was, so alpha and scale are put back by hand.
    _icon->SetAlpha(1);
    _icon->Owner().Transform().SetLocalScale(_startScale);
}

}  // namespace game
