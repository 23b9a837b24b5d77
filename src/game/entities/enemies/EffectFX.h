#pragma once

namespace game {

/// Effects that stay on a body for a while. All stands for every one that runs.
enum class EffectFX { None, All, Burn, Freeze, BuffAura, Revive };
REFLECT_ENUM(EffectFX, None, All, Burn, Freeze, BuffAura, Revive);

/// What an effect does to an enemy: Burn hurts again and again, every other one slows it.
struct EffectContext {
    float Duration = 0;  // 0: a slow stays until it is stopped
    float Interval = 0;  // from one burn to the next
    int Damage = 0;      // of one burn
    float SpeedCoef = 1;
};

}  // namespace game
