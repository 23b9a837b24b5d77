/*
 * Adjusts the damage of the hero's bullets through a chain of bonuses before the enemy receives
 * it. Each bonus reads its stat, changes the number and hands the hit to the next link; the last
 * link applies it. The combo runs first, then the bonus for near targets, then the one for far
 * targets. The combo remembers earlier hits, so the same chain has to be kept from bullet to
 * bullet.
 */
#include "game/economy/stats/StatID.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/CombatStats.h"
#include "game/entities/weapons/shots/IBulletDamageApplier.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

class DefaultBulletDamageApplier final : public IBulletDamageApplier {
public:
    void Apply(const Ref<IEnemyDamageable>& target, DamageInfo hit, Vector3) override { target->ApplyDamage(hit); }
};

/// Adds a bonus and hands on. Each rounds, so their order counts.
class BulletDamageDecorator : public IBulletDamageApplier {
public:
    BulletDamageDecorator(std::unique_ptr<IBulletDamageApplier> inner, CombatStats stats)
        : stats(std::move(stats)), _inner(std::move(inner)) {}

    // Final, so a bonus can change only the number and the hit is handed on in every case.
    void Apply(const Ref<IEnemyDamageable>& target, DamageInfo hit, Vector3 muzzlePosition) final {
        hit.Damage = Resolve(hit.Damage, target, muzzlePosition);
        _inner->Apply(target, hit, muzzlePosition);
    }

protected:
    virtual int Resolve(int damage, const Ref<IEnemyDamageable>& target, Vector3 muzzlePosition) = 0;
    static int WithBonus(int damage, float percent) {
        return RoundToInt((1 + percent / 100) * static_cast<float>(damage));
    }

    const CombatStats stats;

private:
    std::unique_ptr<IBulletDamageApplier> _inner;
};

/// Far targets suffer more, up to twice as much.
class DamagePerUnitDistanceDecorator final : public BulletDamageDecorator {
    using BulletDamageDecorator::BulletDamageDecorator;
    int Resolve(int damage, const Ref<IEnemyDamageable>& target, Vector3 muzzlePosition) override {
        const float perMetre = stats.Total(StatID::DamagePerUnitDistance);
        if (!(perMetre > 0)) return damage;
        const float distance = Distance(muzzlePosition, target->GetPosition());
        // In percent: 4 per metre gives 40 at 10 m, and at 30 m the 120 is held at 100.
        const float bonus = std::min(perMetre * distance, 100.f);
        const int total = WithBonus(damage, bonus);
        if (PublisherSdk::debug) {
            Log::Info(Format("[DamagePerUnitDistance] distance={0:F2}m | bonus={1:F1}% | damage {2} -> {3} (+{4})",
                             distance, bonus, damage, total, total - damage));
        }
        return total;
    }
};

/// Near targets suffer more: fully up to 2 m, nothing from 4 m on.
class DownscaleDamagePerDistanceDecorator final : public BulletDamageDecorator {
    using BulletDamageDecorator::BulletDamageDecorator;
    int Resolve(int damage, const Ref<IEnemyDamageable>& target, Vector3 muzzlePosition) override {
        const float bonus = stats.Total(StatID::DownscaleDamagePerDistance);
        if (!(bonus > 0)) return damage;
        // Runs from 0 at 2 m to 1 at 4 m. At 3 m it is 0.5, so a bonus of 50 percent becomes 25.
        const float faded = Clamp01((Distance(muzzlePosition, target->GetPosition()) - 2) / 2);
        return WithBonus(damage, bonus * (1 - faded));
    }
};

/// Hits on the same enemy in quick succession add more and more.
class ComboDamageDecorator final : public BulletDamageDecorator {
    using BulletDamageDecorator::BulletDamageDecorator;
    int Resolve(int damage, const Ref<IEnemyDamageable>& target, Vector3) override {
        const float bonusPerStack = stats.Total(StatID::ComboDamage);
        if (!(bonusPerStack > 0)) return damage;
        RegisterHit(target);
        // At least 1, because the count is divided by it below.
        const int hitsPerStack = std::max(1, RoundToInt(stats.Total(StatID::ComboStacks, 1)));
        // Whole division: with 3 hits per stack, hits 1 and 2 add nothing and hit 3 adds one
        // stack. The bonus is in points, not percent.
        return RoundToInt(static_cast<float>(_comboCount / hitsPerStack) * bonusPerStack + static_cast<float>(damage));
    }

    void RegisterHit(const Ref<IEnemyDamageable>& target) {
        const float now = Clock::Time();
        const bool isTooLate = _lastHitTime >= 0 && now - _lastHitTime > TimeWindow();
        const bool isAnother = _lastTarget && _lastTarget != target;
        // Starts over at 1, not 0, because the present hit counts.
        _comboCount = isTooLate || isAnother ? 1 : _comboCount + 1;
        _lastTarget = target;
        _lastHitTime = now;
    }
    /// Twice the pause between her shots.
    float TimeWindow() const {
        const float attackSpeed = std::max(stats.Total(StatID::AttackSpeed, 100), 1.f);
        // With a delay of 0.5 s, an attack speed of 100 allows 1 s and 200 allows 0.5 s; 400 would
        // give 0.25 s and gets 0.3 s.
        return std::max(0.3f, 2 * stats.Total(StatID::ShootDelay, 0.5f) / (attackSpeed / 100));
    }

    Ref<IEnemyDamageable> _lastTarget;
    int _comboCount = 0;
    float _lastHitTime = -1;  // below 0: never
};

}  // namespace

std::unique_ptr<IBulletDamageApplier> CreateHeroBulletDamageApplier(const CombatStats& stats) {
    std::unique_ptr<IBulletDamageApplier> chain = std::make_unique<DefaultBulletDamageApplier>();
    chain = std::make_unique<DamagePerUnitDistanceDecorator>(std::move(chain), stats);
    chain = std::make_unique<DownscaleDamagePerDistanceDecorator>(std::move(chain), stats);
    // Wrapped last, so it runs first. If the combo makes a hit 60, a near bonus of 25 percent
    // makes it 75, and a distance bonus of 12 percent then makes it 84.
    return std::make_unique<ComboDamageDecorator>(std::move(chain), stats);
}

}  // namespace game
