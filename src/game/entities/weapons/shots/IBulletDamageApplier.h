#pragma once

namespace game {

struct CombatStats;
struct DamageInfo;

/// Brings the damage of a bullet to whom it hit.
class IBulletDamageApplier {
public:
    virtual ~IBulletDamageApplier() = default;
    virtual void Apply(const Ref<IEnemyDamageable>& target, DamageInfo hit, Vector3 muzzlePosition) = 0;
};

/// One for each gun of the hero, since it counts her streak: first her bonus for hits in a row, then those for near and
/// far targets.
std::unique_ptr<IBulletDamageApplier> CreateHeroBulletDamageApplier(const CombatStats& stats);

}  // namespace game
