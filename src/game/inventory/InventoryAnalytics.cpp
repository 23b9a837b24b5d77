/*
 * Turns inventory actions into named events with one line of text, and sends them through the
 * publisher's SDK. The texts consist of key:value pairs separated by spaces, so whoever reads the
 * events depends on their keys and order.
 */
#include "game/inventory/InventoryAnalytics.h"

#include "game/publisher/PublisherSdk.h"

namespace game {

namespace {

// Shared by the upgrade, equip and unequip events, so a change here alters all three.
std::string Describe(const IInventoryItem& item) {
    return Format("id:{0} type:{1} rarity:{2}", item.ID(), item.Data().Type, item.Rarity().ToString());
}

}  // namespace

void InventoryAnalytics::TrackUpgrade(const IInventoryItem& item, int fromLevel, int toLevel) {
    PublisherSdk::SendEvent("inventory_upgrade", Format("{0} from:{1} to:{2}", Describe(item), fromLevel, toLevel));
}
void InventoryAnalytics::TrackEquip(const IInventoryItem& item, bool isSwapped) {
    PublisherSdk::SendEvent("inventory_equip", Format("{0} swap:{1}", Describe(item), isSwapped));
}
void InventoryAnalytics::TrackUnequip(const IInventoryItem& item) {
    PublisherSdk::SendEvent("inventory_unequip", Describe(item));
}
// Without a source rarity the pair stays, with nothing after "from:", so the text keeps its form.
void InventoryAnalytics::TrackMerge(const IInventoryItem& result, std::optional<InventoryRarity> source) {
    PublisherSdk::SendEvent("inventory_merge", Format("id:{0} from:{1} to:{2}", result.ID(),
                                                      source ? source->ToString() : "", result.Rarity().ToString()));
}
void InventoryAnalytics::TrackAutoMerge(const InventoryItems& results) {
    std::string text = Format("count:{0}", results.size());
    // Two results give "count:2" and then an id:rarity pair for each, where the item's own id
    // stands as the key.
    for (const Ref<IInventoryItem>& item : results) text += " " + item->ID() + ":" + item->Rarity().ToString();
    PublisherSdk::SendEvent("inventory_auto_merge", text);
}
void InventoryAnalytics::TrackWindowSession(float seconds) {
    PublisherSdk::SendEvent("inventory_session", Format("{0:F1}s", seconds));
}

}  // namespace game
