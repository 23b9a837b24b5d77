#pragma once

#include "game/economy/stats/Stat.h"

namespace game {

class StatsController;

enum class EffectId { Poisoning = 0, Burning = 1, Slowed = 2 };
enum class EffectType { Positive = 0, Negative = 1 };

class IEffectTarget {
public:
    virtual ~IEffectTarget() = default;
    virtual bool IsDead() const = 0;
    virtual Ref<StatsController> Stats() const = 0;
    virtual void TakeDamage(float damage) = 0;
};

class IEffectSender {
public:
    virtual ~IEffectSender() = default;
    virtual bool IsDead() const = 0;
};

/// Something that works on a target for a while of game time. EffectsController starts, advances and ends it.
class BaseEffect : public Object {
public:
    /// Without a positive duration it lasts until it is removed.
    BaseEffect(EffectId id, float duration, bool canStack) : _id(id), _canStack(canStack), _duration(duration) {}

    EffectId Id() const { return _id; }
    bool CanStack() const { return _canStack; }
    bool Infinite() const { return _duration <= 0; }
    float TimeLeft() const;

    virtual bool NeedEnd() const { return !Infinite() && TimeLeft() <= 0; }
    virtual void StartEffect(const Ref<IEffectTarget>& target, const Ref<IEffectSender>& sender);
    virtual void Update(float) {}
    virtual void EndEffect() {}
    /// Its duration begins anew.
    virtual void Renew();

protected:
    Ref<IEffectTarget> Target;
    Ref<IEffectSender> Sender;

private:
    EffectId _id;
    bool _canStack;
    float _duration;
    float _endTime = 0;
};

/// Damage in ticks, the first at once.
class Dot final : public BaseEffect {
public:
    Dot(EffectId id, float duration, EffectType type, bool canStack, float tickPeriod, float damagePerTick);
    bool NeedEnd() const override;
    void Update(float deltaTime) override;

private:
    float _period;
    float _damage;
    float _timePassed;
};

/// Even damage over time.
class DotSmooth final : public BaseEffect {
public:
    DotSmooth(EffectId id, float duration, EffectType type, bool canStack, float damagePerSecond);
    void Update(float deltaTime) override;

private:
    float _dps;
};

/// Changes a stat while it lasts.
class StatChange final : public BaseEffect, public IStatModifySource {
public:
    StatChange(EffectId id, float duration, EffectType type, bool canStack, StatID statId,
               StatModifierType modifierType, float value);
    void StartEffect(const Ref<IEffectTarget>& target, const Ref<IEffectSender>& sender) override;
    void EndEffect() override;

private:
    StatID _statId;
    StatModifierType _modType;
    float _value;
    Ref<Stat> _targetStat;
};

}  // namespace game
