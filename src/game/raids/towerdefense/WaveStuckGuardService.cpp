/*
 * Measures the silence in a wave by the time of the last sign of life. Follow hooks each enemy's
 * events to that time, and Watch sleeps until it is a full timeout old. StartGuard renews the
 * token, so the watch before it is canceled.
 */
#include "game/raids/towerdefense/WaveStuckGuardService.h"

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/IObstacle.h"

namespace game {

void WaveStuckGuardService::Follow(const Ref<IEnemyDamageable>& enemy) {
    ReportActivity();
    enemy->OnDamageReceived.Add(Bind<&WaveStuckGuardService::ReportActivity>(this));
    if (const Ref<IObstacleAttacker> attacker = Cast<IObstacleAttacker>(enemy)) {
        attacker->OnObstacleAttackActiveChanged.Add(Bind<&WaveStuckGuardService::ReportActivity>(this));
    }
}

void WaveStuckGuardService::ReportActivity() { _lastActivity = Clock::Time(); }

void WaveStuckGuardService::StartGuard(float timeoutSeconds, Delegate<void()> recover) {
    const CancelToken token = _watch.Renew();
    if (timeoutSeconds > 0) Watch(timeoutSeconds, std::move(recover), token).Forget();
}

Task<> WaveStuckGuardService::Watch(float timeoutSeconds, Delegate<void()> recover, CancelToken token) {
    while (true) {
        // With a timeout of 30 and activity at 100, the look at 130 calls for help; activity at
        // 120 would leave 20 to sleep.
        const float rest = _lastActivity + timeoutSeconds - Clock::Time();
        if (rest > 0) {
            co_await Seconds(rest).With(token);
        } else {
            // Without this the rest would stay at 0 or below, and the loop would call again
            // without a pause.
            ReportActivity();
            recover();
        }
    }
}

}  // namespace game
