/*
 * Plays the game's sounds through pools and single players, and holds back those that come too
 * thick. Where a time limit applies, by Kind or by clip, it is checked before a player is taken
 * from a pool, so that a refused sound uses up no turn. Initialize builds the pools, the players
 * and the music from what Construct stores, so it must come after it. A change of scenes silences
 * the sounds until the new scene is loaded.
 */
#include "game/audio/SoundHandler.h"

#include "engine/audio/AudioSource.h"
#include "game/assets/SOLoader.h"
#include "game/audio/AudioPitchCache.h"
#include "game/audio/FadingSource.h"
#include "game/audio/MusicController.h"
#include "game/audio/SoundsConfig.h"
#include "game/core/SceneMessages.h"
#include "game/economy/resources/ResourceData.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISettingsService.h"

namespace game {

DEFINE_REFLECTION(SoundHandler, NoBase, _soundMixerGroup, _musicController, _weatherAmbient, _reload, _monkeyDeath,
                  _resources, _lootablesPool, _squadExtraAttackPool, _enemiesExtraAttackPool, _bulletsExtraAttackPool,
                  _generalExtraPool, _stepPoolConfig, _uiPoolConfig)
REGISTER_TYPE(SoundHandler);

// An empty config serves until Initialize loads one, and stays if none is found, so that _config
// can be read without a check.
SoundHandler::SoundHandler() : _musicController(New<::game::MusicController>()), _config(New<SoundsConfig>()) {
    // Minus infinity lets the first sound of each kind through, however early it comes.
    _lastSoundPlayTimes.fill(-std::numeric_limits<float>::infinity());
}
SoundHandler::~SoundHandler() = default;

void SoundHandler::Construct(ISettingsService& settings, ISOLoader& loader, IMessagingService& messages) {
    _settingsService = settings;
    _soLoader = loader;
    _messagingService = messages;
}

void SoundHandler::Initialize() {
    if (const Ptr<SoundsConfig> config = _soLoader->Load<SoundsConfig>("SoundsConfig")) _config = config;
    _musicController->Initialize(*_settingsService, _config);
    // After Initialize, since the toggles do nothing until the controller has the settings. They
    // bring the saved volumes to the mixers, or silence for what is switched off.
    _musicController->SetMusicToggle(_settingsService->IsMusic());
    _musicController->SetSoundToggle(_settingsService->IsSound());

    // The pools put their sources on _soundMixerGroup, while the single players below are given no
    // group and keep that of their source.
    _lootablePool = {_lootablesPool, _soundMixerGroup};
    _squadPool = {_squadExtraAttackPool, _soundMixerGroup};
    _enemyPool = {_enemiesExtraAttackPool, _soundMixerGroup};
    _bulletPool = {_bulletsExtraAttackPool, _soundMixerGroup};
    _generalPool = {_generalExtraPool, _soundMixerGroup};
    _stepPool = {_stepPoolConfig, _soundMixerGroup};
    _uiPool = {_uiPoolConfig, _soundMixerGroup};
    _reloadPlayer = SoundPlayer(_reload);
    _monkeyDeathPlayer = SoundPlayer(_monkeyDeath);
    _resourcesPlayer = SoundPlayer(_resources);
    // Copies with sources of their own, so that these two and the resource sounds don't cut each
    // other off.
    _dialogue = CopyOfResources("DialogueSource");
    _radioEnd = CopyOfResources("RadioEndSource");

    _ambient = New<FadingSource>(_weatherAmbient);
    StartAmbient().Forget();
    _messagingService->Subscribe<SceneUnloadingMessage>(Bind<&SoundHandler::HandleSceneUnloading>(this),
                                                        SubscriptionType::Permanent);
    _messagingService->Subscribe<SceneLoadedMessage>(Bind<&SoundHandler::HandleSceneLoaded>(this),
                                                     SubscriptionType::Permanent);
}

SoundPlayer SoundHandler::CopyOfResources(std::string name) {
    if (!_resources) return {};
    const Ref<AudioSource> source = Instantiate(*_resources, {.Parent = Owner()});
    source->Owner().SetName(std::move(name));
    return SoundPlayer(source);
}

Task<> SoundHandler::StartAmbient() {
    co_await Seconds(3);
    // Somebody may have walked indoors before.
    if (_weatherAmbient && !_weatherAmbient->IsPlaying()) _weatherAmbient->Play();
}

void SoundHandler::HandleSceneUnloading() { _musicController->SuppressSound(); }
void SoundHandler::HandleSceneLoaded() {
    // A change of scenes ends all tweens.
    _ambient->FinishChange();
    // A fade cut short would leave the music mixer at the share it had reached.
    _musicController->FinishFades();
    _musicController->RestoreSound();
}

namespace {

/// Remembers this moment, if so many seconds have gone by since the last one.
bool HasPassed(float& last, float seconds) {
    // Unscaled, so that the gaps stay the same when game time is slowed or stopped.
    const float now = Clock::UnscaledTime();
    // A refused call leaves last alone, so a steady stream still gets through: with a gap of 0.05
    // seconds, of calls at 0, 0.03 and 0.06 the first and the third pass.
    if (now - last < seconds) return false;
    last = now;
    return true;
}

}  // namespace

// A yes also starts the gap anew, so a question without a sound would keep the next one waiting.
// Each Kind needs its place in _lastSoundPlayTimes.
bool SoundHandler::IsSoundPlayAllowed(Kind kind, float seconds) {
    return HasPassed(_lastSoundPlayTimes[static_cast<size_t>(kind)], seconds);
}

// The gap belongs to the clip, so two assets that share one count as the same sound, whether they
// come through PlayUI or PlayGeneral.
bool SoundHandler::IsNews(const Ptr<AudioClip>& clip) {
    constexpr float OneMoment = 0.07f;
    constexpr float Never = -std::numeric_limits<float>::infinity();
    // A clip new to the map gets minus infinity and passes at once; for a known one try_emplace
    // leaves its time as it is. Without a clip nothing is entered.
    return clip && HasPassed(_lastClipTimes.try_emplace(clip.Get(), Never).first->second, OneMoment);
}

// Takes only the clip, the volume and the pitch limits from the asset; its PitchType, loop, group
// and priority don't count here.
void SoundHandler::PlayVaried(AudioSourcePool& pool, const Ptr<AudioData>& data, Vector3 position) {
    if (!data || !data->AudioClip) return;
    pool.Next().Play(data->AudioClip, position, data->Volume, AudioPitchCache::Get(data->MinPitch, data->MaxPitch));
}

void SoundHandler::PlayVaried(AudioSourcePool& pool, const Ptr<AudioData>& data, Vector3 position, Kind kind,
                              float seconds) {
    // What can't be heard must not keep others waiting.
    if (data && data->AudioClip && IsSoundPlayAllowed(kind, seconds)) PlayVaried(pool, data, position);
}

// The interface

void SoundHandler::PlayUI(const Ptr<AudioData>& data) {
    if (data && IsNews(data->AudioClip)) _uiPool.Next().Play(data, Vector3());
}
void SoundHandler::PlayUI(const Ptr<AudioClip>& clip) {
    if (IsNews(clip)) _uiPool.Next().Play(clip, Vector3(), 1, 1);
}
void SoundHandler::PlayButton(const Ptr<AudioData>& overrideAudio) {
    PlayUI(overrideAudio ? overrideAudio : _config->DefaultButtonSound);
}
void SoundHandler::PlayShopButton() { PlayUI(_config->ShopButtonSound); }
void SoundHandler::PlayBlockedAction() { PlayUI(_config->BlockedActionSound); }
void SoundHandler::PlayClaimReward() { PlayUI(_config->ClaimRewardSound); }
void SoundHandler::PlayWorkshopUpgrade() { PlayUI(_config->WorkshopUpgradeSound); }
void SoundHandler::PlayTaskWindowAppear() { PlayUI(_config->TaskWindowAppearSound); }
void SoundHandler::PlayTaskTextAnimationStart() { PlayUI(_config->TaskTextAnimationStartSound); }
void SoundHandler::PlayWaveStart() { PlayUI(_config->WaveStartSound); }
void SoundHandler::PlayResourceLandTick() {
    // PlayUI holds back the same clip for 0.07 seconds as well, so both gaps must have passed.
    if (IsSoundPlayAllowed(Kind::ResourceLand, 0.05f)) PlayUI(_config->ResourceLandTick);
}
// One source serves them all, so a new sound cuts off the last.
void SoundHandler::PlayResource(const Ptr<AudioClip>& clip) { _resourcesPlayer.Play(clip); }
void SoundHandler::GemSound() {
    if (IsSoundPlayAllowed(Kind::Gem, 0.028f)) PlayUI(_config->GemSound);
}

void SoundHandler::PlayResourceCollect(ResourceCollectMaterial material) {
    const AudioDataBundle& sounds = material == ResourceCollectMaterial::Metal    ? _config->ResourceCollectMetal
                                    : material == ResourceCollectMaterial::Tech   ? _config->ResourceCollectTech
                                    : material == ResourceCollectMaterial::Energy ? _config->ResourceCollectEnergy
                                                                                  : _config->ResourceCollectPolymer;
    const Ptr<AudioData> sound = sounds.GetRandom();
    if (sound && sound->AudioClip && IsSoundPlayAllowed(Kind::ResourceCollect, 0.028f)) PlayUI(sound);
}

// The same everywhere

void SoundHandler::PlayGeneral(const Ptr<AudioClip>& clip) {
    if (IsNews(clip)) _generalPool.Next().Play(clip, Vector3(), 1, 1);
}
void SoundHandler::PlayGeneral(const Ptr<AudioData>& data) {
    if (data && IsNews(data->AudioClip)) _generalPool.Next().Play(data, Vector3());
}
void SoundHandler::PlayHighlight() {
    if (IsSoundPlayAllowed(Kind::Highlight, 0.2f)) PlayGeneral(_config->HighlightSound);
}
void SoundHandler::PlayCameraMove() { PlayGeneral(_config->CameraMoveSound); }
void SoundHandler::PlayMonkeyDeath(const Ptr<AudioData>& data) { _monkeyDeathPlayer.Play(data); }

// From a place in the world

void SoundHandler::PlayGeneralAtPosition(const Ptr<AudioData>& data, Vector3 position) {
    // Played just as the asset says, with its loop, group and priority, and without a time limit;
    // it takes its turn among the enemies' sounds.
    if (data && data->AudioClip) _enemyPool.Next().Play(data, position);
}
void SoundHandler::PlayInGame3D(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_lootablePool, data, position);
}
void SoundHandler::PlayStashBoxOpen(Vector3 position) { PlayGeneralAtPosition(_config->StashBoxOpenSound, position); }
void SoundHandler::PlayEggSpawn(Vector3 position) {
    PlayVaried(_enemyPool, _config->EggSpawnSound, position, Kind::EggSpawn, 0.05f);
}

