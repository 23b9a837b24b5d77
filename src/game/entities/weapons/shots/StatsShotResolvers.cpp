/*
 * Looks the stats up at each call, turns percentages into factors, and hands crits and delays on
 * to the CritRoller and the ShotDelay.
 */
#include "game/entities/weapons/shots/StatsShotResolvers.h"

#include "game/economy/stats/StatID.h"

namespace game {

CritResult StatsCritResolver::Roll() {
    const float chance = _stats.Scaled(StatID::CritChance);
    // The stat is a percentage and the roller wants a factor: 150 becomes 1.5.
    return _roller.Roll(chance, _stats.Scaled(StatID::CritDamage, 150) / 100);
}

int StatsDamageResolver::Resolve(float critMultiplier) const {
    return CeilToInt(_stats.Scaled(StatID::AttackDamage) * critMultiplier);
}

float StatsDelayResolver::Resolve() {
    // Whatever slows her down, she goes on shooting.
    const float attackSpeed = std::max(_stats.Scaled(StatID::AttackSpeed, 100), 1.f);
    // A speed of 200 halves the delay, and the floor of 1 keeps it from growing beyond a
    // hundredfold.
    return _shots.Next(_stats.Total(StatID::ShootDelay, 0.001f) / (attackSpeed / 100));
}

float StatsPushForceResolver::Resolve() const { return _stats.Scaled(StatID::PushForce); }

float StatsAttackRadiusResolver::Resolve() const { return _stats.Scaled(StatID::AttackRange); }

int MultishotStatsResolver::Resolve() const {
    const float multishot = _stats.Scaled(StatID::Multishot);
    // Written this way round, it turns away NaN along with zero and less.
    if (!(multishot > 0)) return 0;
    const int certain = FloorToInt(multishot / 100);
    // With 250, two extra shots are certain and a third comes in half the cases.
    const bool isOneMore = Random::Shared().Range(0.f, 1.f) < std::fmod(multishot, 100.f) / 100;
    return isOneMore ? AddSaturated(certain, 1) : certain;
}

}  // namespace game
