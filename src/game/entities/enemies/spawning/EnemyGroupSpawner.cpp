/*
 * Brings a group's requests to life in OnStart, except those saved as killed: all at once at their
 * target points, or through entrances with a pause between. HandleKilled then takes each death off
 * the living list, saves it and, when nobody lives or waits, announces the end and starts the loop
 * spawner. The request index ties this together, as it picks the entrance and is the key under
 * which a kill is saved. The save key and boss settings must be set before OnStart, which uses
 * them.
 */
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"

#include "game/config/GameConfig.h"
#include "game/entities/character/control/PlayerSMController.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/entities/enemies/spawning/SpawnerKillProgress.h"
#include "game/entities/weapons/WeaponConfig.h"
#include "game/entities/weapons/WeaponData.h"

namespace game {

DEFINE_REFLECTION(EnemyGroupSpawner, NoBase, _id, _randomDirection, _requests, _entrances, _entrancePause,
                  _isActivatedAfterSpawn, _isLoopSpawnAfterMainOne, _enemyLoopSpawner)
REGISTER_TYPE(EnemyGroupSpawner);

void EnemyGroupSpawner::Construct(EnemySpawnService& enemySpawnService, ISpawnerKillProgressSaveHandler& killProgress,
                                  Optional<PlayerSMController> player) {
    _player = player;
    _enemySpawnService = Ref<EnemySpawnService>(&enemySpawnService);
    _killProgress = &killProgress;
}

void EnemyGroupSpawner::OnStart() {
    constexpr float RespawnDelay = 45;  // seconds, for each point
    constexpr float DelayInLaterVisit = 5;
    if (_isLoopSpawnAfterMainOne) _enemyLoopSpawner.Init(RespawnDelay, _player, _enemySpawnService);
    _isAllDead = _killProgress->IsCompleted(_id);
    if (_isAllDead) {
        StartLoop(DelayInLaterVisit);
        return OnAllDead();
    }
    const std::vector<int> killed = _killProgress->GetKilledIndexes(_id);
    std::vector<int> living;
    // Indexes stay those of the full list: of five requests with 1 and 3 killed, 0, 2 and 4
    // remain.
    for (int i = 0; i < AllRequestCount(); ++i) {
        if (std::ranges::count(killed, i) == 0) living.push_back(i);
    }
    if (!_entrances.empty()) return ComeOutAsync(std::move(living)).Forget();
    for (const int i : living) Spawn(i);
}

Task<> EnemyGroupSpawner::ComeOutAsync(std::vector<int> requestIndexes) {
    _waiting = requestIndexes.size();
    for (const int i : requestIndexes) {
        // Counted down before the spawn: for the last one it is then already 0, so a kill during
        // the final pause can complete the group.
        --_waiting;
        Spawn(i);
        co_await Seconds(_entrancePause);
    }
}

void EnemyGroupSpawner::Spawn(int requestIndex) {
    const SpawnZoneRequest& request = _requests[static_cast<size_t>(requestIndex)];
    const Ref<Transform>& place = request.TargetPoint;
    // Turns guards that need no entrance a little; a range of 0 keeps them facing exactly as their
    // place does.
    const float x = Random::Shared().Range(-_randomDirection, _randomDirection);
    const float z = Random::Shared().Range(-_randomDirection, _randomDirection);
    // With two entrances, requests 0 and 2 use the first and request 1 the second.
    const Ref<IEnemyDamageable> enemy =
        _entrances.empty()
            ? _enemySpawnService->SpawnGuard(DataFor(request), place, place->Forward() + Vector3{x, 0, z}, place)
            : SendOut(request, *_entrances[static_cast<size_t>(requestIndex) % _entrances.size()]);
    if (!enemy) return;
    enemy->OnEnemyKilled.Add(Bind<&EnemyGroupSpawner::HandleKilled>(this));
    _enemies.push_back({enemy, requestIndex});
    OnSpawned(enemy);
    // Read after OnSpawned, so a listener that calls SetOnSpawnActive there still decides for this
    // enemy.
    enemy->SetOverlapActivated(_isActivatedAfterSpawn);
}

Ref<IEnemyDamageable> EnemyGroupSpawner::SendOut(const SpawnZoneRequest& request, const Transform& entrance) {
    const Ref<DefaultEnemyController> enemy =
        _enemySpawnService->Send(DataFor(request), entrance.Position(), entrance.Forward());
    if (enemy) enemy->ZoneAppear(request.TargetPoint);
    return enemy;
}

Ptr<EnemyData> EnemyGroupSpawner::DataFor(const SpawnZoneRequest& request) const {
    // A clone, since the changes below must not reach the data that the request keeps.
    Ptr<EnemyData> data = request.EnemyData->Clone();
    if (_isBossSpawner) {
        data->SetExtraModifier(_hpMultiplier);
        // A boss's group keeps the gun of its own data instead of drawing a random one.
        if (request.IsRangeWeapon) data->SetRangeWeaponData(data->RangeWeaponData);
    } else if (request.IsRangeWeapon) {
        data->SetRangeWeaponData(GameConfig::Instance->Weapon->EnemyRangeWeapon.GetRandomRangeWeapon());
    }
    return data;
}

void EnemyGroupSpawner::HandleKilled(const Ref<IEnemyDamageable>& enemy) {
    const auto member = std::ranges::find(_enemies, enemy, &SpawnedEnemy::Enemy);
    if (member == _enemies.end()) return;
    const int requestIndex = member->RequestIndex;
    _enemies.erase(member);
    _killProgress->RecordKill(_id, requestIndex, AllRequestCount());
    OnKilled(enemy);
    // Those still behind the entrances keep the group going, even when everybody outside is dead.
    if (!_enemies.empty() || _waiting > 0) return;
    _isAllDead = true;
    OnAllDead();
    constexpr float DelayAfterLastKill = 60;
    const float spread = GameConfig::Instance->Enemy->General.SpawnDelayRandomRange;
    // A spread of 10 would give 50 to 70 seconds.
    StartLoop(DelayAfterLastKill + Random::Shared().Range(-spread, spread));
}

void EnemyGroupSpawner::StartLoop(float delay) {
    // OnStart calls Init on the loop spawner under the same flag, so without it there is nothing
    // to start.
    if (_isLoopSpawnAfterMainOne) _enemyLoopSpawner.StartLoopSpawn(delay);
}

int EnemyGroupSpawner::KilledCount() const {
    return _killProgress->IsCompleted(_id) ? AllRequestCount()
                                           : static_cast<int>(_killProgress->GetKilledIndexes(_id).size());
}

std::vector<Ref<IEnemyDamageable>> EnemyGroupSpawner::Enemies() const {
    std::vector<Ref<IEnemyDamageable>> living;
    for (const SpawnedEnemy& member : _enemies) living.push_back(member.Enemy);
    return living;
}

void EnemyGroupSpawner::SetEnemiesActivated(bool value) {
    // Reaches only those who are out; later ones take the value given to SetOnSpawnActive.
    for (const SpawnedEnemy& member : _enemies) {
        if (member.Enemy) member.Enemy->SetOverlapActivated(value);
    }
}

}  // namespace game
