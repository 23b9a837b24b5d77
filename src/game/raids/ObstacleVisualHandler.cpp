/*
 * Plays what is seen and heard when a large thing is hit, dies or is revived. Init comes first, as
 * it hands over the sounds and damage texts and decides how the health bar behaves. The scene
 * references may be unset, and their part is then skipped. A new stage swaps the visible shape, so
 * its event leads back to RefreshHighlight.
 */
#include "game/raids/ObstacleVisualHandler.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/weapons/DamageTextController.h"
#include "game/entities/weapons/HealthBar.h"
#include "game/loot/SimpleHighlightHelper.h"
#include "game/raids/HpStageVisualHelper.h"

namespace game {

DEFINE_REFLECTION(ObstacleVisualHandler, NoBase, _highlight, _scaleTransform, _damageVisualizePoint, _healthBar,
                  _hpStageVisual, _hitScaleAnim, _hitScaleFrom, _hitScaleReloadTime, _enableShake, _shakeDuration,
                  _shakeStrength, _shakeVibrato, _shakeRandomness, _hitSounds, _playDeadSound, _deadSoundAudioData)

void ObstacleVisualHandler::Init(bool alwaysShowHpBar, Ref<DamageTextController> damageTexts,
                                 Ref<SoundHandler> sounds) {
    _alwaysShowHpBar = alwaysShowHpBar;
    _damageTextController = std::move(damageTexts);
    _soundHandler = std::move(sounds);
    if (_healthBar) _healthBar->Init();
    if (_hpStageVisual) {
        // Done before subscribing, so setting the first stage doesn't call RefreshHighlight.
        _hpStageVisual->Reset();
        _hpStageVisual->OnStageChanged.Add(Bind<&ObstacleVisualHandler::RefreshHighlight>(this));
    }
    if (_healthBar && !alwaysShowHpBar) _healthBar->Deactivate();
}

void ObstacleVisualHandler::RefreshHighlight() {
    if (_highlight) _highlight->RefreshHighlightRenderers();
}

void ObstacleVisualHandler::ShowHit(int damage, float health, float maxHealth) {
    if (_highlight) _highlight->HitHighlight();
    Punch();
    if (_enableShake) Shake();
    // A maximum of 0 counts as no health left, which also avoids dividing by zero.
    if (_hpStageVisual) _hpStageVisual->UpdateHp(maxHealth > 0 ? health / maxHealth : 0);
    if (_damageTextController && _damageVisualizePoint) {
        _damageTextController->DamageVisualize(damage, _damageVisualizePoint->Position(), false, 0, {});
    }
    // After a deadly hit the bar gets no more updates from here; ShowDeath takes it away.
    if (health <= 0 || !_healthBar) return;
    if (!_alwaysShowHpBar) return _healthBar->UpdateHealth(static_cast<int>(health), static_cast<int>(maxHealth));
    _healthBar->UpdateHealthValue(health / maxHealth);
    _healthBar->DelayedUpdateDamageValue(health / maxHealth);
}

void ObstacleVisualHandler::Punch() {
    // The longer of the two, so a hit never restarts a punch that is still running. With a reload
    // of 0.1 s and an animation of 0.3 s without delay, the next punch and its sound wait 0.3 s.
    const float pause = std::max(_hitScaleReloadTime, _hitScaleAnim.Duration + _hitScaleAnim.GetDelay());
    if (!_scaleTransform || Clock::Time() - _lastScaleImpactTime < pause) return;
    _lastScaleImpactTime = Clock::Time();
    if (_soundHandler) _soundHandler->PlayInGame3D(_hitSounds.GetNext(), _scaleTransform->Position());
    _scaleTween.Kill();
    // Jumps to the larger size and settles at 1, whatever scale the transform had before.
    _scaleTween = Tween::Scale(_scaleTransform, Vector3::One, _hitScaleAnim.Duration)
                      .From(Vector3::One * _hitScaleFrom)
                      .SetDelay(_hitScaleAnim.GetDelay())
                      .SetEase(_hitScaleAnim);
}

void ObstacleVisualHandler::Shake() {
    // Only the reload time counts here, not the duration. By default a new shake may come after
    // 0.1 s while the last one still runs for 0.25 s.
    if (!_scaleTransform || Clock::Time() - _lastShakeTime < _hitScaleReloadTime) return;
    _lastShakeTime = Clock::Time();
    // To its end, or each shake would leave the thing a little further away.
    _shakeTween.Kill(true);
    _shakeTween = Tween::ShakePosition(_scaleTransform, _shakeDuration, Vector3::One * _shakeStrength, _shakeVibrato,
                                       _shakeRandomness);
}

void ObstacleVisualHandler::ShowDeath() {
    if (_healthBar) _healthBar->SmoothDeactivate();
    if (_hpStageVisual) _hpStageVisual->OnDead();
    if (!_playDeadSound || !_deadSoundAudioData || !_soundHandler) return;
    // Without a scale transform the sound plays at the world's origin.
    _soundHandler->PlayInGame3D(_deadSoundAudioData, _scaleTransform ? _scaleTransform->Position() : Vector3::Zero);
}

void ObstacleVisualHandler::ShowRevival(float health, float maxHealth) {
    const float ratio = maxHealth > 0 ? health / maxHealth : 0;
    if (_hpStageVisual) _hpStageVisual->UpdateHp(ratio);
    if (!_healthBar) return;
    if (!_alwaysShowHpBar) return _healthBar->RecoverHealth(static_cast<int>(health), static_cast<int>(maxHealth));
    _healthBar->Activate();
    _healthBar->SetHealth(ratio);
}

}  // namespace game
