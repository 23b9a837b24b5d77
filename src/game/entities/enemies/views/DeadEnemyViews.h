#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

// How a dead enemy falls and fades. All is undone before its next life.

namespace game {

class RagdollOperations;

/// Throws its body away from the blow, and lets the hero through for a moment.
class EnemyDeadPhysicObjectsView final : public GeneralEnemyView {
public:
    void Construct(Optional<PlayerCharacterController> player) { _player = player; }

    void FillUnset() override;
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { EndFall(); }
    DECLARE_REFLECTION(EnemyDeadPhysicObjectsView)

private:
    void HandleDead();
    void Fall();
    void HandleRestore();
    void EndFall();
    void LetPlayerThrough(bool isOn);
    Vector3 FallDirection() const;
    Routine PullDown();

    Ref<PlayerCharacterController> _player;
    Optional<RagdollOperations> _ragdollOperations;
    Optional<Animator> _animator;
    Ref<SceneObject> _blowWarning;  // that the animator shows
    float _forceStrength = 14;
    float _yDirection = 0.25f;
    float _gravityMultiplier = 2;
    float _gravityBoostDuration = 2;  // seconds
    TimerHandle _fall;
    RoutineHandle _pull;
    TimerHandle _playerBlocked;
    bool _isPassable = false;
};

/// Turns grey.
class DeathMaterialEnemyView final : public GeneralEnemyView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnDestroy() override { _fadeTween.Kill(); }
    DECLARE_REFLECTION(DeathMaterialEnemyView)

private:
    void HandleDead();
    void HandleRestore();
    void Show(float desaturation, float lightInfluence);

    std::vector<Ref<Renderer>> _renderers;
    float _targetDesaturation = 1;
    float _targetLightInfluence = 0;
    float _fadeDuration = 0.4f;  // seconds
    Ease _fadeEase = Ease::InQuad;
    Tween _fadeTween;
    bool _isDeathApplied = false;
};

/// A lying body has no shadow.
class ShadowFadeEnemyView final : public GeneralEnemyView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;
    DECLARE_REFLECTION(ShadowFadeEnemyView)

private:
    void CastShadows(bool isOn);

    float _fadeDuration = 0.35f;            // seconds
    std::vector<Ref<Renderer>> _renderers;  // that have one
    TimerHandle _fade;
};

}  // namespace game
