/*
 * Chooses where rewards without a counter land, and animates the marker that receives them.
 * Markers register with the service, which prefers the latest override to the primary marker. When
 * an animation starts the service shows the primary marker if no override is registered, and when
 * it completes it hides the one that it showed.
 */
#include "game/lootbox/rewards/PrimaryRewardFlyTarget.h"

#include "game/assets/SOLoader.h"

namespace game {

DEFINE_REFLECTION(PrimaryRewardFlyTargetConfig, NoBase, ShowDuration, ShowScale, ShowEase, HideDuration, HideEase,
                  IconSize)
REGISTER_TYPE(PrimaryRewardFlyTargetConfig);
DEFINE_REFLECTION(PrimaryRewardFlyTargetMarker, NoBase, _canvasGroup)
REGISTER_TYPE(PrimaryRewardFlyTargetMarker);
DEFINE_REFLECTION(PrimaryRewardFlyTargetOverrideMarker, NoBase, _targetIcon)
REGISTER_TYPE(PrimaryRewardFlyTargetOverrideMarker);

// Loads on first use and keeps the result. If the loader finds nothing, the defaults of the class
// are kept instead, so the asset isn't asked for again.
const PrimaryRewardFlyTargetConfig& PrimaryRewardFlyTargetService::Config() const {
    if (!_config) _config = _loader.Load<PrimaryRewardFlyTargetConfig>(PrimaryRewardFlyTargetConfig::ConfigKey);
    if (!_config) _config = New<PrimaryRewardFlyTargetConfig>();
    return *_config;
}

Ref<Transform> PrimaryRewardFlyTargetService::FallbackPlace() const {
    // From the back, since the latest override counts; empty references are skipped. With neither
    // an override nor a marker the result is empty.
    for (auto place = _overrides.rbegin(); place != _overrides.rend(); ++place) {
        if (*place) return *place;
    }
    return _primaryMarker ? Ref<Transform>(_primaryMarker->Owner().Transform()) : Ref<Transform>();
}

void PrimaryRewardFlyTargetService::OnAnimationStarted() {
    if (!_overrides.empty() || !_primaryMarker) return;
    // Remembered apart from _primaryMarker, which another marker may replace before the animation
    // completes.
    _shown = _primaryMarker;
    _shown->Show();
}

// Whoever was shown is hidden again, also if something lies over it by now.
void PrimaryRewardFlyTargetService::OnAnimationCompleted() {
    if (const auto shown = std::exchange(_shown, {})) shown->Hide();
}

void PrimaryRewardFlyTargetMarker::FillUnset() {
    if (!_canvasGroup) _canvasGroup = Owner().Get<CanvasGroup>();
}
void PrimaryRewardFlyTargetOverrideMarker::FillUnset() {
    if (!_targetIcon) _targetIcon = Owner().Transform();
}

// With the default config it grows to 1.1 in 0.2 seconds while fading in, then settles at 1 in
// another 0.1.
void PrimaryRewardFlyTargetMarker::Show() {
    const PrimaryRewardFlyTargetConfig& config = _flyTargetService->Config();
    const Ref<Transform> root = Owner().Transform();
    _tween.Kill();
    _tween = NewSequence()
                 .Append(Tween::Scale(root, config.ShowScale, config.ShowDuration).SetEase(config.ShowEase))
                 .Join(Tween::Fade(_canvasGroup, 1, config.ShowDuration))
                 .Append(Tween::Scale(root, 1, config.ShowDuration / 2))
                 .SetUnscaled();
}

// SnapHidden is bound to the kill of this sequence, so that a hide cut short still ends at alpha 0
// and scale 0.
void PrimaryRewardFlyTargetMarker::Hide() {
    const PrimaryRewardFlyTargetConfig& config = _flyTargetService->Config();
    _tween.Kill();
    _tween = NewSequence()
                 .Append(Tween::Scale(Owner().Transform(), 0, config.HideDuration).SetEase(config.HideEase))
                 .Join(Tween::Fade(_canvasGroup, 0, config.HideDuration))
                 .OnKill(Bind<&PrimaryRewardFlyTargetMarker::SnapHidden>(this))
                 .SetUnscaled();
}

void PrimaryRewardFlyTargetMarker::SnapHidden() {
    _canvasGroup->SetAlpha(0);
    Owner().Transform().SetLocalScale({0, 0, 0});
}

}  // namespace game
