// One shot of the hero's gun, with all that belongs to it, may cost 1 µs. Only its contact rules are allocated.
#include "game/entities/character/Dummies.h"
#include "game/entities/weapons/Shooter.h"
#include "game/entities/weapons/WeaponData.h"
#include "game/entities/weapons/shots/BulletContactResolver.h"
#include "game/entities/weapons/shots/BulletSpawnPatterns.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"
#include "game/entities/weapons/shots/StatsShotResolvers.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Times the calculations behind one shot. The stats of a shooter are turned into resolvers once,
// before the loop, so building them does not count. Each pass uses them to lay out the bullets,
// roll for a critical hit, create the contact rules, resolve delay, push and shot count, and apply
// the damage to one dummy enemy, which takes all the hits.
void ShootHeroGun(benchmark::State& state) {
    TestGame game;
    game.UseContent();
    const auto hero = New<Shooter>();
    for (const auto& [stat, value] :
         {std::pair{StatID::AttackDamage, 12.f}, std::pair{StatID::ShootDelay, 0.5f},
          std::pair{StatID::SpreadAngle, 3.f}, std::pair{StatID::BulletPenetrationsCount, 2.f},
          std::pair{StatID::ComboDamage, 1.f}, std::pair{StatID::DownscaleDamagePerDistance, 20.f},
          std::pair{StatID::DamagePerUnitDistance, 2.f}}) {
        hero->Set(stat, value);
    }
    const CombatStats stats = hero->Combat();
    const auto gun = New<PlayerWeaponData>();
    const auto crit = gun->BuildCritResolver(stats);
    const auto damage = gun->BuildDamageResolver(stats);
    const auto delay = gun->BuildDelayResolver(stats);
    const auto push = gun->BuildPushForceResolver(stats);
    const auto pattern = gun->BuildBulletSpawnPattern(stats);
    const MultishotStatsResolver multishot(stats);
    const auto applier = CreateHeroBulletDamageApplier(stats);
    const Ref<IEnemyDamageable> enemy = DummyEnemy::Make({0, 0, 3});
    std::vector<BulletFirePoint> bullets;
    // Room for one bullet is reserved here and clear() keeps it, so the list allocates nothing in
    // the loop as long as the pattern yields a single bullet.
    bullets.reserve(1);

    for (auto _ : state) {
        bullets.clear();
        pattern->Resolve({.AimDirection = Vector3::Forward}, bullets);
        // The roll must come before the damage: its multiplier goes into the damage and its flag
        // into the same hit, so both describe one roll.
        const CritResult roll = crit->Roll();
        const auto contact = BulletContactResolver::TryCreate(stats);
        benchmark::DoNotOptimize(contact.get());
        // The three results are added only to give the optimizer a single value that it has to
        // keep.
        benchmark::DoNotOptimize(delay->Resolve() + push->Resolve() + static_cast<float>(multishot.Resolve()));
        applier->Apply(enemy, {.Damage = damage->Resolve(roll.DamageMultiplier), .IsCritical = roll.IsCrit}, {});
    }
}
BENCHMARK(ShootHeroGun);

}  // namespace
}  // namespace game
