#pragma once

namespace game {

class IEnemyRegistry;

/// Makes room for her when she gets up: all who move near a place drop dead, one after the other.
class ReviveEnemyKillerService final : public Object {
public:
    explicit ReviveEnemyKillerService(IEnemyRegistry& enemies) : _enemies(enemies) {}
    /// Also around a second place meanwhile: nobody dies twice.
    void KillEnemiesInRadius(Vector3 center);

private:
    Task<> KillAll();

    IEnemyRegistry& _enemies;
    std::deque<Ref<IEnemyDamageable>> _enemiesToKill;
    bool _isProcessing = false;
};

}  // namespace game
