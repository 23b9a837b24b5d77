#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSettings.h"
#include "engine/objects/Component.h"

namespace engine {

class AudioOutput;
class AudioStream;
class Voice;

/// Plays sounds from the place of its object. All times are real ones: a paused game sounds on. What is playing is told
/// by the loop's clock, so it is the same with and without a sound device; what is heard follows once a frame.
///
/// On an inactive object nothing plays, and deactivating stops.
class AudioSource final : public Component, private detail::Link {
public:
    const Ptr<AudioClip>& Clip() const { return _clip; }
    /// For the next play.
    void SetClip(Ptr<AudioClip> clip) { _clip = std::move(clip); }
    /// May be changed at any time, also while it plays.
    AudioSettings& Settings() { return _settings; }
    const AudioSettings& Settings() const { return _settings; }

    /// From the beginning, at once; cuts off what the source played.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);
    /// Beside everything else, with the source's settings but for the loop.
    void PlayOneShot(Ptr<AudioClip> clip, float volume = 1);
    /// Sound that somebody makes while it is heard, until Stop.
    void PlayStream(std::shared_ptr<AudioStream> stream);
    /// Everything, also a delayed play.
    void Stop();
    void Pause();
    /// Nothing unless it was paused.
    void Unpause();
    /// False while paused.
    bool IsPlaying() const;

    void OnEnable() override;
    void OnDisable() override;

    /// Brings what is heard to what the sources say. Once a frame, when all poses are final.
    static void Advance();
    /// Counts the time that has passed; before a change that it doesn't hold for.
    static void CatchUpAll();

private:
    struct Sound {
        Ptr<AudioClip> Clip;  // none: a stream
        std::shared_ptr<AudioStream> Stream;
        bool IsOneShot = false;
        float Volume = 1;
        double Delay = 0;
        double Position = 0;  // seconds in the clip
        std::shared_ptr<engine::Voice> Voice;
    };

    void Begin(Sound sound);
    void CatchUp() const;
    bool IsFrozen() const;
    void TellVoices(AudioOutput& output, const AudioListener::Ears& ears);

    Ptr<AudioClip> _clip;
    AudioSettings _settings;
    // What time has made of these is worked out when somebody asks.
    mutable std::vector<Sound> _sounds;
    mutable double _caughtUp = 0;
    bool _isPaused = false;
    DECLARE_REFLECTION(AudioSource)
};

}  // namespace engine
