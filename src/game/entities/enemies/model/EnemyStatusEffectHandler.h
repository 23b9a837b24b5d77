#pragma once

#include "game/entities/enemies/EffectFX.h"

namespace game {

class BaseEnemyModel;

/// Burns and slows an enemy for a while. Only one fire burns at a time, the latest. Of several slows the strongest
/// counts.
class EnemyStatusEffectHandler final : public Component {
public:
    /// Once, before anything else.
    void Init(BaseEnemyModel& model) { _model = &model; }
    void Apply(EffectFX effect, const EffectContext& context);
    void Remove(EffectFX effect);
    /// All effects end, and say so.
    void ResetAll();
    REFLECT(EnemyStatusEffectHandler)

private:
    struct Slow {
        EffectFX Effect;
        float SpeedCoef;
        TimerHandle End;
    };
    void StartBurn(const EffectContext& context);
    void Burn();
    void StopBurn();
    void StartSlow(EffectFX effect, const EffectContext& context);
    void StopSlow(EffectFX effect);
    void RefreshSpeed();

    BaseEnemyModel* _model = nullptr;
    TimerHandle _nextBurn;
    EffectContext _burn;
    int _burnsLeft = 0;
    std::vector<Slow> _slows;
};

}  // namespace game
