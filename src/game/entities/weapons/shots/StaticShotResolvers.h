/*
 * Answers what a gun asks at each shot from numbers given once in the constructor. Damage, push
 * force and radius depend on nothing that happened before. The crit and delay resolvers carry
 * state from shot to shot, in a CritRoller and a ShotDelay, so their calls are not const.
 */
#pragma once

#include "game/entities/weapons/shots/CritRoller.h"
#include "game/entities/weapons/shots/ShotDelay.h"
#include "game/entities/weapons/shots/ShotResolvers.h"

// Fixed numbers, for the guns of squad units and enemies.

namespace game {

class StaticCritResolver final : public ICritResolver {
public:
    StaticCritResolver(float critChance, float critDamageMultiplier)
        : _critChance(critChance), _critDamageMultiplier(critDamageMultiplier) {}
    CritResult Roll() override { return _roller.Roll(_critChance, _critDamageMultiplier); }

private:
    float _critChance;
    float _critDamageMultiplier;
    // Another salt than that of StatsCritResolver, so that the two draw differently even when made
    // in the same frame.
    CritRoller _roller{0x045D9F3B};
};

class StaticDamageResolver final : public IDamageResolver {
public:
    explicit StaticDamageResolver(int damage) : _damage(damage) {}
    // 7 damage with a factor of 1.5 is 10.5, and becomes 11.
    int Resolve(float critMultiplier) const override { return CeilToInt(critMultiplier * static_cast<float>(_damage)); }

private:
    int _damage;
};

class StaticDelayResolver final : public IDelayResolver {
public:
    // The least pause holds without a pattern too, so a delay of 0 still becomes 0.01 seconds.
    StaticDelayResolver(float delay, Ptr<IFirePattern> pattern) : _delay(delay), _shots(std::move(pattern), 0.01f) {}
    float Resolve() override { return _shots.Next(_delay); }

private:
    float _delay;
    ShotDelay _shots;
};

class StaticPushForceResolver final : public IPushForceResolver {
public:
    explicit StaticPushForceResolver(float pushForce) : _pushForce(pushForce) {}
    float Resolve() const override { return _pushForce; }

private:
    float _pushForce;
};

class StaticAttackRadiusResolver final : public IAttackRadiusResolver {
public:
    explicit StaticAttackRadiusResolver(float radius) : _radius(radius) {}
    float Resolve() const override { return _radius; }

private:
    float _radius;
};

}  // namespace game
