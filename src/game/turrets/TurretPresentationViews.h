#pragma once

#include "game/turrets/TurretViews.h"

// How a turret shows what it does. Nothing in its fight hangs on these, but for the moment in which a gun fires: that
// is an event of the attack's clip.

namespace game {

class RoundAttackZone;

/// Plays the clip of each step. Its animator is the one beside it, unless designers name another.
class AnimationView final : public BaseTurretView {
public:
    void PlayIdle();
    /// Ready, but not firing.
    void PlayNone();
    void PlayAttack();
    void PlayReloadStart();
    void PlayReloadComplete();

    void FillUnset() override;
    DECLARE_REFLECTION(AnimationView)

private:
    void Play(AnimatorId trigger);
    Ref<Animator> _animator;
};

class TurretAudioView final : public BaseTurretView {
public:
    /// With each bullet.
    void PlayAttackShot();
    /// For those who attack without a pause.
    void SetAttackLoopActive(bool isActive);

    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { StopShotLoop(); }
    void OnUpdate() override;
    DECLARE_REFLECTION(TurretAudioView)

private:
    void OnStateChanged(TurretStateType state);
    void StopShotLoop();
    /// They take turns, so that no shot cuts off the one before.
    Ref<AudioSource> NextShotSource();
    static void Play(const Ref<AudioSource>& source, const Ptr<AudioData>& sound, bool isLoop = false);

    std::vector<Ref<AudioSource>> _shotSources;
    Ref<AudioSource> _reloadSource;
    size_t _nextShotSourceIndex = 0;
    Ref<AudioSource> _activeLoopSource;
};

/// The bar over the turret: its magazine, which fills again while it reloads.
class ReloadProgressTurretView final : public BaseTurretView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _fillTween.Kill(); }
    DECLARE_REFLECTION(ReloadProgressTurretView)

private:
    void OnStateChanged(TurretStateType state);
    void OnAmmoChanged();
    void TweenProgress(float target, float duration);
    void ApplyProgress(float progress);

    Ref<Image> _progressImage;
    Optional<Label> _percentText;
    static constexpr float StandardDischarge = 0.15f;
    float _dischargeDuration = StandardDischarge;  // also when it is set to 0 or less
    Tween _fillTween;
    bool _isReloading = false;
    float _displayedProgress = 0;
    int _lastPercent = -1;
};

/// The ring on the ground as far as the turret reaches, for as long as it has something to do.
class RoundAttackZoneTurretView final : public BaseTurretView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { Hide(); }
    DECLARE_REFLECTION(RoundAttackZoneTurretView)

private:
    void OnStateChanged(TurretStateType state);
    void Hide();
    Ref<RoundAttackZone> _roundAttackZone;
    bool _isVisible = false;
};

}  // namespace game
