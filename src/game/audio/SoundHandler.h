#pragma once

#include "game/audio/AudioSourcePool.h"

namespace game {

class FadingSource;
class MusicController;
class SoundsConfig;
enum class ResourceCollectMaterial;

/// Every sound of the game, by its role: it decides how loud, how high and how often. A missing sound is silent, and so
/// is everything before Initialize. Tests may override what they want to hear of.
class SoundHandler : public Component {
public:
    SoundHandler();
    ~SoundHandler() override;
    void Construct(ISettingsService& settings, ISOLoader& loader, IMessagingService& messages);
    /// Once, in the start.
    virtual void Initialize();

    ::game::MusicController& MusicController() { return *_musicController; }
    const SoundsConfig& Config() const { return *_config; }

    // The interface.
    /// Without a sound of its own the button gets that of all buttons.
    virtual void PlayButton(const Ptr<AudioData>& overrideAudio = {});
    virtual void PlayShopButton();
    virtual void PlayUI(const Ptr<AudioData>& data);
    virtual void PlayUI(const Ptr<AudioClip>& clip);
    /// The player wanted something that can't be done now.
    virtual void PlayBlockedAction();
    virtual void PlayClaimReward();
    virtual void PlayWorkshopUpgrade();
    virtual void PlayTaskWindowAppear();
    virtual void PlayTaskTextAnimationStart();
    virtual void PlayWaveStart();
    virtual void PlayResourceCollect(ResourceCollectMaterial material = {});
    virtual void PlayResourceLandTick();
    virtual void PlayResource(const Ptr<AudioClip>& clip);
    virtual void GemSound();

    // The same everywhere.
    virtual void PlayGeneral(const Ptr<AudioClip>& clip);
    virtual void PlayGeneral(const Ptr<AudioData>& data);
    virtual void PlayHighlight();
    virtual void PlayCameraMove();
    virtual void PlayMonkeyDeath(const Ptr<AudioData>& data);

    // From a place in the world.
    virtual void PlayGeneralAtPosition(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayInGame3D(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayStashBoxOpen(Vector3 position);
    virtual void PlayEggSpawn(Vector3 position);
    virtual void PlayCharacterStep(const Ptr<AudioClip>& clip, Vector3 position, bool isPlayer);
    /// Without a delay several hits of one moment all sound.
    virtual void PlayLootables(const Ptr<AudioData>& data, Vector3 position, bool isPlayer, bool withDelay);

    // Fights.
    virtual void PlayShoot(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlaySquadShoot(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayEnemyShoot(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayBulletBodyHit(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayBulletObjectHit(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayPlayerMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlaySquadMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayEnemyMeleeWeaponHitBody(const Ptr<AudioData>& data, Vector3 position);
    virtual void PlayEnemyMeleeWeaponHitBody(const Ptr<AudioClip>& clip, Vector3 position);
    /// At most one in so many seconds.
    virtual void PlayEnemyHit(const Ptr<AudioData>& data, Vector3 position, float threshold);
    virtual void PlayEnemyDeath(const Ptr<AudioData>& data, Vector3 position, float threshold);
    virtual void PlayRangeWeaponReload(const Ptr<AudioClip>& clip, Vector3 position);

    /// The source that speaks, to be watched or stopped.
    virtual Ref<AudioSource> PlayDialogue(const Ptr<AudioClip>& clip);
    /// The click after a line over the radio: the next voice doesn't cut it off.
    virtual Ref<AudioSource> PlayRadioEnd(const Ptr<AudioClip>& clip);
    /// What lies under everything outdoors or indoors. It changes through silence.
    virtual void PlayAmbient(const Ptr<AudioClip>& clip);
    /// The tune of calls.
    virtual void ActiveMusic();

private:
    /// Sounds that keep a distance in time from the last one of their kind.
    enum class Kind {
        Lootable,
        SquadLootable,
        BulletBody,
        BulletObject,
        MeleePlayer,
        MeleeSquad,
        MeleeEnemy,
        EnemyShoot,
        SquadShoot,
        Shoot,
        SquadStep,
        Highlight,
        EnemyHit,
        EnemyDeath,
        EggSpawn,
        Gem,
        ResourceCollect,
        ResourceLand,
        Count
    };
    bool IsSoundPlayAllowed(Kind kind, float seconds);
    /// False for what began a moment ago: two rewards at once sound like one, not twice as loud.
    bool IsNews(const Ptr<AudioClip>& clip);
    /// At a pitch of the asset's range.
    void PlayVaried(AudioSourcePool& pool, const Ptr<AudioData>& data, Vector3 position);
    void PlayVaried(AudioSourcePool& pool, const Ptr<AudioData>& data, Vector3 position, Kind kind, float seconds);

    SoundPlayer CopyOfResources(std::string name);
    Task<> StartAmbient();
    void HandleSceneUnloading();
    void HandleSceneLoaded();

    Ptr<MixerGroup> _soundMixerGroup;
    Ptr<::game::MusicController> _musicController;
    Ref<AudioSource> _weatherAmbient;
    Ref<AudioSource> _reload;
    Ref<AudioSource> _monkeyDeath;
    Ref<AudioSource> _resources;
    AudioSourcePoolBundle _lootablesPool;
    AudioSourcePoolBundle _squadExtraAttackPool;
    AudioSourcePoolBundle _enemiesExtraAttackPool;
    AudioSourcePoolBundle _bulletsExtraAttackPool;
    AudioSourcePoolBundle _generalExtraPool;
    AudioSourcePoolBundle _stepPoolConfig;
    AudioSourcePoolBundle _uiPoolConfig;

    Ref<ISettingsService> _settingsService;
    Ref<ISOLoader> _soLoader;
    Ref<IMessagingService> _messagingService;

    Ptr<SoundsConfig> _config;
    std::array<float, static_cast<size_t>(Kind::Count)> _lastSoundPlayTimes;
    std::map<const AudioClip*, float> _lastClipTimes;
    Ptr<FadingSource> _ambient;
    SoundPlayer _reloadPlayer;
    SoundPlayer _monkeyDeathPlayer;
    SoundPlayer _resourcesPlayer;
    SoundPlayer _dialogue;
    SoundPlayer _radioEnd;
    AudioSourcePool _lootablePool;
    AudioSourcePool _squadPool;
    AudioSourcePool _enemyPool;
    AudioSourcePool _bulletPool;
    AudioSourcePool _generalPool;
    AudioSourcePool _stepPool;
    AudioSourcePool _uiPool;

    DECLARE_REFLECTION(SoundHandler)
};

}  // namespace game
