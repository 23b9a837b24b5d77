#pragma once

#include "engine/objects/Component.h"
#include "game/entities/enemies/EffectFX.h"

namespace game {

class BaseEnemyModel;

/// Burns and slows an enemy for a while.
class EnemyStatusEffectHandler : public Component {
public:
    /// Once, before anything else.
    virtual void Init(BaseEnemyModel& model) = 0;
    virtual void Apply(EffectFX effect, const EffectContext& context) = 0;
    virtual void Remove(EffectFX effect) = 0;
    /// All effects end, and say so.
    virtual void ResetAll() = 0;
};

}  // namespace game
