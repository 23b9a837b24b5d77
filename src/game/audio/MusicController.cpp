/*
 * Chooses the track for the present type and fight, and sets the loudness of music and sounds.
 * PlayTrack passes the choice to _tune, which fades the volume of the source, while FadeMixer and
 * the setters work on the mixers, so that the two kinds of fade don't overwrite each other.
 * Initialize must come first, as it makes _tune and brings the settings and the config.
 */
#include "game/audio/MusicController.h"

#include "engine/animation/Tweens.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "game/audio/SoundsConfig.h"
#include "game/save/ISettingsService.h"

namespace game {

DEFINE_REFLECTION(MusicController, NoBase, _music, _musicMixer, _soundMixer)
REGISTER_TYPE(MusicController);

namespace {

constexpr float Silence = -80;

float ToDecibels(float volume, float perTenth) {
    // With 30 for each tenth, 1 gives 0 dB, 0.1 gives -30, and 0.001 would give -90 but stops at
    // -80. Zero is caught before, as its logarithm is minus infinity.
    return volume > 0 ? std::max(perTenth * std::log10(volume), Silence) : Silence;
}

}  // namespace

void MusicController::Initialize(ISettingsService& settings, const Ptr<SoundsConfig>& config) {
    _settings = settings;
    _config = config;
    _tune = New<FadingSource>(_music);
}

void MusicController::ChangeBackgroundMusic(BackgroundMusicTypes type, bool instant) {
    _type = type;
    PlayTrack(instant);
}

void MusicController::TellFight(bool isFight) {
    const bool wasFight = std::exchange(_isFight, isFight);
    // Each fight that ends moves on to another peaceful tune, even if none is heard now.
    if (wasFight && !isFight) ++_peacefulTune;
    if (_type == BackgroundMusicTypes::General) PlayTrack(false);
}

void MusicController::PlayTrack(bool instant) {
    // During a call the type and the fight are only remembered; EndGachaMusic plays what they lead
    // to.
    if (!_tune || _isCall) return;
    const bool isRaid = _type == BackgroundMusicTypes::Raid || (_type == BackgroundMusicTypes::General && _isFight);
    // Otherwise the old timer could still be pending when peace returns, and PeacefulTune would
    // start none for the new tune.
    if (isRaid || _type != BackgroundMusicTypes::General) _nextPeacefulTune.Cancel();
    const Ptr<AudioClip>& track = isRaid                                     ? _config->RaidOST
                                  : _type == BackgroundMusicTypes::BossFight ? _config->BossFightOST
                                                                             : PeacefulTune();
    if (!track) return _tune->Stop();
    if (instant) return _tune->ChangeAtOnce(track);
    _tune->ChangeTo(track, _config->ChangeMusicDuration, _config->ChangeMusicDuration);
}

const Ptr<AudioClip>& MusicController::PeacefulTune() {
    const std::vector<Ptr<AudioClip>>& more = _config->MoreGeneralOST;
    // With two more tunes the places go 0, 1, 2, 0, where 0 is GeneralOST.
    const size_t place = _peacefulTune % (more.size() + 1);
    const Ptr<AudioClip>& tune = place == 0 ? _config->GeneralOST : more[place - 1];
    if (tune && !more.empty() && !_nextPeacefulTune.IsPending()) {
        // It is heard twice, and goes at its end.
        const float seconds = std::max(1.f, 2 * tune->Length() - _config->ChangeMusicDuration);
        // A tune of 60 seconds and a change of 2 give 118, so the fade down begins shortly before
        // the second round ends.
        _nextPeacefulTune = After(seconds, Bind<&MusicController::ChangePeacefulTune>(this), ClockKind::Unscaled);
    }
    return tune;
}

void MusicController::ChangePeacefulTune() {
    if (_type != BackgroundMusicTypes::General || _isFight) return;  // the end of that changes it, too
    ++_peacefulTune;
    PlayTrack(false);
}

void MusicController::PlayGachaMusic() {
    _isCall = true;
    _nextPeacefulTune.Cancel();  // it begins anew afterwards
    if (_tune) _tune->ChangeAtOnce(_config->GachaMusic);
}
void MusicController::EndGachaMusic() {
    if (std::exchange(_isCall, false) && _type) PlayTrack(true);
}
void MusicController::MuteMusic() {
    if (_music) _music->Settings().Mute = true;
}
void MusicController::UnmuteMusic() {
    if (_music) _music->Settings().Mute = false;
}

void MusicController::FadeMusicOut(float fadeDuration) { FadeMixer(1, 0, fadeDuration); }
void MusicController::FadeMusicIn(float fadeDuration) { FadeMixer(0, 1, fadeDuration); }

void MusicController::FadeMixer(float from, float to, float duration) {
    if (!_tune) return;
    // The source goes to its full volume first, so that only the mixer fades.
    _tune->FinishChange();
    _mixerFade.Kill();
    _mixerFade = Tween::Value(from, to, duration > 0 ? duration : _config->ChangeMusicDuration,
                              Bind<&MusicController::SetFade>(this))
                     .SetUnscaled();
}

void MusicController::FinishFades() {
    _tune->FinishChange();
    // Killed first, or the tween would write its next share over the full volume.
    _mixerFade.Kill();
    SetFade(1);
}

// The player may change the volume while it fades.
void MusicController::SetFade(float share) { SetMusicVolume(GetToggledMusicVolume() * share, false); }

float MusicController::GetToggledMusicVolume() const {
    return _settings && _settings->IsMusic() ? _settings->MusicVolume() : 0;
}

void MusicController::SetMusicVolume(float value, bool save) {
    if (_musicMixer) _musicMixer->SetVolume(ToDecibels(value, 30));
    if (save && _settings) _settings->SetMusicVolume(value);
}

void MusicController::SetSoundVolume(float value, bool save) {
    const float level = ToDecibels(value, 40);
    // The mixer stays silent; RestoreSound later sets the new level instead of the old one.
    if (_suppressedSoundVolumeDb) {
        _suppressedSoundVolumeDb = level;
    } else if (_soundMixer) {
        _soundMixer->SetVolume(level);
    }
    if (save && _settings) _settings->SetSoundVolume(value);
}

void MusicController::SetMusicToggle(bool isToggle) {
    if (!_settings) return;
    // Not saved, or switching off would replace the player's volume with 0.
    SetMusicVolume(isToggle ? _settings->MusicVolume() : 0, false);
    _settings->SetMusic(isToggle);
}

void MusicController::SetSoundToggle(bool isToggle) {
    if (!_settings) return;
    SetSoundVolume(isToggle ? _settings->SoundVolume() : 0, false);
    _settings->SetSound(isToggle);
}

void MusicController::SuppressSound() {
    // A second call would take the silence itself for the level to restore.
    if (_suppressedSoundVolumeDb || !_soundMixer) return;
    _suppressedSoundVolumeDb = _soundMixer->Volume();
    _soundMixer->SetVolume(Silence);
}

void MusicController::RestoreSound() {
    if (!_suppressedSoundVolumeDb) return;
    // The mixer is there, since the optional is first filled by SuppressSound, which checks for
    // one.
    _soundMixer->SetVolume(*_suppressedSoundVolumeDb);
    _suppressedSoundVolumeDb.reset();
}

}  // namespace game
