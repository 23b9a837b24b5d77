#pragma once

namespace game {

/// What the player chose for sound and vibration. It only keeps the values; whoever plays sounds applies them.
class ISettingsService {
public:
    virtual ~ISettingsService() = default;

    virtual bool IsVibration() const = 0;
    virtual bool IsMusic() const = 0;
    virtual bool IsSound() const = 0;
    /// A switch over everything audible, apart from IsSound.
    virtual bool SoundEnabled() const = 0;
    virtual float MusicVolume() const = 0;
    virtual float SoundVolume() const = 0;

    /// With the new value, whenever it is set.
    Event<bool> OnVibrationChanged;

    virtual void SetVibration(bool value) = 0;
    virtual void SetMusic(bool value) = 0;
    virtual void SetSound(bool value) = 0;
    virtual void SetSoundEnabled(bool value) = 0;
    virtual void SetMusicVolume(float value) = 0;
    virtual void SetSoundVolume(float value) = 0;
};

}  // namespace game
