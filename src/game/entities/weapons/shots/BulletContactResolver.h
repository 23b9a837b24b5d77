#pragma once

namespace game {

struct CombatStats;

enum class BulletContactResult { Ricochet, Penetrate, Stop };

/// What becomes of one bullet of the hero's gun when it hits: it flies on to another enemy, passes through, or stops.
class BulletContactResolver {
public:
    using Enemies = std::vector<Ref<IEnemyDamageable>>;

    /// One for each bullet. None for a bullet that stops at the first enemy.
    static std::unique_ptr<BulletContactResolver> TryCreate(const CombatStats& stats);

    /// After the damage of the hit was dealt.
    BulletContactResult Resolve(const Ref<IEnemyDamageable>& hitTarget, Vector3 bulletPosition, Vector3 bulletDirection,
                                const Enemies& allEnemies);

    /// Where the bullet flies now. After Penetrate it may be none: straight on.
    const Ref<IEnemyDamageable>& NextTarget() const { return _nextTarget; }
    /// Of the damage of its next hit.
    float DamageFactor() const { return _damageFactor; }

private:
    struct Ricochets {
        int Remaining = 0;
        float DamageFactor = 1;
        Enemies Visited;
    };
    struct Penetrations {
        int Remaining = 0;
        float DecayMultiplier = 1;
        float CurrentFactor = 1;
        Enemies Visited;
    };
    static Ricochets DrawRicochets(const CombatStats& stats);
    static Penetrations ReadPenetrations(const CombatStats& stats);

    Ricochets _ricochets;
    Penetrations _penetrations;
    Ref<IEnemyDamageable> _nextTarget;
    float _damageFactor = 1;
};

}  // namespace game
