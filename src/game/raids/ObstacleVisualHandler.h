#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/audio/AudioData.h"

namespace game {

class DamageTextController;
class HealthBar;
class HpStageVisualHelper;
class SimpleHighlightHelper;

/// How a large thing shows that it is hit, broken and whole again.
class ObstacleVisualHandler final : public Object {
public:
    void Init(bool alwaysShowHpBar, Ref<DamageTextController> damageTexts, Ref<SoundHandler> sounds);

    /// With the health after the hit.
    void ShowHit(int damage, float health, float maxHealth);
    void ShowDeath();
    void ShowRevival(float health, float maxHealth);

    DECLARE_REFLECTION(ObstacleVisualHandler)

private:
    void Punch();
    void Shake();
    void RefreshHighlight();

    Ref<SimpleHighlightHelper> _highlight;
    Ref<Transform> _scaleTransform;
    Ref<Transform> _damageVisualizePoint;
    Ref<HealthBar> _healthBar;
    Ref<HpStageVisualHelper> _hpStageVisual;
    AnimationSet _hitScaleAnim;
    float _hitScaleFrom = 1.15f;
    float _hitScaleReloadTime = 0.1f;  // at least so many seconds between two of them, and between two shakes
    bool _enableShake = false;
    float _shakeDuration = 0.25f;
    float _shakeStrength = 0.15f;
    int _shakeVibrato = 10;
    float _shakeRandomness = 90;
    AudioDataBundle _hitSounds;  // heard with each punch
    bool _playDeadSound = false;
    Ptr<AudioData> _deadSoundAudioData;

    bool _alwaysShowHpBar = false;
    Ref<DamageTextController> _damageTextController;
    Ref<SoundHandler> _soundHandler;
    float _lastScaleImpactTime = -1000;
    float _lastShakeTime = -1000;
    Tween _scaleTween;
    Tween _shakeTween;
};

}  // namespace game
