/*
 * Keeps two lists in step: the enemies that are out, and those among them that outlive a scene.
 * When a scene unloads, the first loses whatever isn't in the second.
 */
#include "game/entities/enemies/EnemyRegistry.h"

#include "engine/scene/Scenes.h"
#include "game/entities/enemies/IEnemyDamageable.h"

namespace game {

void EnemyRegistry::Initialize() { Scenes::OnUnloaded.AddUnique(Bind<&EnemyRegistry::ForgetScenes>(this)); }

void EnemyRegistry::Register(const Ref<IEnemyDamageable>& enemy, EnemyRegistrationScope scope) {
    if (!enemy || std::ranges::count(_enemies, enemy) > 0) return;
    _enemies.push_back(enemy);
    if (scope == EnemyRegistrationScope::Permanent) _permanent.push_back(enemy);
}

void EnemyRegistry::Unregister(const Ref<IEnemyDamageable>& enemy) {
    std::erase(_enemies, enemy);
    std::erase(_permanent, enemy);
}

void EnemyRegistry::ForgetScenes(std::string_view) {
    std::erase_if(_enemies, [this](const auto& enemy) { return std::ranges::count(_permanent, enemy) == 0; });
}

float EnemyRvoPriorityCounter::Next() {
    static int counter = 0;
    // Runs from 1 to 9 and then to 0, so the first call gives 0.2, the ninth 1 and the tenth 0.1.
    counter = (counter + 1) % 10;
    return static_cast<float>(counter + 1) * 0.1f;
}

}  // namespace game