void SoundHandler::PlayCharacterStep(const Ptr<AudioClip>& clip, Vector3 position, bool isPlayer) {
    if (!clip) return;
    // The player's steps have no time limit and don't touch that of the squad.
    if (isPlayer) return _stepPool.Next().Play(clip, position, 1, AudioPitchCache::Get(0.8f, 1.1f));
    // One gap for the whole squad: if two of them step 0.1 seconds apart, the second is not heard.
    if (!IsSoundPlayAllowed(Kind::SquadStep, 0.15f)) return;
    const Vector2 pitch = _config->SquadStepPitchMinMax;
    _stepPool.Next().Play(clip, position, _config->SquadStepVolume, AudioPitchCache::Get(pitch.X, pitch.Y));
}

void SoundHandler::PlayLootables(const Ptr<AudioData>& data, Vector3 position, bool isPlayer, bool withDelay) {
    if (!data || !data->AudioClip) return;
    const Kind kind = isPlayer ? Kind::Lootable : Kind::SquadLootable;
    // Without withDelay the time is neither checked nor noted, so such a sound doesn't hold back
    // the next.
    if (withDelay && !IsSoundPlayAllowed(kind, isPlayer ? 0.028f : 0.05f)) return;
    const float volume = isPlayer ? data->Volume : _config->SquadLootVolume;
    // The player's own loot keeps pitch 1 whatever limits the asset has.
    const float pitch = isPlayer ? 1 : AudioPitchCache::Get(data->MinPitch, data->MaxPitch);
    _lootablePool.Next().Play(data->AudioClip, position, volume, pitch);
}

