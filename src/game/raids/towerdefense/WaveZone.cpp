/*
 * Sends out a wave and counts it to its end. StartWave resets the counts and lets SpawnWave start
 * the bundles of each group side by side. Deaths, failed spawns and enemies given up by Recover
 * all go through CountKilled, which tells the end when every group has been started and the
 * expected count is reached. A new wave cancels the spawning of the old one through the token.
 */
#include "game/raids/towerdefense/WaveZone.h"

#include "game/config/GameConfig.h"
#include "game/entities/enemies/EnemyConfig.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(WaveZone, NoBase, _zoneOpener, _infoTriggerPoint, _enemySpawnPoint, _activationHandler,
                  _stuckWaveTimeoutSeconds)
REGISTER_TYPE(WaveZone);

// A bundle with a count below 1 still sends one, here as in SpawnBundle; the two must agree, or
// the expected count wouldn't fit what is sent. Counts of 3, 0 and 2 make 6.
int WaveZone::CountEnemies(const EnemyWave& wave) {
    int count = 0;
    for (const EnemySpawnGroup& group : wave.Groups) {
        for (const EnemyBundle& bundle : group.Bundles) count += std::max(bundle.Count, 1);
    }
    return count;
}

void WaveZone::StartWave(EnemyWave wave) {
    _stuckGuard.StopGuard();
    // Those still alive are only forgotten: HandleKilled no longer finds them here and doesn't
    // count them.
    _activeEnemies.clear();
    _quietPlaces.clear();
    const CancelToken token = _wave.Renew();
    _expectedCount = CountEnemies(wave);
    _killedCount = 0;
    _isSpawnComplete = false;
    OnWaveProgressChanged(0, _expectedCount);
    SpawnWave(std::move(wave), token).Forget();
}

Task<> WaveZone::SpawnWave(EnemyWave wave, CancelToken token) {
    for (const EnemySpawnGroup& group : wave.Groups) {
        for (const EnemyBundle& bundle : group.Bundles) SpawnBundle(bundle, token).Forget();
        if (group.DelayAfter > 0) co_await WaitWaveDelay(group.DelayAfter, true, token);
    }
    // Bundles may still be sending at this point; the expected count keeps the wave open until
    // theirs are beaten too.
    _isSpawnComplete = true;
    _stuckGuard.StartGuard(_stuckWaveTimeoutSeconds, Bind<&WaveZone::Recover>(this));
    // Adds nobody, but tests for the end: the last enemy may have died before the flag was set,
    // and no other death would come to test it.
    CountKilled(0);
}

Task<> WaveZone::SpawnBundle(EnemyBundle bundle, CancelToken token) {
    // Tied to the coroutine's life, so the number also goes down when a cancellation throws out of
    // the loop.
    struct Running {
        explicit Running(int& count) : Count(count) { ++Count; }
        ~Running() { --Count; }
        int& Count;
    } running(_activeSpawningBundles);
    for (int i = 0; i < std::max(bundle.Count, 1); ++i) {
        SpawnEnemy(bundle.Data);
        constexpr float Jitter = 0.2f;
        const float delay = bundle.DelayPerUnit * Random::Shared().Range(1 - Jitter, 1 + Jitter);
        if (delay > 0) co_await WaitWaveDelay(delay, false, token);
        // Without a delay this is the only look at the token, so a replaced wave stops here.
        token.ThrowIfCanceled();
    }
}

// A delay of 10 with nobody on the field shrinks to 2, while one of 1.5 is waited in full. Between
// groups, a bundle still sending counts as somebody there, so the next group doesn't overtake it
// through a short gap.
Task<> WaveZone::WaitWaveDelay(float seconds, bool isForBundles, CancelToken token) {
    constexpr float AlwaysWaited = 2;
    while (seconds > AlwaysWaited) {
        if (_activeEnemies.empty() && !(isForBundles && _activeSpawningBundles > 0)) break;
        co_await NextFrame().With(token);
        seconds -= Clock::Delta();
    }
    co_await Seconds(std::min(seconds, AlwaysWaited)).With(token);
}

void WaveZone::SpawnEnemy(const Ptr<EnemyData>& data) {
    const Transform& point = *_enemySpawnPoint;
    const Vector3 place = point.Position() + point.Right() * Random::Shared().Range(-1.f, 1.f);
    const Ref<DefaultEnemyController> enemy = _enemySpawnService->Send(data, place, point.Forward());
    if (!enemy) return CountKilled(1);
    const EnemySpawnConfig& effect = GameConfig::Instance->Enemy->TowerDefenseRaidSpawn;
    PooledVfxSpawner::Play(effect.SpawnVfx, place + point.Rotation() * effect.SpawnVfxOffset, point.Rotation());
    _activeEnemies.push_back(enemy);
    _stuckGuard.Follow(enemy);
    // Listed and subscribed before it sets off, so that a death from then on is counted.
    enemy->OnEnemyKilled.Add(Bind<&WaveZone::HandleKilled>(this));
    enemy->WaveAttackSpawn();
    OnEnemySpawned(enemy);
}

void WaveZone::HandleKilled(const Ref<IEnemyDamageable>& enemy) {
    // Counts each enemy once: Recover may remove a body, which tells its death, and then call this
    // again for the same one.
    if (std::erase(_activeEnemies, enemy) == 0) return;
    OnEnemyRemoved(enemy);
    CountKilled(1);
}

void WaveZone::CountKilled(int count) {
    _killedCount += count;
    if (count > 0) OnWaveProgressChanged(_killedCount, _expectedCount);
    if (!_isSpawnComplete || _killedCount < _expectedCount) return;
    _stuckGuard.StopGuard();
    _isSpawnComplete = false;  // once
    OnWaveCleared();
}

void WaveZone::Recover() {
    if (_activeSpawningBundles > 0) return;
    // Goes over a copy, since HandleKilled erases from the list.
    for (const Ref<IEnemyDamageable>& enemy : std::vector(_activeEnemies)) {
        if (!IsLost(enemy)) continue;
        // Its death is told inside.
        if (const auto body = Cast<DefaultEnemyController>(enemy); body && body->IsAvailable())
            body->ImmediatelyRemove();
        HandleKilled(enemy);
    }
    // With nobody alive and 9 of 10 counted, adds the missing 1. If the loop has already ended the
    // wave, the flag is down and nothing is added.
    if (_activeEnemies.empty() && _isSpawnComplete) CountKilled(_expectedCount - _killedCount);
}

/// Gone without having died, or neither fighting nor moving since the quiet time before.
bool WaveZone::IsLost(const Ref<IEnemyDamageable>& enemy) {
    if (!enemy || !enemy->IsAvailable()) return true;
    const auto body = Cast<DefaultEnemyController>(enemy);
    if (!body || body->Model().IsAttacking) return false;
    const Vector3 place = enemy->GetPosition();
    // The first quiet time only notes the place, and later ones compare with it: a step of 0.4
    // since then means lost, one of 2 doesn't, and the new place is kept for the next time.
    const auto [last, isFirst] = _quietPlaces.try_emplace(enemy.TargetId(), place);
    const float moved = Distance(std::exchange(last->second, place), place);
    return !isFirst && moved < 1;
}

}  // namespace game
