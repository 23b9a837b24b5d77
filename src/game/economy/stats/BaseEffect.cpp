/*
 * Implements effects that share one way of running out: StartEffect and Renew set an end time, and
 * NeedEnd compares it with the clock. The damaging ones work in Update, while StatChange works
 * only at its start and its end.
 */
#include "game/economy/stats/BaseEffect.h"

#include "game/economy/stats/StatsController.h"

namespace game {

float BaseEffect::TimeLeft() const { return _endTime - Clock::Time(); }

void BaseEffect::StartEffect(const Ref<IEffectTarget>& target, const Ref<IEffectSender>& sender) {
    Target = target;
    Sender = sender;
    Renew();
}
void BaseEffect::Renew() {
    // Counted from now, not added to the rest: a 5 second effect with 2 left has 5 again, not 7.
    if (!Infinite()) _endTime = Clock::Time() + _duration;
}

// The passed time starts at a full period, so the first Update already deals damage.
Dot::Dot(EffectId id, float duration, EffectType, bool canStack, float tickPeriod, float damagePerTick)
    : BaseEffect(id, duration, canStack), _period(tickPeriod), _damage(damagePerTick), _timePassed(tickPeriod) {}

bool Dot::NeedEnd() const { return BaseEffect::NeedEnd() || !Target || Target->IsDead(); }

void Dot::Update(float deltaTime) {
    _timePassed += deltaTime;
    if (_timePassed < _period) return;
    // The remainder is kept: with a period of 1, a passed time of 1.2 leaves 0.2. A long step
    // still gives one tick, and the next updates catch up.
    _timePassed -= _period;
    if (Target) Target->TakeDamage(_damage);
}

DotSmooth::DotSmooth(EffectId id, float duration, EffectType, bool canStack, float damagePerSecond)
    : BaseEffect(id, duration, canStack), _dps(damagePerSecond) {}

void DotSmooth::Update(float deltaTime) {
    if (Target) Target->TakeDamage(_dps * deltaTime);
}

StatChange::StatChange(EffectId id, float duration, EffectType, bool canStack, StatID statId,
                       StatModifierType modifierType, float value)
    : BaseEffect(id, duration, canStack), _statId(statId), _modType(modifierType), _value(value) {}

void StatChange::StartEffect(const Ref<IEffectTarget>& target, const Ref<IEffectSender>& sender) {
    BaseEffect::StartEffect(target, sender);
    // The target must not be null, but it may lack stats or this stat; then the effect runs
    // without changing anything.
    if (const Ref<StatsController> stats = target->Stats()) _targetStat = stats->GetStat(_statId);
    // The effect itself is the source, so EndEffect takes back its own modifier and leaves those
    // of other effects.
    if (_targetStat) _targetStat->AddModifier(_modType, _value, *this);
}
void StatChange::EndEffect() {
    if (_targetStat) _targetStat->RemoveModifiers(*this);
}

}  // namespace game
