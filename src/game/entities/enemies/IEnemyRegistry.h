#pragma once

namespace game {

enum class EnemyRegistrationScope { Scene, Permanent };

/// All enemies that are out, the dead too until they are put away. For one behind a collider there is the
/// EnemyColliderResolver.
class IEnemyRegistry {
public:
    virtual ~IEnemyRegistry() = default;
    virtual void Initialize() = 0;

    /// In the order in which they came. The list itself: whoever walks it neither adds nor removes meanwhile.
    virtual const std::vector<Ref<IEnemyDamageable>>& Enemies() const = 0;
    /// Those of a scene are forgotten when any scene goes. The first registration counts.
    virtual void Register(const Ref<IEnemyDamageable>& enemy, EnemyRegistrationScope scope) = 0;
    virtual void Unregister(const Ref<IEnemyDamageable>& enemy) = 0;
};

}  // namespace game
