/*
 * Small views that turn events of the enemy's model into feedback: a ring, a glow, a health bar,
 * damage numbers, a voice and a boss's strike at the ground. They don't know of each other; each
 * subscribes to the model and drives its own component. Where a tween can be started again while
 * it runs, the view keeps its handle and deals with the old one first.
 */
#include "game/entities/enemies/views/FeedbackEnemyViews.h"

#include "engine/audio/AudioSource.h"
#include "engine/drawing/HighlightEffect.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/rendering/highlight/HighlightController.h"
#include "game/rendering/visuals/RoundAttackZone.h"

namespace game {

DEFINE_REFLECTION(TileEnemyView, NoBase, _tile)
DEFINE_REFLECTION(HighlightingEnemyView, NoBase, _highlighting)
DEFINE_REFLECTION(HealthBarEnemyView, NoBase, _healthBar)
DEFINE_REFLECTION(VoiceEnemyView, NoBase, _voice)
DEFINE_REFLECTION(BossCantFightEnemyView, NoBase, _enemyAnimator, _hitParticle)
REGISTER_TYPE(TileEnemyView);
REGISTER_TYPE(HighlightingEnemyView);
REGISTER_TYPE(HealthBarEnemyView);
// Has no DEFINE_REFLECTION above, as it lists no fields and uses REFLECT in its class.
REGISTER_TYPE(DamageVisualizerEnemyView);
REGISTER_TYPE(VoiceEnemyView);
REGISTER_TYPE(BossCantFightEnemyView);

// Ring

void TileEnemyView::OnInitializing() {
    _tile->SetSegmentCount(Model->EnemyConfig().Tile.TileSegmentCount, true);
    _tile->Deactivate();
}

void TileEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnSetAsTarget, Bind<&TileEnemyView::OnSetAsTarget>(this));
    subscriptions.Add(Model->OnLostAsTarget, Bind<&TileEnemyView::OnLostAsTarget>(this));
    // Death counts as losing the target, so a ring that is still shown goes away with the enemy.
    subscriptions.Add(Model->OnDead, Bind<&TileEnemyView::OnLostAsTarget>(this));
    subscriptions.Add(Model->OnDamaged, Bind<&TileEnemyView::Bounce>(this));
}

void TileEnemyView::OnUnsubscribeEvents() {
    _bounce.Kill(true);
    // The ring may be gone already when the subscriptions end. If it is there, it is deactivated
    // directly and not through Disappear.
    if (!_tile) return;
    _tile->StopFollowing();
    _tile->Deactivate();
}

void TileEnemyView::OnSetAsTarget() {
    const EnemyTileConfig& config = Model->EnemyConfig().Tile;
    _tile->Activate();
    _tile->SetRadius(config.EnemyAttackTileRadius, false);
    _tile->Follow(config.YOffset);
}

void TileEnemyView::OnLostAsTarget() {
    // Loss and death may both be reported, and an enemy may die without ever having been chosen. A
    // ring that is inactive has nothing to end.
    if (!_tile->Owner().IsActiveSelf()) return;
    _tile->StopFollowing();
    _tile->Disappear();
}

void TileEnemyView::Bounce() {
    const EnemyTileConfig& config = Model->EnemyConfig().Tile;
    // The last punch is ended before the next begins, so that quick hits don't leave two tweens
    // working on one scale. The punch has no Y part: the ring widens and stays flat.
    _bounce.Kill(true);
    _bounce = Tween::PunchScale(_tile->Owner().Transform(), {config.HitPower, 0, config.HitPower}, config.HitDuration)
                  .SetEase(config.HitCurve);
}

// Glow

