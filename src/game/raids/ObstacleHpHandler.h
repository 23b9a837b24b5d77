#pragma once

#include "game/economy/stats/StatValue.h"
#include "game/raids/ObstacleVisualHandler.h"

namespace game {

class StatsController;

/// Health of a large thing that stands still, and what is seen of it.
class ObstacleHpHandler final : public Object {
public:
    /// Full at first. Throws without a Health stat.
    void Init(StatsController& stats, Ref<DamageTextController> damageTexts, Ref<SoundHandler> sounds);

    void ApplyDamage(int damage);
    /// Without a blow.
    void LoseAll();
    void Revive();
    /// From here on the stat's changes don't matter.
    void Dispose();

    float CurrentHp() const { return _hp ? _hp->Current() : 0; }
    float MaxHp() const { return _hp ? _hp->Max() : 0; }
    float HpRatio() const { return _hp ? _hp->Ratio() : 0; }
    bool IsDead() const { return _hp && _hp->IsMin(); }

    REFLECT(ObstacleHpHandler, _visual, _alwaysShowHpBar)

private:
    ObstacleVisualHandler _visual;
    bool _alwaysShowHpBar = false;
    Ptr<StatValue> _hp;
};

}  // namespace game
