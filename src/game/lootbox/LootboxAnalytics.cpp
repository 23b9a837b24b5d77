/*
 * Sends one event for an opened chest and then one for each item in it that isn't null. All of
 * them carry the same context label, and the same shop prefix if there is a shop drop.
 */
#include "game/lootbox/LootboxAnalytics.h"

#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

std::string_view Label(LootboxOpenContext context) {
    switch (context) {
        case LootboxOpenContext::Gem:
            return "gem";
        case LootboxOpenContext::RV:
            return "rv";
        case LootboxOpenContext::Free:
            return "free";
    }
    return "unknown";
}

}  // namespace

void LootboxAnalytics::TrackOpen(const std::string& shopDropID, const std::string& dropID, LootboxOpenContext context,
                                 const LootboxDrop& drop) {
    // The trailing space is part of the prefix, so the formats below need no separator when it is
    // empty.
    const std::string shop = shopDropID.empty() ? "" : Format("shop:{0} ", shopDropID);
    PublisherSdk::SendEvent("lootbox_open", Format("{0}drop:{1} ctx:{2}", shop, dropID, Label(context)));
    for (const Ref<IInventoryItem>& item : drop.Items) {
        if (!item) continue;
        const InventoryRarity rarity = item->Rarity();
        // Level 2 adds "+2" to the rarity's name; levels below 1 add nothing.
        const std::string level = rarity.Level < 1 ? "" : Format("+{0}", rarity.Level);
        PublisherSdk::SendEvent("lootbox_item", Format("{0}item:{1} rarity:{2}{3} ctx:{4}", shop, item->ID(),
                                                       NameOf(rarity.Type), level, Label(context)));
    }
}

}  // namespace game
