/*
 * Collects the living, movable enemies within 15 units of a place in a queue, which one coroutine
 * then empties kill by kill. A call during that time only lengthens the queue, so the pace stays
 * the same.
 */
#include "game/raids/towerdefense/ReviveEnemyKillerService.h"

#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"

namespace game {

namespace {

/// No more than it has left: the number is shown above it.
int DeadlyDamage(const Ref<IEnemyDamageable>& enemy) {
    constexpr int AnyLife = 999999;
    const auto body = Cast<DefaultEnemyController>(enemy);
    return body ? body->Model().CurrentHealth() : AnyLife;
}

}  // namespace

void ReviveEnemyKillerService::KillEnemiesInRadius(Vector3 center) {
    constexpr float Radius = 15;
    for (const Ref<IEnemyDamageable>& enemy : _enemies.Enemies()) {
        const bool isMeant = enemy && !enemy->IsDead() && !Cast<StaticEnemyBase>(enemy) &&
                             (enemy->GetPosition() - center).Length() <= Radius;
        if (isMeant && std::ranges::find(_enemiesToKill, enemy) == _enemiesToKill.end()) {
            _enemiesToKill.push_back(enemy);
        }
    }
    if (!_isProcessing) KillAll().Forget();
}

Task<> ReviveEnemyKillerService::KillAll() {
    constexpr float SecondsPerKill = 0.05f;
    _isProcessing = true;
    while (!_enemiesToKill.empty()) {
        // Runs on real time, also while game time is slowed: 10 enemies take about half a second.
        co_await Seconds(SecondsPerKill, ClockKind::Unscaled);
        const Ref<IEnemyDamageable> enemy = _enemiesToKill.front();
        _enemiesToKill.pop_front();
        // Asked again, because an enemy may have died or gone while it waited in the queue.
        if (enemy && !enemy->IsDead()) enemy->ApplyDamage({.Damage = DeadlyDamage(enemy)});
    }
    _isProcessing = false;
}

}  // namespace game
