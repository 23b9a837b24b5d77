/*
 * Moves the sounds of each source on by the unscaled clock and passes the result to voices once a
 * frame. Begin adds a sound and links the source into the Busy list; Advance walks that list,
 * where CatchUp counts time and drops what has ended, and TellVoices makes voices and sets their
 * knobs. The clock, not the voice, decides when a clip is over, so Begin, Pause, Unpause and
 * IsPlaying call CatchUp first.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioOutput.h"
#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(AudioSource, NoBase, _clip, _settings)
REGISTER_TYPE(AudioSource);
CALLABLE(AudioSource, Play, Stop, Pause, Unpause);

namespace {

/// Sources that play something, or did in the last frame.
detail::LinkList& Busy() {
    // Never deleted, so it is still there for sources destroyed while the program exits.
    static detail::LinkList& busy = *new detail::LinkList;
    return busy;
}

float Weakening(const AudioSettings& settings, float distance) {
    const float nearest = settings.MinDistance;
    const float farthest = std::max(settings.MaxDistance, nearest);
    switch (settings.Rolloff) {
        case Rolloff::Linear:
            // Without a range between the two distances the sound is cut off sharply, which also
            // avoids a division by zero.
            if (distance <= nearest || farthest <= nearest) return distance <= nearest ? 1 : 0;
            // From 1 to 5, a distance of 2 leaves 0.75.
            return 1 - Clamp01((distance - nearest) / (farthest - nearest));
        case Rolloff::Custom:
            return settings.RolloffCurve.Evaluate(farthest > 0 ? distance / farthest : 1);
        default:
            // With a nearest of 1, a distance of 4 leaves a quarter. Past the farthest it gets no
            // weaker, so it doesn't reach silence.
            return distance <= nearest ? 1 : nearest / std::min(distance, farthest);
    }
}

/// How much of the sound reaches each side.
AudioStream::Frame GainAt(const AudioSettings& settings, Vector3 position, const AudioListener::Ears& ears) {
    const Vector3 way = position - ears.Position;
    const float distance = way.Length();
    const float share = settings.MaxDistance > 0 ? distance / settings.MaxDistance : 1;
    const auto valueOr = [share](const Curve& curve, float value) {
        return curve.Keys().empty() ? value : curve.Evaluate(share);
    };
    const float blend = Clamp01(valueOr(settings.SpatialBlendCurve, settings.SpatialBlend));
    const float spread = valueOr(settings.SpreadCurve, settings.Spread);

    // Runs from -1, fully left, to 1, fully right. A spread of 90 halves it and 180 removes it; at
    // the very place of the ears there is no direction, hence 0.
    const float side = distance > 0 ? Dot(way, ears.Right) / distance * (1 - Clamp01(spread / 180)) : 0;
    const float pan = Lerp(std::clamp(settings.StereoPan, -1.0f, 1.0f), side, blend);
    const float gain = Lerp(1, Weakening(settings, distance), blend);
    // A pan of 0.5 halves the left and leaves the right as it is: the nearer side is never raised
    // above the gain.
    return {.Left = gain * std::min(1 - pan, 1.0f), .Right = gain * std::min(1 + pan, 1.0f)};
}

}  // namespace

void AudioSource::PlayDelayed(float seconds) {
    // Comes before the test for a clip, so playing without one still silences the source.
    Stop();
    if (_clip) Begin({.Clip = _clip, .Delay = std::max(seconds, 0.0f)});
}

void AudioSource::PlayOneShot(Ptr<AudioClip> clip, float volume) {
    if (clip) Begin({.Clip = std::move(clip), .IsOneShot = true, .Volume = volume});
}

void AudioSource::PlayStream(std::shared_ptr<AudioStream> stream) {
    Stop();
    Begin({.Stream = std::move(stream)});
}

void AudioSource::Begin(Sound sound) {
    if (!IsActiveAndEnabled()) return;
    // Brings the clock up to now before the new sound joins, or earlier time would be counted for
    // it.
    CatchUp();
    _sounds.push_back(std::move(sound));
    if (!IsLinked()) Busy().Append(*this);
}

void AudioSource::Stop() {
    // The voices fade out on the sound thread; the source forgets them at once.
    for (const Sound& sound : _sounds)
        if (sound.Voice) sound.Voice->IsStopped = true;
    _sounds.clear();
    _isPaused = false;
}

void AudioSource::Pause() {
    CatchUp();
    // Sounds that ended by now are gone after CatchUp, so a source with nothing left doesn't
    // become paused.
    _isPaused = !_sounds.empty();
}

void AudioSource::Unpause() {
    CatchUp();
    _isPaused = false;
}

bool AudioSource::IsPlaying() const {
    CatchUp();
    return !_isPaused && !_sounds.empty();
}

void AudioSource::OnEnable() {
    if (_settings.PlayOnActivate) Play();
}

void AudioSource::OnDisable() { Stop(); }

bool AudioSource::IsFrozen() const { return _isPaused || (AudioListener::Paused() && !_settings.IgnoreListenerPause); }

void AudioSource::CatchUp() const {
    const double now = Clock::Now(ClockKind::Unscaled);
    // The clock moves on even when frozen, so frozen time is dropped and not made up for later.
    const double passed = now - std::exchange(_caughtUp, now);
    if (passed <= 0 || IsFrozen()) return;
    std::erase_if(_sounds, [&](Sound& sound) {
        // Time is spent on the delay first: with 0.5 left and 0.75 passed, the clip moves by 0.25
        // times the pitch.
        const double waited = std::min(sound.Delay, passed);
        sound.Delay -= waited;
        // A stream has no length, so it stays until Stop.
        if (sound.Stream) return false;
        sound.Position += (passed - waited) * std::max(_settings.Pitch, 0.0f);
        const double length = sound.Clip->Length();
        constexpr double Rounding = 1e-6;  // of adding up frames
        if (sound.Position < length - Rounding) return false;
        // A clip of length zero would never leave a loop, so it ends here instead.
        if (_settings.Loop && !sound.IsOneShot && length > 0) {
            sound.Position = std::fmod(sound.Position, length);
            return false;
        }
        // The loudspeakers are a little behind.
        if (sound.Voice) sound.Voice->LetGo(_settings.Pitch);
        return true;
    });
}

void AudioSource::TellVoices(AudioOutput& output, const AudioListener::Ears& ears) {
    const AudioStream::Frame gain = GainAt(_settings, Owner().Transform().Position(), ears);
    float volume = _settings.Mute ? 0 : _settings.Volume;
    if (_settings.Group) volume *= _settings.Group->Gain();
    if (!_settings.IgnoreListenerVolume) volume *= AudioListener::Loudness();

    for (Sound& sound : _sounds) {
        const bool isNew = !sound.Voice;
        // No voice is made until the sound is due. Position then holds what has passed since, and
        // the voice begins that far in.
        if (isNew && (sound.Delay > 0 || IsFrozen())) continue;
        if (isNew) sound.Voice = sound.Clip ? output.Prepare(sound.Clip, sound.Position) : output.Prepare(sound.Stream);
        sound.Voice->Left = gain.Left * volume * sound.Volume;
        sound.Voice->Right = gain.Right * volume * sound.Volume;
        sound.Voice->Pitch = _settings.Pitch;
        sound.Voice->Loops = _settings.Loop && !sound.IsOneShot;
        sound.Voice->IsPaused = IsFrozen();
        // Comes last, as the first buffer takes its gain from the knobs without a fade.
        if (isNew) output.Start(*sound.Voice);
    }
}

void AudioSource::Advance() {
    AudioOutput* output = AudioOutput::Current();
    const AudioListener::Ears ears = output ? AudioListener::Present() : AudioListener::Ears{};
    Busy().ForEach([&](detail::Link& link) {
        AudioSource& source = static_cast<AudioSource&>(link);
        source.CatchUp();
        if (source._sounds.empty()) {
            // Begin links it again when it has something to play.
            source.Unlink();
        } else if (output) {
            // Without an output this is skipped, while CatchUp still lets sounds run out on time.
            source.TellVoices(*output, ears);
        }
    });
    if (output) output->Collect();
}

void AudioSource::CatchUpAll() {
    Busy().ForEach([](detail::Link& link) { static_cast<AudioSource&>(link).CatchUp(); });
}

}  // namespace engine
