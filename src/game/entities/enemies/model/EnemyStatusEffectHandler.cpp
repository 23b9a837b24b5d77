/*
 * Turns effects into events on the enemy's model: damage ticks for fire, a speed coefficient for
 * everything else. Apply starts them; Remove, ResetAll or their own timers end them. Fire keeps a
 * countdown of ticks, while slows keep one entry per effect. Init must have set the model first.
 */
#include "game/entities/enemies/model/EnemyStatusEffectHandler.h"

#include "game/entities/enemies/model/BaseEnemyModel.h"

namespace game {

REGISTER_TYPE(EnemyStatusEffectHandler);

void EnemyStatusEffectHandler::Apply(EffectFX effect, const EffectContext& context) {
    if (_model->IsDead) return;
    effect == EffectFX::Burn ? StartBurn(context) : StartSlow(effect, context);
}
void EnemyStatusEffectHandler::Remove(EffectFX effect) {
    if (effect == EffectFX::Burn) return StopBurn();
    if (effect != EffectFX::All) return StopSlow(effect);
    while (!_slows.empty()) StopSlow(_slows.back().Effect);
}
void EnemyStatusEffectHandler::ResetAll() {
    StopBurn();
    Remove(EffectFX::All);
}

// Fire

void EnemyStatusEffectHandler::StartBurn(const EffectContext& context) {
    StopBurn();
    _burn = context;
    // A duration of 3 with an interval of 0.5 gives 6 ticks, the first one interval after the
    // start. A zero interval gives none.
    _burnsLeft = context.Interval > 0 ? RoundToInt(context.Duration / context.Interval) : 0;
    if (_burnsLeft < 1) return;
    _model->CallStartEffectFXEvent(EffectFX::Burn);
    _nextBurn = After(_burn.Interval, Bind<&EnemyStatusEffectHandler::Burn>(this));
}
void EnemyStatusEffectHandler::Burn() {
    _model->CallReceiveDamageEvent(_burn.Damage, false, false, 0);
    // The count drops only after the damage, so a StopBurn during it still finds a positive count
    // and sends the stop event.
    if (_burnsLeft == 0) return;  // it died of it
    if (--_burnsLeft > 0) {
        _nextBurn = After(_burn.Interval, Bind<&EnemyStatusEffectHandler::Burn>(this));
    } else {
        _model->CallStopEffectFXEvent(EffectFX::Burn);
    }
}
void EnemyStatusEffectHandler::StopBurn() {
    _nextBurn.Cancel();
    if (std::exchange(_burnsLeft, 0) > 0) _model->CallStopEffectFXEvent(EffectFX::Burn);
}

// Slowness

void EnemyStatusEffectHandler::StartSlow(EffectFX effect, const EffectContext& context) {
    auto slow = std::ranges::find(_slows, effect, &Slow::Effect);
    if (slow == _slows.end()) {
        slow = _slows.insert(slow, {effect, 1, {}});
        if (effect != EffectFX::None) _model->CallStartEffectFXEvent(effect);
    }
    // The same effect again replaces the coefficient, even by a weaker one, and restarts its time.
    // Without a duration it lasts until removed.
    slow->SpeedCoef = context.SpeedCoef;
    slow->End.Cancel();
    if (context.Duration > 0) slow->End = After(context.Duration, Bind(this, [this, effect] { StopSlow(effect); }));
    RefreshSpeed();
}
void EnemyStatusEffectHandler::StopSlow(EffectFX effect) {
    const auto slow = std::ranges::find(_slows, effect, &Slow::Effect);
    if (slow == _slows.end()) return;
    slow->End.Cancel();
    _slows.erase(slow);
    if (effect != EffectFX::None) _model->CallStopEffectFXEvent(effect);
    RefreshSpeed();
}
void EnemyStatusEffectHandler::RefreshSpeed() {
    if (_slows.empty()) return _model->CallSlowDownStopEvent();
    // Coefficients 0.7 and 0.4 give 0.4; when that one ends, 0.7 takes over.
    _model->CallSlowDownStartEvent(std::ranges::min_element(_slows, {}, &Slow::SpeedCoef)->SpeedCoef);
}

}  // namespace game
