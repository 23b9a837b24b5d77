#pragma once

#include "game/audio/AudioData.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/ShakeType.h"

namespace game {

class DefaultEnemyController;
class EggSpawnerController;
class EnemyData;
class EnemySpawnService;
class ICutscenesSaveHandler;

/// The enemy that such a scene shows: there, but not seen, until it comes out.
class EnemyIntroCutsceneSpawner final : public Component {
public:
    void Construct(EnemySpawnService& enemySpawnService) { _enemySpawnService = enemySpawnService; }

    void Spawn();
    /// With a movement of its own, if it has that one.
    void Show(const std::string& animTrigger);
    /// It walks to its place, and the fight is the player's.
    void ReleaseToCombat();
    DECLARE_REFLECTION(EnemyIntroCutsceneSpawner)

private:
    Ptr<EnemyData> _enemyData;
    Ref<Transform> _spawnPoint;
    Ref<Transform> _combatEndPoint;
    Ref<EnemySpawnService> _enemySpawnService;
    Ref<DefaultEnemyController> _enemy;
};

/// The first time that the hero comes near an egg, the camera shows who hatches there.
class EnemyIntroCutsceneOrchestrator final : public Component {
public:
    void Construct(ICutscenesSaveHandler& cutscenesSaveHandler, Optional<SoundHandler> soundHandler);

    void FillUnset() override;
    void OnStart() override;
    void OnDestroy() override { GiveBack(); }
    DECLARE_REFLECTION(EnemyIntroCutsceneOrchestrator)

private:
    void Play();
    Task<> IntroduceAsync();
    void GiveBack();
    void PlaySound(const Ptr<AudioData>& sound) const;

    Ref<PlayerInteractionTrigger> _trigger;
    Ref<EggSpawnerController> _eggSpawnerController;
    Ref<EnemyIntroCutsceneSpawner> _spawner;
    Ref<Transform> _cameraFocusTarget;
    std::string _cutsceneId = "enemy_intro_01";  // also stands in saves
    std::string _introAnimTrigger = "Intro";
    ShakeType _shakeType = ShakeType::HeavyShootAttack;
    Ptr<AudioData> _spawnSound;
    Ptr<AudioData> _shakeSound;
    // Seconds
    float _shakeDelay = 2;
    float _holdDuration = 5;

    Ref<ICutscenesSaveHandler> _cutscenesSaveHandler;
    Ref<SoundHandler> _soundHandler;
    Subscriptions _subscriptions;
    HeroControl _control{"the enemy's introduction"};
};

}  // namespace game
