/*
 * Shows damage, healing, death and return through five independent views that listen to the same
 * character model. Each one adds its handlers in OnSubscribeEvents and reads its settings from the
 * character's config when an event comes. The number, bar, glow and squash views do nothing while
 * their target is unset. Glow and squash also hold back effects that would repeat too soon, and
 * the layer view remembers the living layer between death and return.
 */
#include "game/entities/character/views/DamageFeedbackViews.h"

#include "engine/drawing/HighlightEffect.h"
#include "engine/objects/Layers.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/rendering/highlight/HighlightController.h"
#include "game/story/cutscenes/CutsceneManager.h"

namespace game {

DEFINE_REFLECTION(HealthBarCharacterView, NoBase, _healthBar)
DEFINE_REFLECTION(HighlightCharacterView, NoBase, _highlighter)
DEFINE_REFLECTION(PhysicsCharacterView, NoBase, _scaleTransform)
REGISTER_TYPE(DamageVisualizerCharacterView);
REGISTER_TYPE(HealthBarCharacterView);
REGISTER_TYPE(HighlightCharacterView);
REGISTER_TYPE(PhysicsCharacterView);
REGISTER_TYPE(LayerCharacterView);

// Numbers

void DamageVisualizerCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnDamageVisualize, Bind<&DamageVisualizerCharacterView::OnDamageVisualize>(this));
    subscriptions.Add(Model->OnHealingVisualize, Bind<&DamageVisualizerCharacterView::OnHealingVisualize>(this));
}
Vector3 DamageVisualizerCharacterView::Place() const {
    return Owner().Transform().Position() + Model->CharacterConfig().CharacterDamageReceive.DamageOffset;
}
void DamageVisualizerCharacterView::OnDamageVisualize(int damageValue) {
    if (!_damageHandler) return;
    const Color color = Model->CharacterConfig().CharacterDamageReceive.DamageTextColor;
    _damageHandler->DamageVisualize(damageValue, Place(), false, 0, color);
}
void DamageVisualizerCharacterView::OnHealingVisualize(int healingValue) {
    if (_damageHandler) _damageHandler->HealingVisualize(healingValue, Place());
}

// Health bar

void HealthBarCharacterView::Construct(Optional<CutsceneManager> cutsceneManager) {
    // Added to the manager's own event, not to subscriptions, which hold the handlers of the
    // model's events.
    if (cutsceneManager) cutsceneManager->OnCutsceneActivate.Add(Bind<&HealthBarCharacterView::CutsceneAction>(this));
}
void HealthBarCharacterView::OnInitializing() {
    if (!_healthBar) return;
    // Restored before it is hidden, so that a character that lives again doesn't start with the
    // bar of its last life.
    _healthBar->Restore();
    _healthBar->Deactivate();
}
void HealthBarCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnHealthInit, Bind<&HealthBarCharacterView::OnInitializing>(this));  // it lives again
    subscriptions.Add(Model->OnDamaged, Bind<&HealthBarCharacterView::OnDamaged>(this));
    subscriptions.Add(Model->OnHealthOver, Bind<&HealthBarCharacterView::OnHealthOver>(this));
    subscriptions.Add(Model->OnHealthRecovered, Bind<&HealthBarCharacterView::OnHealthRecovered>(this));
}
void HealthBarCharacterView::CutsceneAction(bool isActivated) {
    // Only the extra alpha changes. Health updates still reach the bar during a cutscene, so it is
    // up to date when the alpha returns to 1.
    if (_healthBar) _healthBar->ExtraGroupAlpha(isActivated ? 0 : 1);
}
void HealthBarCharacterView::OnDamaged(int current, int max) {
    if (_healthBar) _healthBar->UpdateHealth(current, max);
}
void HealthBarCharacterView::OnHealthRecovered(int current, int max) {
    if (_healthBar) _healthBar->RecoverHealth(current, max);
}
void HealthBarCharacterView::OnHealthOver() {
    if (_healthBar) _healthBar->SmoothDeactivate();
}

// Glow

void HighlightCharacterView::Construct(Optional<IHighlightTaskConfigProvider> highlightConfigProvider,
                                       Optional<IHighlightWarmupService> highlightWarmupService) {
    if (!_highlighter) return;
    // The config goes in before the effect is queued, so that the warm-up meets it with its final
    // settings.
    if (highlightConfigProvider) HighlightController::InitConfig(*_highlighter, highlightConfigProvider->Config());
    if (highlightWarmupService) highlightWarmupService->Enqueue(_highlighter);
}
void HighlightCharacterView::FillUnset() {
    // A reference set beforehand wins; the search also takes in inactive objects.
    if (!_highlighter) _highlighter = Owner().GetBelow<HighlightEffect>(Inactive::Include);
}
void HighlightCharacterView::OnSubscribeEvents() {
    // Follows the event that shows damage numbers, not OnDamaged, and ignores the amount: a weak
    // hit glows like a strong one.
    subscriptions.Add(Model->OnDamageVisualize, Bind<&HighlightCharacterView::OnDamaged>(this));
}
void HighlightCharacterView::OnUnsubscribeEvents() { _highlight.Kill(); }

void HighlightCharacterView::OnDamaged() {
    const CharacterDamageReceiveConfig& config = Model->CharacterConfig().CharacterDamageReceive;
    // The throttle is asked only when there is something to light up. A hit it refuses leaves the
    // running glow untouched.
    if (!_highlighter || !_flashes.MayRepeat(config.EnemyDamageHighlightImpactReloadTime)) return;
    // The running flash is handed over and replaced by the new one, so _highlight holds the
    // latest, which OnUnsubscribeEvents kills.
    _highlight = HighlightController::PlayInnerGlowFlash(_highlighter, _highlight, config.HighlightIntension,
                                                         config.HighlightDuration, config.HighlightCurve, 2);
}

// Squash

void PhysicsCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnSimpleScale, Bind<&PhysicsCharacterView::OnSimpleScale>(this));
}
void PhysicsCharacterView::OnSimpleScale(float strange) {
    const CharacterDamageReceiveConfig& config = Model->CharacterConfig().CharacterDamageReceive;
    if (!_scaleTransform || !_squashes.MayRepeat(config.EnemyDamagesScaleImpactReloadTime)) return;
    // Killed only once a new squash is certain, so that two tweens never fight over the scale.
    // With strange at 0.8 the body jumps to 0.8 on all axes and eases to 1, whatever scale it had
    // before.
    _scaleTween.Kill();
    _scaleTween = Tween::Scale(_scaleTransform, 1, config.ScaleAnim.Duration)
                      .From(Vector3::One * strange)
                      .SetEase(config.ScaleAnim);
}

// Layer

void LayerCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnHealthOver, Bind<&LayerCharacterView::OnHealthOver>(this));
    subscriptions.Add(Model->OnRestore, Bind<&LayerCharacterView::OnRestore>(this));
}
void LayerCharacterView::OnHealthOver() {
    // Stored only once per death: a second call before the return would otherwise store Default as
    // the living layer. From layer 8, two calls still keep 8.
    if (!_livingLayer) _livingLayer = Owner().Layer();
    Owner().SetLayer(Layers::ByName("Default"));
}
void LayerCharacterView::OnRestore() {
    // A return without a death before it changes nothing. Emptying the value lets the next death
    // read the layer anew.
    if (_livingLayer) Owner().SetLayer(*_livingLayer);
    _livingLayer.reset();
}

}  // namespace game
