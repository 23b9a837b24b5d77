/*
 * Shows a turret's fight through an animator, sounds, a fill bar and a ring. Sound, bar and ring
 * follow the model's OnStateChanged, and the bar also OnAmmoChanged; the clips, the single shots
 * and the shot loop are started by calls from outside. Each view reads ammo, range or sounds from
 * the model at the moment it needs them.
 */
#include "game/turrets/TurretPresentationViews.h"

#include "engine/audio/AudioSource.h"
#include "game/audio/AudioData.h"
#include "game/localization/TextFormat.h"
#include "game/rendering/visuals/RoundAttackZone.h"
#include "game/turrets/TurretConfig.h"

namespace game {

DEFINE_REFLECTION(AnimationView, NoBase, _animator)
REGISTER_TYPE(AnimationView);
DEFINE_REFLECTION(TurretAudioView, NoBase, _shotSources, _reloadSource)
REGISTER_TYPE(TurretAudioView);
DEFINE_REFLECTION(ReloadProgressTurretView, NoBase, _progressImage, _percentText, _dischargeDuration)
REGISTER_TYPE(ReloadProgressTurretView);
DEFINE_REFLECTION(RoundAttackZoneTurretView, NoBase, _roundAttackZone)
REGISTER_TYPE(RoundAttackZoneTurretView);

// Movement

void AnimationView::FillUnset() {
    if (!_animator) _animator = Owner().Get<Animator>();
}

namespace {
constexpr AnimatorId Idle("Idle");
constexpr AnimatorId Aiming("Aiming");
constexpr AnimatorId Attack("Attack");
constexpr AnimatorId ReloadStart("ReloadStart");
constexpr AnimatorId ReloadComplete("ReloadComplete");
}  // namespace

void AnimationView::Play(AnimatorId trigger) {
    if (!_animator) return;
    // Clears all five first, so that a trigger which no transition has used yet can't start an old
    // step after the new one.
    for (const AnimatorId other : {Idle, Aiming, Attack, ReloadStart, ReloadComplete}) _animator->ResetTrigger(other);
    _animator->SetTrigger(trigger);
    // At once: the next step may follow in the same frame, and would take this one back. So the last shot of a magazine
    // would never be fired.
    if (trigger == Attack) _animator->Update(0);
}

void AnimationView::PlayIdle() { Play(Idle); }
void AnimationView::PlayNone() { Play(Aiming); }
void AnimationView::PlayAttack() { Play(Attack); }
void AnimationView::PlayReloadStart() { Play(ReloadStart); }
void AnimationView::PlayReloadComplete() { Play(ReloadComplete); }

// Sound

void TurretAudioView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStateChanged, Bind<&TurretAudioView::OnStateChanged>(this));
}

void TurretAudioView::OnStateChanged(TurretStateType state) {
    if (state == TurretStateType::Reload) Play(_reloadSource, Model->Config->Audio.ReloadSound);
    // Any state but Attack ends the loop, even if nobody has switched it off.
    if (state != TurretStateType::Attack) StopShotLoop();
}

Ref<AudioSource> TurretAudioView::NextShotSource() {
    // Without sources this gives null, which Play ignores.
    return _shotSources.empty() ? nullptr : _shotSources[_nextShotSourceIndex++ % _shotSources.size()];
}

void TurretAudioView::PlayAttackShot() {
    const TurretAudioConfig& audio = Model->Config->Audio;
    // The mode decides which of the two ways of sounding is heard: single shots here, the loop in
    // SetAttackLoopActive. A call that doesn't fit the mode is silent.
    if (audio.AttackSoundMode != TurretAttackSoundMode::ProjectileSequence) return;
    Play(NextShotSource(), audio.ProjectileShotSounds.GetNext());
}

void TurretAudioView::SetAttackLoopActive(bool isActive) {
    const TurretAudioConfig& audio = Model->Config->Audio;
    if (audio.AttackSoundMode != TurretAttackSoundMode::ZoneLoop) return;
    if (!isActive) return StopShotLoop();
    // A repeated call while the loop runs must not start the sound again or take another source.
    if (_activeLoopSource) return;
    _activeLoopSource = NextShotSource();
    Play(_activeLoopSource, audio.ZoneLoopShotSound, true);
}

// Behind a window the fight stands still, but sounds go on.
void TurretAudioView::OnUpdate() {
    // A delta of 0 means that game time stands still, so the loop is paused until it moves again.
    if (_activeLoopSource) Clock::Delta() > 0 ? _activeLoopSource->Unpause() : _activeLoopSource->Pause();
}

