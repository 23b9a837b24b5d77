#pragma once

#include "game/economy/BaseUpgradeData.h"

namespace game {

class LootableData;

/// One level of the hero's tool. It breaks everything up to its level, and serves as a weapon where no gun does.
class ToolData final : public BaseUpgradeData {
public:
    int Damage = 0;
    int CritDamage = 0;
    int BeforeCritHitCount = 3;
    int WeaponDamage = 0;
    std::vector<Ptr<LootableData>> BreakableObjects;  // that it is the first to break
    Ptr<SceneObject> ItemPrefab;                      // its shape

    /// Names it in the remote configuration.
    std::string ID() const { return "tool_" + std::to_string(Level); }
    Ptr<ToolData> Clone() const;

    DECLARE_REFLECTION(ToolData, BaseUpgradeData)
};

}  // namespace game
