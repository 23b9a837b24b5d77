#pragma once

#include "game/economy/stats/Stat.h"

namespace game {

enum class InventoryRarityType {
    None = 0,
    Any = 1,
    Common = 10,
    Great = 20,
    Rare = 30,
    Epic = 40,
    Legendary = 50,
    Mythical = 60
};
REFLECT_ENUM(InventoryRarityType, None, Any, Common, Great, Rare, Epic, Legendary, Mythical);

/// A page of the inventory.
enum class InventoryCategory { None = 0, All = 1, Merge = 5, Equipment = 10, Attachments = 30, Cheats = 100 };
REFLECT_ENUM(InventoryCategory, None, All, Merge, Equipment, Attachments, Cheats);

/// Where an item is worn.
enum class InventoryItemType {
    None = 0,
    Head = 101,
    Body = 102,
    Legs = 103,
    Boots = 104,
    Hands = 105,
    Back = 106,
    RangeWeapon = 201,
    MeleeWeapon = 202,
    Barrel = 301,
    Stock = 302,
    Scope = 303,
    Grip = 304,
    RearGrip = 305
};
REFLECT_ENUM(InventoryItemType, None, Head, Body, Legs, Boots, Hands, Back, RangeWeapon, MeleeWeapon, Barrel, Stock,
             Scope, Grip, RearGrip);

/// What kind of thing it is.
enum class ItemType {
    None,
    PowerCore,
    BurstCore,
    EdgeCore,
    ImpactCore,
    NeuralImplant,
    EnergyCore,
    CyberSpine,
    Shotgun,
    Sniper,
    Pistol,
    Riffle
};
REFLECT_ENUM(ItemType, None, PowerCore, BurstCore, EdgeCore, ImpactCore, NeuralImplant, EnergyCore, CyberSpine, Shotgun,
             Sniper, Pistol, Riffle);

struct InventoryRarity {
    InventoryRarityType Type = InventoryRarityType::None;
    int Level = 0;
    friend bool operator==(const InventoryRarity&, const InventoryRarity&) = default;
    REFLECT(InventoryRarity, AS(Type, "_type"), AS(Level, "_level"))
};

/// An item that the player has. Several may be of one definition.
class IInventoryItem {
public:
    virtual ~IInventoryItem() = default;
    /// Of its definition.
    virtual std::string ID() const = 0;
    virtual InventoryRarity Rarity() const = 0;
};

/// A stat that grows with the upgrades of the slot, for each rarity from one value to another.
struct InventoryItemStat {
    struct RarityValueRange {
        InventoryRarity Rarity;
        float StartValue = 0;
        float EndValue = 0;
    };
    StatID ID = StatID::None;
    std::vector<RarityValueRange> RarityRanges;

    /// 0 for a rarity that has no range.
    float Calculate(int level, int maxLevel, InventoryRarity rarity) const;
};

/// A bonus of the items of this rarity and all above.
struct InventoryItemRarityStat {
    InventoryRarity Rarity;
    StatModifierData Modifier;
};

/// What a definition gives to whoever wears it.
class InventoryItemAttributesData : public Object, public IStatModifySource {
public:
    std::vector<InventoryItemStat> BaseStats;
    std::vector<InventoryItemRarityStat> RarityStats;
    std::vector<StatModifierData> ConstantStats;
};

/// A definition.
struct InventoryItemData {
    std::string ID;
    InventoryCategory Category = InventoryCategory::None;
    InventoryItemType Type = InventoryItemType::None;
    ::game::ItemType ItemType = ::game::ItemType::None;
    Ptr<InventoryItemAttributesData> AttributesData;
};

}  // namespace game
