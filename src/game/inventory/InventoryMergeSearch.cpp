/*
 * Sorts items into heaps of the same definition and rarity, then builds merge groups from the
 * heaps instead of from single items. Choose finds a heap for each part without changing anything;
 * TakeGroup runs it and moves the Taken counters on, so later searches don't see those items
 * again. Starts ignores the counters.
 */
#include "game/inventory/InventoryMergeSearch.h"

#include "game/inventory/InventoryCatalogue.h"

namespace game {

InventoryMergeSearch::InventoryMergeSearch(const InventoryCatalogue& catalogue, const InventoryItems& items)
    : _catalogue(catalogue) {
    // Maps each kind to the index of its heap; a definition counts by address, not by id.
    std::map<std::tuple<const InventoryItemData*, InventoryRarityType, int>, size_t> known;
    for (size_t i = 0; i < items.size(); ++i) {
        const InventoryRarity rarity = items[i]->Rarity();
        const auto [heap, isNew] = known.try_emplace({&items[i]->Data(), rarity.Type, rarity.Level}, _heaps.size());
        if (isNew) _heaps.emplace_back();
        // The index is kept so that Choose can favour what came earlier in the list.
        _heaps[heap->second].Items.emplace_back(i, items[i]);
    }
}

bool InventoryMergeSearch::Fits(const IInventoryItem& item, const IInventoryItem& start,
                                const InventoryMergePartData& part) {
    if (item.Rarity() != part.Rarity) return false;
    // A part without rules, or with None alone, accepts anything of its rarity.
    return std::ranges::all_of(part.Rules, [&](InventoryMergeRule rule) {
        switch (rule) {
            case InventoryMergeRule::ID:
                return item.ID() == start.ID();
            case InventoryMergeRule::ItemType:
                return item.Data().Type == start.Data().Type;
            case InventoryMergeRule::SpecialType:
                return item.Data().SpecialType == start.Data().SpecialType;
            case InventoryMergeRule::None:
                break;
        }
        return true;
    });
}

std::vector<size_t> InventoryMergeSearch::Choose(const IInventoryItem& start) const {
    const auto result = _catalogue.GetNextRarity(start.Rarity());
    const InventoryMergeRulesData* rules = result ? _catalogue.GetMergeRules(*result) : nullptr;
    if (!rules) return {};
    std::vector<size_t> chosen;
    for (const InventoryMergePartData& part : rules->Parts) {
        std::optional<size_t> first;  // the heap with the earliest thing that fits
        size_t earliest = std::numeric_limits<size_t>::max();
        for (size_t i = 0; i < _heaps.size(); ++i) {
            const Heap& heap = _heaps[i];
            // Parts already chosen from this heap count too: with Taken at 2 and one such part,
            // the next thing is at index 3.
            const size_t next = heap.Taken + static_cast<size_t>(std::ranges::count(chosen, i));
            if (next >= heap.Items.size() || heap.Items[next].first >= earliest) continue;
            if (!Fits(*heap.Items[next].second, start, part)) continue;
            first = i;
            earliest = heap.Items[next].first;
        }
        // One unfilled part voids the whole group, so TakeGroup then takes nothing.
        if (!first) return {};
        chosen.push_back(*first);
    }
    return chosen;
}

InventoryItems InventoryMergeSearch::TakeGroup(const IInventoryItem& start) {
    InventoryItems group;
    // The start item is only compared with, so an equal one that lies earlier may be taken in its
    // place.
    for (const size_t heap : Choose(start)) group.push_back(_heaps[heap].Items[_heaps[heap].Taken++].second);
    return group;
}

std::vector<Ptr<IInventoryItem>> InventoryMergeSearch::Starts() const {
    std::vector<Ptr<IInventoryItem>> starts;
    for (const Heap& heap : _heaps) starts.emplace_back(*heap.Items.front().second);
    return starts;
}

}  // namespace game
