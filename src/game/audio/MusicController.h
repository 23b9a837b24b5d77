#pragma once

#include "game/audio/FadingSource.h"

namespace game {

class SoundsConfig;

enum class BackgroundMusicTypes { General, Raid, BossFight };
REFLECT_ENUM(BackgroundMusicTypes, General, Raid, BossFight);

/// The music, and how loud music and sounds are. Volumes are the players' own, 0 to 1.
class MusicController final : public Object {
public:
    void Initialize(ISettingsService& settings, const Ptr<SoundsConfig>& config);

    /// Through silence, unless at once. A tune that plays already goes on.
    void ChangeBackgroundMusic(BackgroundMusicTypes type, bool instant);
    /// Where peace is heard otherwise, a fight has the tune of raids.
    void TellFight(bool isFight);
    /// Whatever changes meanwhile is heard when it ends.
    void PlayGachaMusic();
    void EndGachaMusic();
    void MuteMusic();
    void UnmuteMusic();
    /// Around videos. In real time; 0 or less takes as long as a change of tunes.
    void FadeMusicOut(float fadeDuration);
    void FadeMusicIn(float fadeDuration);
    /// The music is back at the player's volume.
    void FinishFades();
    /// 0 while music is switched off.
    float GetToggledMusicVolume() const;

    void SetMusicVolume(float value, bool save);
    void SetSoundVolume(float value, bool save);
    void SetMusicToggle(bool isToggle);
    void SetSoundToggle(bool isToggle);
    /// Nothing but music is heard until it is restored. What is set meanwhile holds from then on.
    void SuppressSound();
    void RestoreSound();

private:
    void PlayTrack(bool instant);
    const Ptr<AudioClip>& PeacefulTune();
    void ChangePeacefulTune();
    void FadeMixer(float from, float to, float duration);
    void SetFade(float share);

    Ref<AudioSource> _music;
    Ptr<MixerGroup> _musicMixer;
    Ptr<MixerGroup> _soundMixer;

    Ptr<FadingSource> _tune;
    Tween _mixerFade;
    std::optional<BackgroundMusicTypes> _type;  // none before the first scene
    bool _isCall = false;
    bool _isFight = false;
    size_t _peacefulTune = 0;
    TimerHandle _nextPeacefulTune;
    Ref<ISettingsService> _settings;
    Ptr<SoundsConfig> _config;
    std::optional<float> _suppressedSoundVolumeDb;
    DECLARE_REFLECTION(MusicController)
};

}  // namespace game
