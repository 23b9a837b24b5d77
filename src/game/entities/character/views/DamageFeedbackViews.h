#pragma once

#include "game/core/Throttle.h"
#include "game/entities/character/model/CharacterView.h"

// What a character's wounds, healing, death and return look like.

namespace game {

class CutsceneManager;
class DamageTextController;
class HealthBar;
class IHighlightTaskConfigProvider;
class IHighlightWarmupService;

/// Numbers that rise from it.
class DamageVisualizerCharacterView final : public CharacterView {
public:
    void Construct(Optional<DamageTextController> damageHandler) { _damageHandler = damageHandler; }

    void OnSubscribeEvents() override;

private:
    void OnDamageVisualize(int damageValue);
    void OnHealingVisualize(int healingValue);
    Vector3 Place() const;

    Ref<DamageTextController> _damageHandler;
};

/// The bar above its head, which cutscenes hide.
class HealthBarCharacterView final : public CharacterView {
public:
    void Construct(Optional<CutsceneManager> cutsceneManager);

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(HealthBarCharacterView)

private:
    void CutsceneAction(bool isActivated);
    void OnDamaged(int current, int max);
    void OnHealthRecovered(int current, int max);
    void OnHealthOver();

    Ref<HealthBar> _healthBar;
};

/// It glows up when it is hit.
class HighlightCharacterView final : public CharacterView {
public:
    void Construct(Optional<IHighlightTaskConfigProvider> highlightConfigProvider,
                   Optional<IHighlightWarmupService> highlightWarmupService);

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    void FillUnset() override;
    DECLARE_REFLECTION(HighlightCharacterView)

private:
    void OnDamaged();

    Ref<HighlightEffect> _highlighter;
    Tween _highlight;
    Throttle _flashes;
};

/// Its body is squashed by strong hits and springs back.
class PhysicsCharacterView final : public CharacterView {
public:
    void OnSubscribeEvents() override;
    DECLARE_REFLECTION(PhysicsCharacterView)

private:
    void OnSimpleScale(float strange);

    Ref<Transform> _scaleTransform;
    Tween _scaleTween;
    Throttle _squashes;
};

/// Nobody touches or finds a dead one.
class LayerCharacterView final : public CharacterView {
public:
    void OnSubscribeEvents() override;

private:
    void OnHealthOver();
    void OnRestore();

    std::optional<int> _livingLayer;  // while it is dead
};

}  // namespace game
