#include "game/entities/character/model/EnemyHuntingRegistry.h"

namespace game {

namespace {

bool IsInvalid(const Ref<IEnemyDamageable>& enemy) { return !enemy || enemy->IsDead() || !enemy->IsActivated(); }

}  // namespace

bool EnemyHuntingRegistry::IsMaxReached(int maxCount) {
    PruneInactive();
    return std::ssize(_enemiesHounting) >= maxCount;
}

void EnemyHuntingRegistry::Add(const Ref<IEnemyDamageable>& enemy) {
    if (!enemy) return;
    PruneInactive();
    if (std::ranges::find(_enemiesHounting, enemy) == _enemiesHounting.end()) _enemiesHounting.push_back(enemy);
}

void EnemyHuntingRegistry::Remove(const Ref<IEnemyDamageable>& enemy) {
    std::erase(_enemiesHounting, enemy);
    PruneInactive();
}

void EnemyHuntingRegistry::LogDebug() {
    PruneInactive();
    Log::Info("Enemies Hounting count : " + std::to_string(_enemiesHounting.size()));
    for (const Ref<IEnemyDamageable>& enemy : _enemiesHounting) {
        const Ref<Transform> transform = enemy->GetTransform();
        Log::Info(transform ? transform->Owner().Name() : "Null");
    }
}

void EnemyHuntingRegistry::PruneInactive() { std::erase_if(_enemiesHounting, IsInvalid); }

}  // namespace game
