/*
 * Keeps a duplicate-free list of living, activated enemies and tells whether a limit on their
 * number is reached. Stale entries are swept out when the list is next counted, logged, added to
 * or removed from.
 */
#include "game/entities/character/model/EnemyHuntingRegistry.h"

namespace game {

namespace {

bool IsInvalid(const Ref<IEnemyDamageable>& enemy) { return !enemy || enemy->IsDead() || !enemy->IsActivated(); }

}  // namespace

// Prunes first, so that the dead hold no places; a maxCount of 0 counts as reached even when
// nobody hunts.
bool EnemyHuntingRegistry::IsMaxReached(int maxCount) {
    PruneInactive();
    return std::ssize(_hunters) >= maxCount;
}

void EnemyHuntingRegistry::Add(const Ref<IEnemyDamageable>& enemy) {
    if (!enemy) return;
    PruneInactive();
    if (std::ranges::find(_hunters, enemy) == _hunters.end()) _hunters.push_back(enemy);
}

void EnemyHuntingRegistry::Remove(const Ref<IEnemyDamageable>& enemy) {
    std::erase(_hunters, enemy);
    PruneInactive();
}

void EnemyHuntingRegistry::LogDebug() {
    PruneInactive();
    Log::Info("Enemies Hounting count : " + std::to_string(_hunters.size()));
    // Pruning has just dropped null entries, so only the transform needs a check.
    for (const Ref<IEnemyDamageable>& enemy : _hunters) {
        const Ref<Transform> transform = enemy->GetTransform();
        Log::Info(transform ? transform->Owner().Name() : "Null");
    }
}

void EnemyHuntingRegistry::PruneInactive() { std::erase_if(_hunters, IsInvalid); }

}  // namespace game