void HighlightingEnemyView::Construct(Optional<IHighlightTaskConfigProvider> highlightConfigProvider,
                                      Optional<IHighlightWarmupService> highlightWarmupService) {
    if (!_highlighting) return;
    if (highlightConfigProvider) HighlightController::InitConfig(*_highlighting, highlightConfigProvider->Config());
    if (highlightWarmupService) highlightWarmupService->Enqueue(_highlighting);
}
void HighlightingEnemyView::FillUnset() {
    if (!_highlighting) _highlighting = Owner().GetBelow<HighlightEffect>(Inactive::Include);
}
void HighlightingEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnDamaged, Bind<&HighlightingEnemyView::Highlight>(this));
}
void HighlightingEnemyView::Highlight() {
    const EnemyDamageReceiveConfig& config = Model->EnemyConfig().EnemyDamageReceive;
    // The effect is optional, and this can also be called from outside without a hit.
    if (!_highlighting) return;
    // The previous flash is handed over and replaced by the returned one, which
    // OnUnsubscribeEvents kills.
    _highlight = HighlightController::PlayInnerGlowFlash(_highlighting, _highlight, config.HighlightIntension,
                                                         config.HighlightDuration, config.HighlightCurve, 2);
}

// Health bar

void HealthBarEnemyView::OnSubscribeEvents() {
    // Used for each OnHealthInit and once directly below, so the bar starts restored and hidden
    // even if that event came before the subscription.
    const auto reset = [this] {
        _healthBar->Restore();
        _healthBar->Deactivate();
    };
    subscriptions.Add(Model->OnHealthInit, Bind(this, reset));
    // The event gives the maximum first, the bar wants the current value first: (100, 30) becomes
    // UpdateHealth(30, 100).
    subscriptions.Add(Model->OnHealthUpdate,
                      Bind(this, [this](int max, int current) { _healthBar->UpdateHealth(current, max); }));
    subscriptions.Add(Model->OnDead, Bind(this, [this] { _healthBar->SmoothDeactivate(); }));
    reset();
}

// Numbers

void DamageVisualizerEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnDamageVisualize, Bind<&DamageVisualizerEnemyView::OnDamageVisualize>(this));
}
void DamageVisualizerEnemyView::OnDamageVisualize(int damage, bool isCritical, int critLevel) {
    if (!_damageHandler) return;
    // The offset comes from the character's settings, though the number appears at the enemy.
    const Vector3 offset = GameConfig::Instance->Character->CharacterDamageReceive.DamageOffset;
    _damageHandler->DamageVisualize(damage, Owner().Transform().Position() + offset, isCritical, critLevel, {});
}

// Voice

void VoiceEnemyView::OnSubscribeEvents() {
    // The sound starts with the subscription, not with an event, and stops at death or when the
    // subscriptions end, whichever is first.
    subscriptions.Add(Model->OnDead, Bind(this, [this] { _voice->Stop(); }));
    _voice->Play();
}
void VoiceEnemyView::OnUnsubscribeEvents() {
    if (_voice) _voice->Stop();
}

// Strong bosses

void BossCantFightEnemyView::FillUnset() {
    if (!_enemyAnimator) _enemyAnimator = Owner().GetBelow<Animator>(Inactive::Include);
}
void BossCantFightEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnForcePlayerAnimation, Bind<&BossCantFightEnemyView::OnForcePlayerAnimation>(this));
}
void BossCantFightEnemyView::OnForcePlayerAnimation(Vector3 direction) {
    constexpr float TurnTime = 0.15f;  // seconds
    _enemyAnimator->SetTrigger("HitGround");
    if (_hitParticle) _hitParticle->Play();
    const Ref<Transform> self(Owner().Transform());
    // A new strike drops the turn that is still running, or two tweens would pull the boss in
    // different directions.
    _targetRotationTween.Kill();
    // The direction is flattened so that the boss turns without tilting: (3, 2, 4) becomes (3, 0,
    // 4), and it looks at a point at its own height.
    _targetRotationTween =
        Tween::LookAt(self, self->Position() + ProjectOnPlane(direction, Vector3::Up), TurnTime).SetEase(Ease::InSine);
}

}  // namespace game
