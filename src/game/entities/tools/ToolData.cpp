/*
 * Registers the data of one tool level for reflection and clones it, so that tuning can change a
 * copy.
 */
#include "game/entities/tools/ToolData.h"

#include "game/loot/LootableData.h"

namespace game {

DEFINE_REFLECTION(ToolData, BaseUpgradeData, Damage, CritDamage, BeforeCritHitCount, WeaponDamage, BreakableObjects,
                  ItemPrefab)
REGISTER_TYPE(ToolData);

Ptr<ToolData> ToolData::Clone() const { return ::engine::Clone(*this); }

}  // namespace game
