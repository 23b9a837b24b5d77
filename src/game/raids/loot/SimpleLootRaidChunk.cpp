/*
 * Puts scenery, things to loot, enemies, a chest and a stash box on the ground of a loot raid, at
 * places that the ground itself names. Construct has to come first, since spawning uses the
 * factory and the spawner that it stores. Where the ground lacks a place, that item is left out,
 * or in the case of her arrival the ground's own transform is used.
 */
#include "game/raids/loot/SimpleLootRaidChunk.h"

#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableData.h"
#include "game/loot/StashBoxController.h"
#include "game/loot/observers/SearchObservers.h"
#include "game/publisher/PublisherTuning.h"
#include "game/raids/RaidEnvironmentConfig.h"

namespace game {

DEFINE_REFLECTION(SimpleLootRaidChunkConfig, NoBase, Chunk, EnvironmentChunk, Environment, UseCustomRotations,
                  CustomYRotations, StashBoxConfig, Chest, RaidLootableResources, EnemyDataList, EnemyHpMultiplier,
                  EnemyDamageMultiplier)
REGISTER_TYPE(SimpleLootRaidChunkConfig);
DEFINE_REFLECTION(SimpleLootRaidChunk, NoBase, _collider, _playerSpawnPoints, _squadSpawnPoints, _thingPoints,
                  _enemySpawnPoints, _loopSpawner, _enemyObserver, _stashBox, _chestPoint, _variations)
REGISTER_TYPE(SimpleLootRaidChunk);

float SimpleLootRaidChunkConfig::Rotation(int visit) const {
    // Visits go round the list: with {0, 90, 180}, visit 4 takes 4 % 3 = 1, so 90 degrees. An
    // empty list has to be ruled out first, since % 0 is undefined.
    if (!UseCustomRotations || CustomYRotations.empty()) return 0;
    return CustomYRotations[static_cast<size_t>(visit) % CustomYRotations.size()];
}

void SimpleLootRaidChunk::Construct(Container& factory, Ref<EnemySpawnService> enemySpawnService,
                                    Ref<PlayerSMController> player) {
    _factory = factory;
    _enemySpawnService = std::move(enemySpawnService);
    _player = std::move(player);
    // Takes the member, since the parameter has been moved from above.
    _enemySpawner = New<SimpleEnemySpawner>(_enemySpawnService);
}

RaidPlayerSpawnPoints SimpleLootRaidChunk::GetPlayerSpawnPoints(int sessionIndex) const {
    if (!_playerSpawnPoints.empty()) {
        // Goes round like the rotations: with three places, session 5 gets place 5 % 3 = 2.
        return _playerSpawnPoints[static_cast<size_t>(sessionIndex) % _playerSpawnPoints.size()];
    }
    Log::Warning("The ground " + Owner().Name() + " says nowhere where she arrives");
    return {Ref<Transform>(Owner().Transform()), Ref<Transform>(Owner().Transform())};
}

void SimpleLootRaidChunk::SetRandomEnvironment() {
    const int shown = _variations.empty() ? 0 : Random::Shared().Range(0, static_cast<int>(_variations.size()));
    // Each variation is set on or off, so one shown before goes away when another is drawn.
    for (int i = 0; const Ref<SceneObject>& variation : _variations) variation->SetActive(i++ == shown);
}

std::vector<Ref<LootableController>> SimpleLootRaidChunk::SpawnThings(
    const std::vector<Ptr<RaidLootableData>>& things) {
    if (things.size() > _thingPoints.size()) {
        Log::Warning(Format("The ground {0} has places for {1} things, {2} should stand there", Owner().Name(),
                            _thingPoints.size(), things.size()));
    }
    std::vector<Ref<LootableController>> spawned;
    // Thing i stands at point i; of 5 things for 3 points the first 3 are made.
    for (size_t i = 0; i < std::min(things.size(), _thingPoints.size()); ++i) {
        const Ref<LootableController> thing =
            _factory->Instantiate(*things[i]->ControllerPrefab, {.Parent = _thingPoints[i]->Owner()});
        // Set after Instantiate, so whatever runs while the thing is made can't see this record
        // yet.
        thing->Model().Data = things[i];
        spawned.push_back(thing);
    }
    return spawned;
}

// Puts out the first enemies. The loop spawner only lends its choice of kinds here, and is started
// when all of these are dead. Call it once for a ground, as every call adds its handlers to
// OnAllDead again.
std::vector<Ref<IEnemyDamageable>> SimpleLootRaidChunk::SpawnEnemies(const SimpleLootRaidChunkConfig& config) {
    std::vector<Ref<IEnemyDamageable>> enemies;
    // GetEnemyData below draws on these requests, so they have to be set before the points are
    // filled.
    _loopSpawner.SetRequests(config.EnemyDataList, config.EnemyHpMultiplier, config.EnemyDamageMultiplier);
    _loopSpawner.Init(PublisherTuning::remoteConfig.Current().RaidLoopEnemySpawnDelay, _player, _enemySpawnService);
    _enemySpawner->OnAllDead.Add(Bind(this, [this] { _loopSpawner.StartLoopSpawn(); }));
    if (config.EnemyDataList.EnemyDataList.empty()) Log::Warning("Nobody guards the ground " + Owner().Name());
    for (const Ref<Transform>& point : _enemySpawnPoints) {
        const Ptr<EnemyData> data = _loopSpawner.GetEnemyData();
        if (!data) continue;
        if (const auto enemy = _enemySpawner->SpawnEnemy({.EnemyData = data, .TargetPoint = point})) {
            enemies.push_back(enemy);
        }
    }
    if (!_enemyObserver) return enemies;
    // If nobody could be spawned, it is off from the start.
    _enemyObserver->SetInteractable(!enemies.empty());
    _enemySpawner->OnAllDead.Add(Bind(this, [this] { _enemyObserver->SetInteractable(false); }));
    return enemies;
}

void SimpleLootRaidChunk::PlaceChest(const SceneObject& chest) const {
    // A ground without a chest point gets no chest, and no warning either.
    if (_chestPoint) _factory->Instantiate(chest, {.Parent = _chestPoint->Owner()});
}

Ref<StashBoxController> SimpleLootRaidChunk::FillStashBox(const Ptr<StashBoxConfig>& config) {
    if (_stashBox) {
        _stashBox->Initialize(config);
    } else {
        Log::Warning("The ground " + Owner().Name() + " has no stash box");
    }
    return _stashBox;
}

}  // namespace game
