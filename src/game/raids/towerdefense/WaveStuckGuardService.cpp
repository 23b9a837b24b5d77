#include "game/raids/towerdefense/WaveStuckGuardService.h"

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/IObstacle.h"

namespace game {

void WaveStuckGuardService::Follow(const Ref<IEnemyDamageable>& enemy) {
    ++_activityVersion;
    enemy->OnDamageReceived.Add(Bind(this, [this] { ++_activityVersion; }));
    if (const Ref<IObstacleAttacker> attacker = Cast<IObstacleAttacker>(enemy)) {
        attacker->OnObstacleAttackActiveChanged.Add(
            Bind(this, [this](bool isActive) { _activityVersion += isActive; }));
    }
}

void WaveStuckGuardService::StartGuard(float timeoutSeconds, Delegate<void()> recover) {
    const CancelToken token = _watch.Renew();
    if (timeoutSeconds > 0) Watch(timeoutSeconds, std::move(recover), token).Forget();
}

Task<> WaveStuckGuardService::Watch(float timeoutSeconds, Delegate<void()> recover, CancelToken token) {
    while (!token.IsCanceled()) {
        const int before = _activityVersion;
        co_await Seconds(timeoutSeconds).With(token);
        if (_activityVersion == before) recover();
    }
}

}  // namespace game
