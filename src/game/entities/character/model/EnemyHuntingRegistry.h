#pragma once

#include "game/entities/enemies/IEnemyDamageable.h"

namespace game {

/// The enemies that hunt one character, in the order in which they came. Who died or left the game drops out by itself.
class EnemyHuntingRegistry {
public:
    bool IsMaxReached(int maxCount);
    void Add(const Ref<IEnemyDamageable>& enemy);
    void Remove(const Ref<IEnemyDamageable>& enemy);
    void Reset() { _hunters.clear(); }
    /// Empties it; the caller tells them.
    std::vector<Ref<IEnemyDamageable>> ResetAndRelease() { return std::exchange(_hunters, {}); }
    void LogDebug();

private:
    void PruneInactive();

    std::vector<Ref<IEnemyDamageable>> _hunters;
};

}  // namespace game
