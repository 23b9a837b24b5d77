#pragma once

#include "game/lootbox/drops/LootboxShopGuaranteeConfig.h"
#include "game/lootbox/drops/RollableDrops.h"

// What players read before they pay. All chances are those of a single thing out of a chest, from 0 to 1.

namespace game {

class LootboxDropService;

struct LootboxDropChance {
    LootboxDropRarity Class;  // only epic things are told apart by whether they are special
    double BaseChance = 0;
    double EffectiveChance = 0;  // in the long run, with the promise that was given along
    double ExpectedCount = 0;    // in so many chests
};

struct LootboxItemDropChance {
    Ptr<InventoryItemData> Data;
    LootboxDropRarity Class;
    double BaseChance = 0;
    double EffectiveChance = 0;
    double ExpectedCount = 0;
};

class LootboxRarityChanceCalculator final : public Object {
public:
    explicit LootboxRarityChanceCalculator(LootboxDropService& drops) : _drops(drops) {}
    /// Empty, with an error in the log, for a drop that there isn't.
    std::vector<LootboxDropChance> Calculate(std::string_view dropID,
                                             const LootboxShopGuaranteePredicateData* guarantee = nullptr,
                                             int expectedRolls = 0) const;

private:
    LootboxDropService& _drops;
};

class LootboxItemChanceCalculator final : public Object {
public:
    LootboxItemChanceCalculator(LootboxDropService& drops, LootboxRarityChanceCalculator& rarities)
        : _drops(drops), _rarities(rarities) {}
    std::vector<LootboxItemDropChance> Calculate(std::string_view dropID,
                                                 const LootboxShopGuaranteePredicateData* guarantee = nullptr,
                                                 int expectedRolls = 0) const;

private:
    LootboxDropService& _drops;
    LootboxRarityChanceCalculator& _rarities;
};

}  // namespace game
