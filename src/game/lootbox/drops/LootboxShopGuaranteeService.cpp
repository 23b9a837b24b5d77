/*
 * Turns a chest of the shop into the drop to open, and counts the chests since each promise was
 * last kept. ResolveDropID only reads the counts and RegisterRoll moves them, so a sale needs
 * both, in this order, and the second just once. Counts are saved under the PredicateID, so chests
 * that list the same promise share one. The tables are settled at the first call and don't change
 * afterwards.
 */
#include "game/lootbox/drops/LootboxShopGuaranteeService.h"

#include "game/assets/SOLoader.h"
#include "game/lootbox/LootboxRemoteProviders.h"
#include "game/lootbox/LootboxSaveHandler.h"
#include "game/lootbox/drops/LootboxDropService.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

REGISTER_TYPE(LootboxShopGuaranteeConfig);

bool LootboxShopGuaranteePredicateData::IsSatisfiedBy(const LootboxDropRarity& rolled) const {
    using enum InventorySpecialType;
    // Any on either side fits whatever the other says. The rarity has to be the very same: a
    // Legendary thing doesn't keep a promise of a Rare one.
    return rolled.RarityType == RarityType &&
           (rolled.SpecialType == SpecialType || rolled.SpecialType == Any || SpecialType == Any);
}

const LootboxShopGuaranteeData& LootboxShopGuaranteeService::Tables() {
    if (_tables) return *_tables;
    const auto config = _services.Loader.Load<LootboxShopGuaranteeConfig>(LootboxShopGuaranteeConfig::ConfigKey);
    const LootboxShopGuaranteeData local = config ? config->Config : LootboxShopGuaranteeData();
    const std::string remote = _services.RemoteTables.GetRemoteJson().value_or("");
    _tables = PublisherRemoteUtility::GetRemote(remote, CustomLogger("[LootboxShopGuaranteeService] "), local);
    // Remote tables may sell more chests than the local ones, but not fewer: an ID that the game
    // sells has to be found.
    const bool hasOurs = std::ranges::all_of(local.ShopDrops, [&](const LootboxShopDropData& ours) {
        return FindRecord(_tables->ShopDrops, &LootboxShopDropData::ShopDropID, ours.ShopDropID);
    });
    if (!hasOurs || !IsSound(*_tables)) {
        Log::Error(remote.empty() ? "[LootboxShopGuaranteeService] The game's own tables sell what can't be opened."
                                  : "[LootboxShopGuaranteeService] The remote tables lack what is sold, so they aren't "
                                    "used.");
        _tables = local;
    }
    return *_tables;
}

/// Each chest that they sell can be opened.
bool LootboxShopGuaranteeService::IsSound(const LootboxShopGuaranteeData& tables) const {
    // A guaranteed drop that can't be rolled would show only when the promise is due, so it is
    // looked up now. This makes the drop service load its tables, too.
    const auto isKept = [&](const std::string& predicateID) {
        const auto* predicate =
            FindRecord(tables.Predicates, &LootboxShopGuaranteePredicateData::PredicateID, predicateID);
        return predicate && _services.Drops.Find(predicate->GuaranteeDropID);
    };
    return std::ranges::all_of(tables.ShopDrops, [&](const LootboxShopDropData& sold) {
        return sold.GemsPrice >= 0 && _services.Drops.Find(sold.DefaultDropID) &&
               std::ranges::all_of(sold.PredicateIDs, isKept);
    });
}

const LootboxShopDropData* LootboxShopGuaranteeService::Find(std::string_view shopDropID) {
    const auto* sold = FindRecord(Tables().ShopDrops, &LootboxShopDropData::ShopDropID, shopDropID);
    if (!sold) Log::Warning(Format("[ShopGuaranteeService] ShopDropID '{0}' not found in config.", shopDropID));
    return sold;
}
const LootboxShopGuaranteePredicateData* LootboxShopGuaranteeService::FindPredicate(std::string_view predicateID) {
    return FindRecord(Tables().Predicates, &LootboxShopGuaranteePredicateData::PredicateID, predicateID);
}

std::string LootboxShopGuaranteeService::ResolveDropID(std::string_view shopDropID) {
    const LootboxShopDropData* sold = Find(shopDropID);
    if (!sold) return {};
    for (const std::string& predicateID : sold->PredicateIDs) {
        // An unknown promise gives -1, so FindPredicate isn't null after a 1. When two are due,
        // the one left out stays at 1 and gets its turn with a later chest, unless its class comes
        // by chance before.
        if (GetRemainingRolls(predicateID) == 1) return FindPredicate(predicateID)->GuaranteeDropID;
    }
    return sold->DefaultDropID;
}

void LootboxShopGuaranteeService::RegisterRoll(std::string_view shopDropID, const LootboxDrop& drop) {
    const LootboxShopDropData* sold = Find(shopDropID);
    if (!sold) return;
    for (const std::string& predicateID : sold->PredicateIDs) {
        const LootboxShopGuaranteePredicateData* promise = FindPredicate(predicateID);
        if (!promise) continue;
        // One fitting item is enough, whether chance or the guarantee brought it.
        const bool isKept = std::ranges::any_of(drop.Items, [&](const Ref<IInventoryItem>& item) {
            return item && promise->IsSatisfiedBy({item->Rarity().Type, item->Data().SpecialType});
        });
        // Each promise of the chest moves, not only the one that was due. A chest counts once,
        // however many items it held.
        _services.Saves.SetRollCount(predicateID, isKept ? 0 : _services.Saves.GetRollCount(predicateID) + 1);
    }
    _services.SaveService.SaveSoon();
}

int LootboxShopGuaranteeService::GetRemainingRolls(std::string_view predicateID) {
    const LootboxShopGuaranteePredicateData* promise = FindPredicate(predicateID);
    // With 15 rolls before the guarantee and 14 counted, 15 - 14 = 1: the next chest keeps the
    // promise. The floor of 1 keeps it due when the count has run past the limit, say at 15 - 17 =
    // -2, and leaves -1 to mean a promise that wasn't made.
    return promise ? std::max(promise->RollsBeforeGuarantee - _services.Saves.GetRollCount(predicateID), 1) : -1;
}

int LootboxShopGuaranteeService::GetGemsPrice(std::string_view shopDropID) {
    const LootboxShopDropData* sold = Find(shopDropID);
    return sold ? sold->GemsPrice : 0;
}
std::string LootboxShopGuaranteeService::GetDefaultDropID(std::string_view shopDropID) {
    const LootboxShopDropData* sold = Find(shopDropID);
    return sold ? sold->DefaultDropID : "";
}

}  // namespace game
