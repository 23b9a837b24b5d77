#pragma once

// Stored in saves by name: names never change.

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

enum class InventorySpecialType { None = 0, Any = 1, Special = 10, Default = 20 };
REFLECT_ENUM(InventorySpecialType, None, Any, Special, Default);

/// A page of the inventory.
enum class InventoryCategory { None = 0, All = 1, Merge = 5, Equipment = 10, Attachments = 30, Cheats = 100 };
REFLECT_ENUM(InventoryCategory, None, All, Merge, Equipment, Attachments, Cheats);

enum class InventorySortType { None, ByType, ByQuality, ByLevel };
REFLECT_ENUM(InventorySortType, None, ByType, ByQuality, ByLevel);

enum class InventoryMarkerType { None, New, Equip, Swap, Warning };
REFLECT_ENUM(InventoryMarkerType, None, New, Equip, Swap, Warning);

/// Where an item is worn: comments call it a place, the configuration a slot.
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

/// A step on the ladder of rarities, which InventoryCatalogue knows. Some types have several levels.
struct InventoryRarity {
    InventoryRarityType Type = InventoryRarityType::None;
    int Level = 0;

    /// "Epic", "Epic (+2)": for the log and for analytics. Players read InventoryRarityData::ShownName.
    std::string ToString() const;
    friend bool operator==(const InventoryRarity&, const InventoryRarity&) = default;
    REFLECT(InventoryRarity, AS(Type, "_type"), AS(Level, "_level"))
};

}  // namespace game
