#pragma once

#include "game/core/ObjectUniqueId.h"
#include "game/entities/enemies/EggEnemySpawnFlowService.h"

namespace game {

class EggContaminationClearHandler;
class EggOutpostKillSaveHandler;
class EggStaticEnemy;

/// The egg swells each time that somebody comes out of it.
struct EggSpawnScaleAnimationSet {
    Vector2 FromToScale{1, 1.08f};  // it jumps to the first factor and grows to the second
    float ToScaleDuration = 0.08f;
    float FromScaleDuration = 0.08f;  // back to its own size
    Ease ForwardEase = Ease::OutQuad;
    Ease BackwardEase = Ease::InQuad;
    REFLECT(EggSpawnScaleAnimationSet, FromToScale, ToScaleDuration, FromScaleDuration, ForwardEase, BackwardEase)
};

/// What is told and seen first when an egg dies.
struct EggDeathHandler {
    Ptr<ParticleSystem> BurstPrefab;
    Ref<Transform> BurstPoint;  // without it the egg's place
    DECLARE_REFLECTION(EggDeathHandler)

    void HandleDeath(IMessagingService& messages, const std::string& eggId, Vector3 position) const;
};

/// A nest of the Murk. It wakes when the player comes near: first so many come out of the egg, which can't be hurt
/// until they are beaten; then more and more, as long as she stays. Once the egg is dead all around it withers, and it
/// never comes back.
class EggSpawnerController final : public Component {
public:
    struct Services : Dependencies {
        Ref<EnemySpawnService> SpawnService;
        Ref<EggOutpostKillSaveHandler> KillSave;
        IMessagingService& Messages;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services);

    Event<> OnEggDead;
    Event<Ref<IEnemyDamageable>> OnEnemySpawned;

    const std::string& Id() const { return _id.ID; }
    /// Also in an earlier visit, and from the scene's beginning on.
    bool IsEggDead() const;

    // What is seen when somebody comes out, also for scenes that show it.
    void PlaySpawnScaleAnimation();
    void PlaySpawnParticleEffect();

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(EggSpawnerController)

private:
    void HandlePlayerEntered();
    void HandlePlayerLeft();
    Task<> WakeUpAsync();
    void StartFlow();
    void HandleSpawned(const Ref<IEnemyDamageable>& enemy, EggSpawnOrigin origin);
    void HandleInitialKilled();
    void HandleInitialPhaseCompleted();
    void TryUnlock();
    Task<> WatchTimeoutAsync();
    void HandleEggDead();
    Task<> WitherAsync();
    /// One can walk there now.
    void Leave();

    ObjectUniqueId _id;
    Ref<EggStaticEnemy> _eggStaticEnemy;
    Ref<PlayerInteractionTrigger> _trigger;
    Ref<Transform> _innerSpawnPoint;
    std::vector<Ref<Transform>> _endPoints;
    EggSpawnWaveSettings _waveSettings;
    float _outpostSpawnDuration = 0.45f;  // seconds in which it rises
    float _riseHeight = 0;                // so much deeper it lies until then
    EggSpawnScaleAnimationSet _spawnScaleAnimation;
    Ptr<ParticleSystem> _spawnParticlePrefab;
    Ref<Transform> _spawnParticlePoint;  // without it the egg's place
    Ref<EggContaminationClearHandler> _clearHandler;
    EggDeathHandler _deathEffectsHandler;

    Ref<EnemySpawnService> _enemySpawnService;
    Ref<EggOutpostKillSaveHandler> _killSaveHandler;
    IMessagingService* _messagingService = nullptr;
    Ref<SoundHandler> _soundHandler;
    Ptr<EggEnemySpawnFlowService> _spawnFlowService;
    bool _isSpawnSequenceStarted = false;
    bool _isOutpostDead = false;
    bool _isInitialPhaseCompleted = false;
    int _aliveInitialEnemyCount = 0;
    Vector3 _eggInitialScale = Vector3::One;
    Tween _spawnScaleTween;
};

}  // namespace game
