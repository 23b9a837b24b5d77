#pragma once

#include "game/lootbox/LootboxDrop.h"
#include "game/lootbox/drops/LootboxDropConfig.h"

namespace game {

/// What came out of a chest, not yet the player's.
struct LootboxResolvedDrop {
    struct Item {
        Ptr<InventoryItemData> Data;
        InventoryRarityType Rarity = InventoryRarityType::Common;
    };
    std::vector<Item> Items;
    std::vector<ResourceReward> Resources;
};

/// A drop with all that its records name. The chances that players read come from here, too.
class RollableDrop {
public:
    /// What may come in one rarity. First it is decided whether it shall be a special thing, then which one.
    struct Rarity : Object {
        InventoryRarityType Type = InventoryRarityType::Common;
        float Weight = 0;
        float SpecialShare = 0;  // of the things that come
        std::vector<Ptr<InventoryItemData>> Special;
        std::vector<Ptr<InventoryItemData>> Default;
    };
    struct Resource {
        Ptr<ResourceData> Data;
        int CountFrom = 0;
        int CountTo = 0;
    };
    std::vector<Ptr<Rarity>> Rarities;  // without those that never come
    std::vector<Resource> Resources;
    int ItemCount = 0;

    LootboxResolvedDrop Roll(Random& random) const;
};

/// The drops of a set of tables.
class RollableDrops {
public:
    RollableDrops() = default;
    RollableDrops(const LootboxDropConfig& tables, const InventoryItemsPool& allItems,
                  const IResourceDataRepository& resources);

    /// Chests of the world and the shop hold these: one that is missing is a fault.
    void Require(const std::vector<LootboxDropRecord>& drops);
    /// Null for one that the tables don't have, or that can't be rolled.
    const RollableDrop* Find(std::string_view dropID) const;
    /// What can't be rolled, and why.
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    std::map<std::string, RollableDrop, std::less<>> _drops;
    std::vector<std::string> _faults;
};

}  // namespace game
