/*
 * Decides where a bullet goes after a hit and how much damage its next hit does. TryCreate reads
 * the stats once and draws the ricochet chance, so a bullet's whole supply is fixed when it is
 * made. Resolve then takes one hit at a time: it tries a ricochet first, then a penetration, and
 * otherwise stops the bullet. Its answer stays in _nextTarget and _damageFactor until the next
 * call.
 */
#include "game/entities/weapons/shots/BulletContactResolver.h"

#include "game/economy/stats/StatID.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/CombatStats.h"

namespace game {

namespace {

constexpr float MaxRange = 6;
constexpr float PenetrationConeAngle = 20;

Vector3 FlatDirection(Vector3 v) { return Vector3{v.X, 0, v.Z}.Normalized(); }

/// The one most nearly ahead, not the nearest.
Ref<IEnemyDamageable> FindAhead(Vector3 position, Vector3 direction, float maxAngle,
                                const BulletContactResolver::Enemies& enemies,
                                const BulletContactResolver::Enemies& visited) {
    // Height is left out of the angle but not of the range. An enemy 5 m away and 10 degrees aside
    // beats one at 1 m and 30 degrees; at equal angles the earlier in the list stays.
    const Vector3 ahead = FlatDirection(direction);
    Ref<IEnemyDamageable> best;
    float bestAngle = std::numeric_limits<float>::max();
    for (const Ref<IEnemyDamageable>& enemy : enemies) {
        if (!enemy || !enemy->IsActivated() || enemy->IsDead() || enemy->IsDamageBlocked()) continue;
        const Vector3 way = enemy->GetPosition() - position;
        if (way.SqrLength() > MaxRange * MaxRange || std::ranges::count(visited, enemy) > 0) continue;
        const float angle = Angle(ahead, FlatDirection(way));
        if (angle > maxAngle || angle >= bestAngle) continue;
        best = enemy;
        bestAngle = angle;
    }
    return best;
}

}  // namespace

std::unique_ptr<BulletContactResolver> BulletContactResolver::TryCreate(const CombatStats& stats) {
    Ricochets ricochets = DrawRicochets(stats);
    Penetrations penetrations = ReadPenetrations(stats);
    if (ricochets.Remaining == 0 && penetrations.Remaining == 0) return nullptr;
    auto resolver = std::make_unique<BulletContactResolver>();
    resolver->_ricochets = std::move(ricochets);
    resolver->_penetrations = std::move(penetrations);
    return resolver;
}

BulletContactResolver::Ricochets BulletContactResolver::DrawRicochets(const CombatStats& stats) {
    const float chance = stats.Total(StatID::RicochetChance);
    const int count = RoundToInt(stats.Total(StatID::RicochetCount));
    // The chance is in percent and drawn once for the bullet: at 30, a draw of 25 grants all its
    // ricochets and 45 grants none.
    if (chance <= 0 || count <= 0 || Random::Shared().Range(0.f, 100.f) > chance) return {};
    return {.Remaining = count, .DamageFactor = stats.Total(StatID::RicochetDamage, 100) / 100};
}

BulletContactResolver::Penetrations BulletContactResolver::ReadPenetrations(const CombatStats& stats) {
    // Rounded down, while the ricochet count goes to the nearest: 1.6 gives one penetration but
    // two ricochets.
    const int count = FloorToInt(stats.Total(StatID::BulletPenetrationsCount));
    if (count <= 0) return {};
    if (!stats.Has(StatID::BulletPenetrationDamageMultiplier)) {
        Log::Error("[BulletContactResolverFactory] Stat BulletPenetrationDamageMultiplier not found.");
        return {};
    }
    return {.Remaining = count, .DecayMultiplier = stats.Total(StatID::BulletPenetrationDamageMultiplier) / 100};
}

BulletContactResult BulletContactResolver::Resolve(const Ref<IEnemyDamageable>& hitTarget, Vector3 bulletPosition,
                                                   Vector3 bulletDirection, const Enemies& allEnemies) {
    _nextTarget = nullptr;
    if (_ricochets.Remaining > 0) {
        --_ricochets.Remaining;  // used up, also when there is nobody to fly to
        _ricochets.Visited.push_back(hitTarget);
        // With 180 degrees the bullet may even turn back.
        _nextTarget = FindAhead(bulletPosition, bulletDirection, 180, allEnemies, _ricochets.Visited);
        if (_nextTarget) {
            _ricochets.Visited.push_back(_nextTarget);
            _damageFactor = _ricochets.DamageFactor;
            return BulletContactResult::Ricochet;
        }
    }
    // A ricochet that found nobody also ends up here. Meeting again an enemy it has already passed
    // through stops the bullet.
    if (_penetrations.Remaining <= 0 || std::ranges::count(_penetrations.Visited, hitTarget) > 0) {
        _damageFactor = 1;
        return BulletContactResult::Stop;
    }
    --_penetrations.Remaining;
    _penetrations.Visited.push_back(hitTarget);
    // Each pass multiplies the factor again: with 0.7 the next hit does 0.7 and the one after it
    // 0.49. The ricochet factor doesn't build up like this.
    _penetrations.CurrentFactor *= _penetrations.DecayMultiplier;
    _damageFactor = _penetrations.CurrentFactor;
    _nextTarget = FindAhead(bulletPosition, bulletDirection, PenetrationConeAngle, allEnemies, _penetrations.Visited);
    return BulletContactResult::Penetrate;
}

}  // namespace game
