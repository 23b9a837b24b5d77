#pragma once

#include "game/entities/enemies/IEnemyRegistry.h"

namespace game {

class EnemyRegistry final : public Object, public IEnemyRegistry {
public:
    void Initialize() override;
    const std::vector<Ref<IEnemyDamageable>>& Enemies() const override { return _enemies; }
    void Register(const Ref<IEnemyDamageable>& enemy, EnemyRegistrationScope scope) override;
    void Unregister(const Ref<IEnemyDamageable>& enemy) override;

private:
    void ForgetScenes(std::string_view scene);

    std::vector<Ref<IEnemyDamageable>> _enemies;
    std::vector<Ref<IEnemyDamageable>> _permanent;  // of these
};

/// So that neighbours give way to one another, each enemy gets the next of ten priorities, 0.1 to 1.
struct EnemyRvoPriorityCounter {
    static float Next();
};

}  // namespace game
