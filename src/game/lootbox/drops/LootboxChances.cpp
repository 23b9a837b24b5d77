/*
 * Works out the chances shown for a drop, first by class of rarity and then by single item.
 * Weights become base chances, a guarantee bends them into long-run ones, and the number of things
 * and chests turns those into expected counts. The item calculator starts from the class chances
 * and divides them among the items of each class.
 */
#include "game/lootbox/drops/LootboxChances.h"

#include "game/lootbox/drops/LootboxDropService.h"

namespace game {

namespace {

using enum InventorySpecialType;

// Both calculators rely on this one rule; if they split differently, items would not find their
// class.
bool IsSplit(InventoryRarityType rarity) { return rarity == InventoryRarityType::Epic; }

std::vector<LootboxDropChance> BaseChances(const RollableDrop& drop) {
    double total = 0;
    for (const auto& rarity : drop.Rarities) total += rarity->Weight;
    std::vector<LootboxDropChance> chances, split;
    const auto add = [](std::vector<LootboxDropChance>& list, LootboxDropRarity of, double chance) {
        // Both chances start equal, so a drop without a guarantee is already complete. If all
        // weights are zero the share is NaN, which fails this test and leaves the list empty.
        if (chance > 0) list.push_back({of, chance, chance});
    };
    for (const auto& rarity : drop.Rarities) {
        // Weights of 3 for rare and 1 for epic give 0.75 and 0.25; a special share of 0.2 then
        // splits epic into 0.05 and 0.2.
        const double share = rarity->Weight / total;
        if (IsSplit(rarity->Type)) {
            add(split, {rarity->Type, Special}, share * rarity->SpecialShare);
            add(split, {rarity->Type, Default}, share * (1 - rarity->SpecialShare));
        } else {
            add(chances, {rarity->Type, Default}, share);
        }
    }
    chances.insert(chances.end(), split.begin(), split.end());
    return chances;
}

/// The long-run chances when one of a class is forced with the n-th roll after the last one.
void ApplyGuarantee(std::vector<LootboxDropChance>& chances, const LootboxShopGuaranteePredicateData& guarantee) {
    const int n = guarantee.RollsBeforeGuarantee;
    if (n < 1) return;
    const LootboxDropRarity promised{guarantee.RarityType, guarantee.SpecialType == Special ? Special : Default};
    auto kept = std::ranges::find(chances, promised, &LootboxDropChance::Class);
    if (kept == chances.end()) {
        // A class that never drops by itself can still be promised, so it joins with a base chance
        // of 0.
        chances.push_back({promised});
        kept = std::prev(chances.end());
    }
    const double p = kept->BaseChance;
    // One hit comes every (1 - (1 - p)^n) / p rolls on average, and this is its inverse. With p =
    // 0.5 and n = 2 it is 0.5 / 0.75, about 0.67. For p = 0 only the forced roll hits, once in n.
    const double forced = p > 0 ? p / (1 - std::pow(1 - p, n)) : 1.0 / n;
    // The other classes share what is left in their old proportions. At p = 1 there are none, and
    // the division would be by zero.
    const double others = p < 1 ? (1 - forced) / (1 - p) : 0;
    for (LootboxDropChance& chance : chances) chance.EffectiveChance = chance.BaseChance * others;
    // Must follow the loop, which has scaled the promised class like the others.
    kept->EffectiveChance = forced;
}

}  // namespace

std::vector<LootboxDropChance> LootboxRarityChanceCalculator::Calculate(
    std::string_view dropID, const LootboxShopGuaranteePredicateData* guarantee, int expectedRolls) const {
    const RollableDrop* drop = _drops.Find(dropID);
    if (!drop) {
        Log::Error(Format("[LootboxRarityChanceCalculator] DropID '{0}' not found.", dropID));
        return {};
    }
    std::vector<LootboxDropChance> chances = BaseChances(*drop);
    if (guarantee) ApplyGuarantee(chances, *guarantee);
    for (LootboxDropChance& chance : chances) {
        // An effective chance of 0.2 with 3 things a chest and 10 chests gives 6.
        chance.ExpectedCount = chance.EffectiveChance * std::max(drop->ItemCount, 1) * std::max(expectedRolls, 0);
    }
    return chances;
}

std::vector<LootboxItemDropChance> LootboxItemChanceCalculator::Calculate(
    std::string_view dropID, const LootboxShopGuaranteePredicateData* guarantee, int expectedRolls) const {
    std::vector<LootboxItemDropChance> items;
    const std::vector<LootboxDropChance> classes = _rarities.Calculate(dropID, guarantee, expectedRolls);
    // Also covers an unknown drop, so the lookup below can't return null.
    if (classes.empty()) return items;
    for (const auto& rarity : _drops.Find(dropID)->Rarities) {
        // As they are rolled: whether it is special first, then which one.
        const auto add = [&](const std::vector<Ptr<InventoryItemData>>& things, InventorySpecialType type,
                             double share) {
            const bool isSplit = IsSplit(rarity->Type);
            const LootboxDropRarity own{rarity->Type, isSplit ? type : Default};
            const auto of = std::ranges::find(classes, own, &LootboxDropChance::Class);
            if (things.empty() || of == classes.end()) return;
            // A split class already has the special share in its chance; the others still need it.
            // A rare class at 0.6 with a special share of 0.25 and 3 special things gives each
            // 0.05.
            const double each = (isSplit ? 1 : share) / static_cast<double>(things.size());
            for (const Ptr<InventoryItemData>& thing : things) {
                items.push_back(
                    {thing, own, of->BaseChance * each, of->EffectiveChance * each, of->ExpectedCount * each});
            }
        };
        add(rarity->Special, Special, rarity->SpecialShare);
        add(rarity->Default, Default, 1 - rarity->SpecialShare);
    }
    return items;
}

}  // namespace game
