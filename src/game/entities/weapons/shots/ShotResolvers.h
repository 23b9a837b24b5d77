#pragma once

// What a gun computes with each shot. Its data builds them when it is installed: the hero's read her stats at the
// moment of the shot, all others have fixed numbers. They allocate nothing.

namespace game {

struct CritResult {
    bool IsCrit = false;
    float DamageMultiplier = 1;
    int CritLevel = 0;  // beyond 100 % chance a critical hit may be critical again
};

class ICritResolver {
public:
    virtual ~ICritResolver() = default;
    virtual CritResult Roll() = 0;
};

class IDamageResolver {
public:
    virtual ~IDamageResolver() = default;
    /// Rounded up.
    virtual int Resolve(float critMultiplier) const = 0;
};

class IDelayResolver {
public:
    virtual ~IDelayResolver() = default;
    /// Seconds until the next shot. Ask once a shot: the gun's fire pattern counts along.
    virtual float Resolve() = 0;
};

class IPushForceResolver {
public:
    virtual ~IPushForceResolver() = default;
    virtual float Resolve() const = 0;
};

class IAttackRadiusResolver {
public:
    virtual ~IAttackRadiusResolver() = default;
    virtual float Resolve() const = 0;
};

}  // namespace game
