/*
 * Changes the clip of one source by fading down, swapping and fading up, with _wanted holding
 * where the change leads. At most one fade runs: a request that is acted on kills the old one
 * first, so that two never write the volume together.
 */
#include "game/audio/FadingSource.h"

#include "engine/animation/Tweens.h"
#include "engine/audio/AudioSource.h"

namespace game {

namespace {

Tween FadeTo(const Ref<AudioSource>& source, float volume, float seconds) {
    return Tween::Animate(
        source, [](AudioSource& each) { return each.Settings().Volume; },
        [](AudioSource& each, float value) { each.Settings().Volume = value; }, volume, seconds);
}

}  // namespace

FadingSource::FadingSource(const Ref<AudioSource>& source) : _source(source) {
    if (!source) return;
    // Read once here, since the fades later change the setting itself.
    _volume = source->Settings().Volume;
    _wanted = source->Clip();
}

void FadingSource::ChangeTo(const Ptr<AudioClip>& clip, float secondsDown, float secondsUp) {
    if (!_source || !clip || clip == _wanted) return;
    _wanted = clip;
    _secondsUp = secondsUp;
    _fade.Kill();
    if (!_source->IsPlaying()) return PlayWanted();
    // Asked back to the clip still fading down, it rises from the volume it has reached and isn't
    // restarted.
    if (_source->Clip() == clip) return FadeUp();
    _fade = FadeTo(_source, 0, secondsDown).OnComplete(Bind<&FadingSource::PlayWanted>(this));
}

void FadingSource::PlayWanted() {
    _source->SetClip(_wanted);
    _source->Settings().Volume = 0;
    _source->Play();
    FadeUp();
}

void FadingSource::FadeUp() { _fade = FadeTo(_source, _volume, _secondsUp); }

void FadingSource::ChangeAtOnce(const Ptr<AudioClip>& clip) {
    if (!_source || !clip) return;
    _wanted = clip;
    _fade.Kill();
    _source->Settings().Volume = _volume;
    if (_source->Clip() == clip && _source->IsPlaying()) return;
    _source->SetClip(clip);
    _source->Play();
}

void FadingSource::FinishChange() {
    if (_source && _source->IsPlaying()) ChangeAtOnce(_wanted);
}

void FadingSource::Stop() {
    _fade.Kill();
    // Otherwise ChangeTo would take the same clip for one it already has, and stay silent.
    _wanted = nullptr;
    if (_source) _source->Stop();
}

}  // namespace game
