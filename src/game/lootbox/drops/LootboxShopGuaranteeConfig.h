#pragma once

#include "game/inventory/InventoryTypes.h"

namespace game {

/// A class of things: what the shop promises, and what players read the chances of.
struct LootboxDropRarity {
    InventoryRarityType RarityType = InventoryRarityType::None;
    InventorySpecialType SpecialType = InventorySpecialType::Any;
    friend bool operator==(const LootboxDropRarity&, const LootboxDropRarity&) = default;
};

/// A promise: one of this class comes at the latest with this many chests.
struct LootboxShopGuaranteePredicateData {
    std::string PredicateID;  // stored in saves, so it never changes
    InventoryRarityType RarityType = InventoryRarityType::None;
    InventorySpecialType SpecialType = InventorySpecialType::Any;
    int RollsBeforeGuarantee = 0;
    std::string GuaranteeDropID;  // what that last chest holds

    bool IsSatisfiedBy(const LootboxDropRarity& rolled) const;
    REFLECT(LootboxShopGuaranteePredicateData, PredicateID, RarityType, SpecialType, RollsBeforeGuarantee,
            GuaranteeDropID)
};

struct LootboxShopDropData {
    std::string ShopDropID;
    std::string DefaultDropID;
    int GemsPrice = 0;
    std::vector<std::string> PredicateIDs;  // of two that are due the first counts
    REFLECT(LootboxShopDropData, ShopDropID, DefaultDropID, GemsPrice, PredicateIDs)
};

/// Chests of the shop. The publisher may replace the tables as a whole.
struct LootboxShopGuaranteeData {
    std::vector<LootboxShopDropData> ShopDrops;
    std::vector<LootboxShopGuaranteePredicateData> Predicates;
    REFLECT(LootboxShopGuaranteeData, ShopDrops, Predicates)
};

class LootboxShopGuaranteeConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "LootboxShopGuaranteeConfig";

    LootboxShopGuaranteeData Config;
    REFLECT(LootboxShopGuaranteeConfig, Config)
};

}  // namespace game
