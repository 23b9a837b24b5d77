#pragma once

namespace game {

/// Those who stand in a defense raid before its first wave.
class IFirstSpawnEnemies {
public:
    virtual ~IFirstSpawnEnemies() = default;
    virtual int GetFirstSpawnEnemyTotalCount() const = 0;
    /// Also before a restart.
    virtual int GetKilledFirstSpawnEnemyCount() const = 0;
    virtual const std::vector<Ref<IEnemyDamageable>>& GetActiveFirstSpawnEnemies() const = 0;
    /// With the number of the killed.
    Event<int> OnFirstSpawnEnemyKilled;
};

}  // namespace game
