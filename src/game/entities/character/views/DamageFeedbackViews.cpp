#include "game/entities/character/views/DamageFeedbackViews.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/HighlightEffect.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Transform.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/story/CutsceneManager.h"
#include "game/tasks/HighlightController.h"

namespace game {

DEFINE_REFLECTION(HealthBarCharacterView, NoBase, AS(_healthBar, "HealthBar"))
DEFINE_REFLECTION(HighlightCharacterView, NoBase, AS(_highlighter, "Highlighter"))
DEFINE_REFLECTION(PhysicsCharacterView, NoBase, AS(_scaleTransform, "ScaleTransform"))
REGISTER_TYPE(DamageVisualizerCharacterView);
REGISTER_TYPE(HealthBarCharacterView);
REGISTER_TYPE(HighlightCharacterView);
REGISTER_TYPE(PhysicsCharacterView);
REGISTER_TYPE(LayerCharacterView);

// Numbers

void DamageVisualizerCharacterView::OnSubscribeEvents() {
    Model->OnDamageVisualize.Add(Bind<&DamageVisualizerCharacterView::OnDamageVisualize>(this));
    Model->OnHealingVisualize.Add(Bind<&DamageVisualizerCharacterView::OnHealingVisualize>(this));
}
void DamageVisualizerCharacterView::OnUnsubscribeEvents() {
    Model->OnDamageVisualize.Remove(Bind<&DamageVisualizerCharacterView::OnDamageVisualize>(this));
    Model->OnHealingVisualize.Remove(Bind<&DamageVisualizerCharacterView::OnHealingVisualize>(this));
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
    if (cutsceneManager) cutsceneManager->OnCutsceneActivate.Add(Bind<&HealthBarCharacterView::CutsceneAction>(this));
}
void HealthBarCharacterView::OnInitializing() {
    if (!_healthBar) return;
    _healthBar->Init();
    _healthBar->Deactivate();
}
void HealthBarCharacterView::OnSubscribeEvents() {
    Model->OnDamaged.Add(Bind<&HealthBarCharacterView::OnDamaged>(this));
    Model->OnHealthOver.Add(Bind<&HealthBarCharacterView::OnHealthOver>(this));
    Model->OnHealthRecovered.Add(Bind<&HealthBarCharacterView::OnHealthRecovered>(this));
}
void HealthBarCharacterView::OnUnsubscribeEvents() {
    Model->OnDamaged.Remove(Bind<&HealthBarCharacterView::OnDamaged>(this));
    Model->OnHealthOver.Remove(Bind<&HealthBarCharacterView::OnHealthOver>(this));
    Model->OnHealthRecovered.Remove(Bind<&HealthBarCharacterView::OnHealthRecovered>(this));
}

void HealthBarCharacterView::CutsceneAction(bool isActivated) {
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
    if (highlightConfigProvider) HighlightController::InitConfig(*_highlighter, highlightConfigProvider->Config());
    if (highlightWarmupService) highlightWarmupService->Enqueue(_highlighter);
}
void HighlightCharacterView::FillUnset() {
    if (!_highlighter) _highlighter = Owner().GetBelow<HighlightEffect>(Inactive::Include);
}
void HighlightCharacterView::OnSubscribeEvents() {
    Model->OnDamageVisualize.Add(Bind<&HighlightCharacterView::OnDamaged>(this));
}
void HighlightCharacterView::OnUnsubscribeEvents() {
    Model->OnDamageVisualize.Remove(Bind<&HighlightCharacterView::OnDamaged>(this));
    _highlight.Kill();
}

void HighlightCharacterView::OnDamaged() {
    const CharacterDamageReceiveConfig& config = Model->CharacterConfig().CharacterDamageReceive;
    if (!_highlighter || !_flashes.MayRepeat(config.EnemyDamageHighlightImpactReloadTime)) return;
    _highlight = HighlightController::PlayInnerGlowFlash(_highlighter, _highlight, config.HighlightIntension,
                                                         config.HighlightDuration, config.HighlightCurve, 2);
}

// Squash

void PhysicsCharacterView::OnSubscribeEvents() {
    Model->OnSimpleScale.Add(Bind<&PhysicsCharacterView::OnSimpleScale>(this));
}
void PhysicsCharacterView::OnUnsubscribeEvents() {
    Model->OnSimpleScale.Remove(Bind<&PhysicsCharacterView::OnSimpleScale>(this));
}

void PhysicsCharacterView::OnSimpleScale(float strange) {
    const CharacterDamageReceiveConfig& config = Model->CharacterConfig().CharacterDamageReceive;
    if (!_scaleTransform || !_squashes.MayRepeat(config.EnemyDamagesScaleImpactReloadTime)) return;
    _scaleTween.Kill();
    _scaleTween = Tween::Scale(_scaleTransform, 1, config.ScaleAnim.Duration)
                      .From(Vector3::One * strange)
                      .SetEase(config.ScaleAnim);
}

// Layer

void LayerCharacterView::OnSubscribeEvents() {
    Model->OnHealthOver.Add(Bind<&LayerCharacterView::OnHealthOver>(this));
    Model->OnRestore.Add(Bind<&LayerCharacterView::OnRestore>(this));
}
void LayerCharacterView::OnUnsubscribeEvents() {
    Model->OnHealthOver.Remove(Bind<&LayerCharacterView::OnHealthOver>(this));
    Model->OnRestore.Remove(Bind<&LayerCharacterView::OnRestore>(this));
}

void LayerCharacterView::OnHealthOver() {
    if (!_livingLayer) _livingLayer = Owner().Layer();
    Owner().SetLayer(Layers::ByName("Default"));
}
void LayerCharacterView::OnRestore() {
    if (_livingLayer) Owner().SetLayer(*_livingLayer);
    _livingLayer.reset();
}

}  // namespace game
