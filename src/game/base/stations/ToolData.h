#pragma once

#include "game/base/stations/BaseUpgradeData.h"

namespace game {

/// One level of the hero's tool. It breaks everything up to its level, and serves as a weapon where no gun does.
class ToolData final : public BaseUpgradeData {
public:
    int Damage = 0;
    int CritDamage = 0;
    int BeforeCritHitCount = 3;
    int WeaponDamage = 0;

    DECLARE_REFLECTION(ToolData, BaseUpgradeData)
};

}  // namespace game
