/*
 * Registers the item definitions and derives from them the shown texts and base stats that grow in
 * a straight line with the level.
 */
#include "game/inventory/InventoryItemData.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(InventoryItemData, NoBase, ID, Name, Info, ItemIcon, Category, Type, ItemType, Rarity, SpecialType,
                  WornAs, BaseStats, ConstantStats, Bonuses)
REGISTER_TYPE(InventoryItemData);
REGISTER_TYPE(InventoryItemBonuses);

std::string InventoryRarity::ToString() const {
    return Level < 1 ? std::string(NameOf(Type)) : Format("{0} (+{1})", Type, Level);
}

float InventoryItemStat::Calculate(int level, int maxLevel) const {
    // From 10 to 20 with a maxLevel of 11, level 6 is halfway and gives 15. A maxLevel below 2
    // leaves no steps to divide by, so EndValue applies.
    const float progress = maxLevel < 2 ? 1 : static_cast<float>(level - 1) / static_cast<float>(maxLevel - 1);
    return Lerp(StartValue, EndValue, progress);
}

std::string InventoryItemData::ShownName() const { return Localization::Text("item." + ID, Name); }
std::string InventoryItemData::ShownInfo() const { return Localization::Text("item." + ID + ".info", Info); }

}  // namespace game
