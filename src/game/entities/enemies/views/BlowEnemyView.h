#pragma once

#include "game/entities/enemies/model/GeneralEnemyView.h"

namespace game {

/// Each swing hurts its target, if that is still within reach when the blow lands.
class BlowEnemyView final : public GeneralEnemyView {
public:
    void OnSubscribeEvents() override;
    REFLECT(BlowEnemyView)

private:
    void OnMeleeAttackHitStart();
};

}  // namespace game
