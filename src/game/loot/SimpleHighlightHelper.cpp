/*
 * Drives one highlight effect in two ways: a hit flashes an overlay that fades out, and an
 * observation plays the configured glow. Both keep their tween in the same field, so that a new
 * one can take the place of the old. Without an effect, both do nothing.
 */
#include "game/loot/SimpleHighlightHelper.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/config/GameConfig.h"
#include "game/loot/LootableObjectConfig.h"
#include "game/rendering/highlight/HighlightTaskConfig.h"

namespace game {

DEFINE_REFLECTION(SimpleHighlightHelper, NoBase, _highlighting)
REGISTER_TYPE(SimpleHighlightHelper);

void SimpleHighlightHelper::FillUnset() {
    // Only fills a gap: an effect that is already set stays.
    if (!_highlighting) _highlighting = Owner().GetBelow<HighlightEffect>(Inactive::Include);
}

void SimpleHighlightHelper::Construct(Optional<IHighlightTaskConfigProvider> configProvider,
                                      Optional<IHighlightWarmupService> warmup) {
    _configProvider = configProvider;
    if (!_highlighting) return;
    if (configProvider) HighlightController::InitConfig(*_highlighting, configProvider->Config());
    if (warmup) warmup->Enqueue(_highlighting);
}

// Needs _highlighting, which its callers check.
void SimpleHighlightHelper::SetHighlightingEnabled(bool isOn) {
    _isHighlightingActive = isOn;
    _highlighting->SetHighlighted(isOn);
    _highlighting->SetEnabled(isOn);
}

void SimpleHighlightHelper::RefreshHighlightRenderers() {
    if (!_highlighting) return;
    _highlighting->Refresh();
    // The refreshed effect is given the remembered state again.
    SetHighlightingEnabled(_isHighlightingActive);
}

void SimpleHighlightHelper::HitHighlight() {
    if (!_highlighting) return;
    const LootableHighlightBlock& config = GameConfig::Instance->LootableObject->Highlight;
    // The old glow goes first, because killing a hit's tween switches highlighting off and would
    // undo the next line.
    _glow.Kill(true);
    SetHighlightingEnabled(true);
    _highlighting->SetGlow(0);
    _highlighting->SetOutlineOn(false);
    _highlighting->SetOverlayColor(config.HighlightColor);
    _glow = Tween::Value(config.HighlightIntension, 0.f, config.HighlightAnimation.Duration,
                         Bind(this, [this](float strength) { _highlighting->SetOverlay(strength); }))
                .SetEase(config.HighlightAnimation)
                .OnKill(Bind(this, [this] { SetHighlightingEnabled(false); }));
}

void SimpleHighlightHelper::ObserveHighlight() {
    if (!_highlighting || !_configProvider) return;
    // A hit before this may have left the outline off.
    _highlighting->SetOutlineOn(true);
    _glow = HighlightController::PlayObserveGlow(_highlighting, _glow, _configProvider->Config());
}

}  // namespace game
