#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

// How an enemy shows that it is aimed at and hit.

namespace game {

class DamageTextController;
class HealthBar;
class IHighlightTaskConfigProvider;
class IHighlightWarmupService;
class RoundAttackZone;

/// The ring below the enemy that a character has chosen.
class TileEnemyView final : public GeneralEnemyView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(TileEnemyView)

private:
    void OnSetAsTarget();
    void OnLostAsTarget();
    void Bounce();

    Ref<RoundAttackZone> _tile;
    Tween _bounce;
};

class HighlightingEnemyView final : public GeneralEnemyView {
public:
    void Construct(Optional<IHighlightTaskConfigProvider> highlightConfigProvider,
                   Optional<IHighlightWarmupService> highlightWarmupService);

    /// As if it had been hit.
    void Highlight();

    void FillUnset() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _highlight.Kill(); }
    DECLARE_REFLECTION(HighlightingEnemyView)

private:
    Optional<HighlightEffect> _highlighting;
    Tween _highlight;
};

class HealthBarEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(HealthBarEnemyView)

private:
    Ref<HealthBar> _healthBar;
};

class DamageVisualizerEnemyView final : public GeneralEnemyView {
public:
    void Construct(Optional<DamageTextController> damageHandler) { _damageHandler = damageHandler; }

    void OnSubscribeEvents() override;
    REFLECT(DamageVisualizerEnemyView)

private:
    void OnDamageVisualize(int damage, bool isCritical, int critLevel);
    Ref<DamageTextController> _damageHandler;
};

/// A sound of its own for as long as it lives. Whoever beats it hears the silence.
class VoiceEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(VoiceEnemyView)

private:
    Ref<AudioSource> _voice;
};

/// A boss that can't be fought yet strikes the ground before her.
class BossCantFightEnemyView final : public GeneralEnemyView {
public:
    void FillUnset() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(BossCantFightEnemyView)

private:
    void OnForcePlayerAnimation(Vector3 direction);

    Ref<Animator> _enemyAnimator;
    Ref<ParticleSystem> _hitParticle;
    Tween _targetRotationTween;
};

}  // namespace game
