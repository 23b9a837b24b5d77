/*
 * Gives the hero's gun the same kinds of resolvers that other guns have, and one more for extra
 * shots. Each holds a CombatStats, asks it inside the call and keeps no result. Only the crit and
 * delay resolvers have state that moves on between shots.
 */
#pragma once

#include "game/entities/weapons/CombatStats.h"
#include "game/entities/weapons/shots/CritRoller.h"
#include "game/entities/weapons/shots/ShotDelay.h"

// Numbers out of the hero's stats, read at each shot.

namespace game {

class StatsCritResolver final : public ICritResolver {
public:
    explicit StatsCritResolver(CombatStats stats) : _stats(std::move(stats)) {}
    CritResult Roll() override;

private:
    CombatStats _stats;
    // Belongs to this resolver alone, so the rolls of other guns don't move its sequence on.
    CritRoller _roller{0x9E3779B9};
};

class StatsDamageResolver final : public IDamageResolver {
public:
    explicit StatsDamageResolver(CombatStats stats) : _stats(std::move(stats)) {}
    int Resolve(float critMultiplier) const override;

private:
    CombatStats _stats;
};

class StatsDelayResolver final : public IDelayResolver {
public:
    // The least pause is 0.001 seconds, a tenth of the one in StaticDelayResolver, so high attack
    // speeds are cut off later.
    StatsDelayResolver(CombatStats stats, Ptr<IFirePattern> pattern)
        : _stats(std::move(stats)), _shots(std::move(pattern), 0.001f) {}
    float Resolve() override;

private:
    CombatStats _stats;
    ShotDelay _shots;
};

class StatsPushForceResolver final : public IPushForceResolver {
public:
    explicit StatsPushForceResolver(CombatStats stats) : _stats(std::move(stats)) {}
    float Resolve() const override;

private:
    CombatStats _stats;
};

class StatsAttackRadiusResolver final : public IAttackRadiusResolver {
public:
    explicit StatsAttackRadiusResolver(CombatStats stats) : _stats(std::move(stats)) {}
    float Resolve() const override;

private:
    CombatStats _stats;
};

/// Shots beside the one that is fired. Only the hero's gun has them.
class MultishotStatsResolver final {
public:
    explicit MultishotStatsResolver(CombatStats stats) : _stats(std::move(stats)) {}
    // Draws anew at each call, so ask once a shot and keep the answer.
    int Resolve() const;

private:
    CombatStats _stats;
};

}  // namespace game