// Fights

void SoundHandler::PlayShoot(const Ptr<AudioData>& data, Vector3 position) {
    // Shares its pool with PlaySquadShoot but not its Kind, so neither holds the other back,
    // though either can cut off the other's oldest sound.
    PlayVaried(_squadPool, data, position, Kind::Shoot, 0.01f);
}
void SoundHandler::PlaySquadShoot(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_squadPool, data, position, Kind::SquadShoot, 0.01f);
}
void SoundHandler::PlayEnemyShoot(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_enemyPool, data, position, Kind::EnemyShoot, 0.01f);
}
void SoundHandler::PlayBulletBodyHit(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_bulletPool, data, position, Kind::BulletBody, 0.01f);
}
void SoundHandler::PlayBulletObjectHit(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_bulletPool, data, position, Kind::BulletObject, 0.01f);
}
void SoundHandler::PlayPlayerMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_squadPool, data, position, Kind::MeleePlayer, 0.02f);
}
void SoundHandler::PlaySquadMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_squadPool, data, position, Kind::MeleeSquad, 0.02f);
}
void SoundHandler::PlayEnemyMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position) {
    PlayVaried(_enemyPool, data, position, Kind::MeleeEnemy, 0.02f);
}
void SoundHandler::PlayEnemyMeleeWeaponHitBody(const Ptr<AudioClip>& clip, Vector3 position) {
    // Shares MeleeEnemy with the version for AudioData, so a hit through one holds back the other
    // for 0.02 seconds.
    if (clip && IsSoundPlayAllowed(Kind::MeleeEnemy, 0.02f)) {
        _enemyPool.Next().Play(clip, position, 1, AudioPitchCache::Get(0.85f, 1.1f));
    }
}
// The caller sets the gap in seconds; 0 holds nothing back.
void SoundHandler::PlayEnemyHit(const Ptr<AudioData>& data, Vector3 position, float threshold) {
    PlayVaried(_enemyPool, data, position, Kind::EnemyHit, threshold);
}
void SoundHandler::PlayEnemyDeath(const Ptr<AudioData>& data, Vector3 position, float threshold) {
    PlayVaried(_enemyPool, data, position, Kind::EnemyDeath, threshold);
}
void SoundHandler::PlayRangeWeaponReload(const Ptr<AudioClip>& clip, Vector3 position) {
    _reloadPlayer.Play(clip, position);
}

// The source comes back even if there was no clip to play, and it is empty if _resources isn't
// set.
Ref<AudioSource> SoundHandler::PlayDialogue(const Ptr<AudioClip>& clip) {
    _dialogue.Play(clip);
    return _dialogue.Source();
}
Ref<AudioSource> SoundHandler::PlayRadioEnd(const Ptr<AudioClip>& clip) {
    _radioEnd.Play(clip);
    return _radioEnd.Source();
}

void SoundHandler::PlayAmbient(const Ptr<AudioClip>& clip) {
    const AmbientSounds& ambient = _config->AmbientSounds;
    // A missing clip leaves the present one playing, and the clip it already has isn't started
    // again.
    if (_ambient) _ambient->ChangeTo(clip, ambient.FadeInAmbientDuration, ambient.FadeOutAmbientDuration);
}

// Other tracks wait until EndGachaMusic is called on the controller.
void SoundHandler::ActiveMusic() { _musicController->PlayGachaMusic(); }

}  // namespace game