void TurretAudioView::StopShotLoop() {
    // The field is emptied first, so a second call finds nothing to stop.
    if (const Ref<AudioSource> source = std::exchange(_activeLoopSource, {})) source->Stop();
}

void TurretAudioView::Play(const Ref<AudioSource>& source, const Ptr<AudioData>& sound, bool isLoop) {
    // With no source, sound or clip nothing changes, and whatever the source was playing goes on.
    if (!source || !sound || !sound->AudioClip) return;
    AudioSettings& settings = source->Settings();
    settings.Volume = sound->Volume;
    settings.Pitch = sound->GetPitch();
    settings.Loop = isLoop || sound->Loop;
    settings.SpatialBlend = sound->SpatialBlend;
    settings.Spread = sound->Spread;
    settings.Priority = sound->Priority;
    settings.MinDistance = sound->MinSoundDistance;
    settings.MaxDistance = sound->MaxSoundDistance;
    settings.Rolloff = sound->RollOffMode;
    // A sound without a group leaves the source's own in place, unlike the settings above, which
    // are overwritten each time.
    if (sound->AudioMixerGroup) settings.Group = sound->AudioMixerGroup;
    source->SetClip(sound->AudioClip);
    source->Play();
}

// The bar

void ReloadProgressTurretView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStateChanged, Bind<&ReloadProgressTurretView::OnStateChanged>(this));
    subscriptions.Add(Model->OnAmmoChanged, Bind<&ReloadProgressTurretView::OnAmmoChanged>(this));
}

void ReloadProgressTurretView::OnStateChanged(TurretStateType state) {
    _isReloading = state == TurretStateType::Reload;
    if (_isReloading) {
        // The bar runs to full over the whole reload, start delay included: 2 seconds and a delay
        // of 0.5 make 2.5.
        TweenProgress(1, Model->FullReloadDuration());
    } else {
        // A duration of 0 sets the bar at once to the real ammo.
        TweenProgress(Model->AmmoRatio(), 0);
    }
}

void ReloadProgressTurretView::OnAmmoChanged() {
    // While reloading, ammo changes are left out, since a new tween would cut off the one that
    // fills the bar.
    if (!_isReloading)
        TweenProgress(Model->AmmoRatio(), _dischargeDuration > 0 ? _dischargeDuration : StandardDischarge);
}

void ReloadProgressTurretView::TweenProgress(float target, float duration) {
    // Only one tween may drive the bar, so the old one ends first. The new one starts from what is
    // displayed, and the bar doesn't jump when a move is interrupted.
    _fillTween.Kill();
    if (duration <= 0) return ApplyProgress(target);
    _fillTween =
        Tween::Value(_displayedProgress, target, duration, Bind<&ReloadProgressTurretView::ApplyProgress>(this))
            .SetEase(Ease::Linear);
}

void ReloadProgressTurretView::ApplyProgress(float progress) {
    _displayedProgress = Clamp01(progress);
    if (_progressImage) _progressImage->SetFillAmount(_displayedProgress);
    const int percent = static_cast<int>(std::nearbyint(100 * _displayedProgress));
    // The text is set only when the whole number changes: 0.701 and 0.704 both give 70.
    // _lastPercent starts at -1, so the first value is always written.
    if (std::exchange(_lastPercent, percent) != percent && _percentText) {
        _percentText->SetText(std::to_string(percent) + "%");
    }
}

// The ring

void RoundAttackZoneTurretView::OnSubscribeEvents() {
    Hide();
    subscriptions.Add(Model->OnStateChanged, Bind<&RoundAttackZoneTurretView::OnStateChanged>(this));
}

void RoundAttackZoneTurretView::OnStateChanged(TurretStateType state) {
    const bool isVisible = state != TurretStateType::Idle;
    // Going between Aiming, Attack and Reload leaves the ring alone. Its radius is therefore the
    // attack range at the moment the turret left Idle.
    if (!_roundAttackZone || isVisible == _isVisible) return;
    if (!isVisible) return Hide();
    _isVisible = true;
    const float scale = _roundAttackZone->Owner().Transform().WorldScale().X;
    _roundAttackZone->SetRadiusInstant(1, true);
    _roundAttackZone->Activate();
    // Divided by the object's world scale: a range of 8 at a scale of 2 sets 4. A scale of 0 or
    // less counts as 1.
    _roundAttackZone->SetRadius(Model->AttackRange() / (scale > 0 ? scale : 1), true);
}

void RoundAttackZoneTurretView::Hide() {
    _isVisible = false;
    if (_roundAttackZone) _roundAttackZone->Deactivate();
}

}  // namespace game
