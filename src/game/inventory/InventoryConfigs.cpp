/*
 * Registers the inventory configuration types and turns their raw values into what the game uses:
 * upgrade prices from a formula, and texts for places, rarities and stats.
 */
#include "game/inventory/InventoryConfigs.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(InventorySlotData, NoBase, ID, ItemType, Category, Icon, UpgradeCost)
DEFINE_REFLECTION(InventoryItemsConfig, NoBase, ItemsData, EquippedItemsByDefault, DefaultCategory, SlotsData,
                  MaxUpgradeLevel, IdMigrations)
DEFINE_REFLECTION(InventoryStatData, NoBase, StatID, Name, Icon, ValueFormat, BonusFormat)
REGISTER_TYPE(InventoryItemsConfig);
REGISTER_TYPE(InventoryRaritiesConfig);
REGISTER_TYPE(InventoryStatsConfig);

// With the defaults, level 3 gives 0.5 * (100 * 3 ^ 1) = 150. A price of 4 would round to 0 in
// steps of 10, so it falls back to 4.
int InventoryUpgradeCostData::Calculate(int level) const {
    const double value = MultiplierValue * (ConstValue * std::pow(static_cast<double>(level), PowerValue));
    // A RoundValue of 0 or less counts as 1, which keeps the division below from failing.
    const double step = std::max(1, RoundValue);
    double amount = std::nearbyint(value / step) * step;
    if (amount <= 0) amount = std::max(0., std::nearbyint(value));
    // Limited while still a double, because converting one beyond the range of int is undefined.
    return static_cast<int>(std::min<double>(amount, std::numeric_limits<int>::max()));
}

std::string InventorySlotData::ShownName() const {
    return Localization::Text(Format("slot.{0}", ItemType), NameOf(ItemType));
}
std::string InventoryRarityData::ShownName(int level) const {
    const std::string name = Localization::Text(Format("rarity.{0}", RarityType), NameOf(RarityType));
    return level > 0 ? Format("{0} +{1}", name, level) : name;
}
std::string InventoryStatData::ShownName() const { return Localization::Text(Name); }

std::string InventoryStatData::ValueText(float value) const { return Format(ValueFormat, value, 1 + value / 100); }
std::string InventoryStatData::BonusText(const StatModifierData& modifier) const {
    const bool isShare = modifier.ModifierType == StatModifierType::Multiplier ||
                         modifier.ModifierType == StatModifierType::GlobalMultiplier;
    // A share of 0.25 becomes "+25%", and BonusFormat isn't used.
    return isShare ? Format("+{0:0.#}%", modifier.Value * 100)
                   : Format(BonusFormat, modifier.Value, 1 + modifier.Value / 100);
}

}  // namespace game
