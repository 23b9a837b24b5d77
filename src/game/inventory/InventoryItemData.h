#pragma once

#include "game/economy/stats/Stat.h"
#include "game/inventory/InventoryTypes.h"

namespace game {

/// A stat that grows with the upgrades of its place, from one value to another. The rarity multiplies it:
/// InventoryCatalogue::GetStatValue.
struct InventoryItemStat {
    StatID ID = StatID::None;
    float StartValue = 0;
    float EndValue = 0;

    float Calculate(int level, int maxLevel) const;
    REFLECT(InventoryItemStat, ID, StartValue, EndValue)
};

/// A bonus of the items of this rarity and all above.
struct InventoryItemRarityStat {
    InventoryRarityType Rarity = InventoryRarityType::None;
    StatModifierData Modifier;
    REFLECT(InventoryItemRarityStat, Rarity, Modifier)
};

/// The bonuses that all things of a kind have in common, in the order of the rarities.
class InventoryItemBonuses final : public Asset {
public:
    std::vector<InventoryItemRarityStat> Stats;
    REFLECT(InventoryItemBonuses, Stats)
};

/// What designers say of a thing. Whoever wears it changes her stats in its name.
class InventoryItemData final : public Asset, public IStatModifySource {
public:
    std::string ID;  // stored in saves, so it never changes
    std::string Name;
    std::string Info;
    // What players read, in their language.
    std::string ShownName() const;
    std::string ShownInfo() const;

    Ptr<Sprite> ItemIcon;
    InventoryCategory Category = InventoryCategory::None;
    InventoryItemType Type = InventoryItemType::None;
    ::game::ItemType ItemType = ::game::ItemType::None;
    InventoryRarityType Rarity = InventoryRarityType::Common;  // of one that comes without a rarity of its own
    InventorySpecialType SpecialType = InventorySpecialType::Default;

    /// The key of what it is on her: a gun's WeaponData, else a shape for its place. Loaded when she puts it on.
    std::string WornAs;

    std::vector<InventoryItemStat> BaseStats;  // the main one first, then InventoryPower
    std::vector<StatModifierData> ConstantStats;
    Ptr<InventoryItemBonuses> Bonuses;

    DECLARE_REFLECTION(InventoryItemData)
};

}  // namespace game
