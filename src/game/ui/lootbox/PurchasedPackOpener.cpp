/*
 * Shows a bought pack as an opened chest if there is an item in it. Open hears of the executed
 * rewards, gathers them into a LootboxDrop and publishes the message that opens the window. It
 * adds nothing to the inventory: Find only looks up the items that are there. Packs without an
 * item are left alone.
 */
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/lootbox/rewards/RewardFlights.h"
#include "game/messaging/IMessagingService.h"
#include "game/shop/IGemPurchasesContext.h"
#include "game/shop/IIAPRewardMap.h"
#include "game/ui/states/UISMController.h"

namespace game {

/// A pack with something to wear opens like a chest once it was bought: she sees what she has.
class PurchasedPackOpener final : public Component {
public:
    struct Services : Dependencies {
        Ref<IIAPRewardMap> Purchases;
        Ref<IGemPurchasesContext> Names;
        Ref<IInventoryService> Inventory;
        Ref<ResourceRewardResolver> Resolver;
        Ref<RewardFlights> Flights;
        Ref<LootboxDatabase> Chests;
        Ref<UISMController> Screens;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }
    void OnStart() override { _services.Purchases->OnRewardsExecuted.Add(Bind<&PurchasedPackOpener::Open>(this)); }

private:
    void Open(const RewardList& rewards, const IAPProductSO& product, bool& isShown) {
        const UIType screen = _services.Screens->CurrentState();
        // isShown is shared with the caller, and true means that the rewards have been shown
        // already. Outside the game and the shop nothing opens either.
        if (isShown || (screen != UIType::InGame && screen != UIType::Shop)) return;  // the store may answer late
        LootboxDrop drop;
        auto kind = LootboxType::Common;
        for (const Ptr<IRewardData>& reward : rewards) {
            if (const auto item = Cast<InventoryItemRewardData>(reward)) {
                drop.Items.push_back(Find(*item));
                // The chest's kind is found by the name of the item's rarity. A rarity without a
                // kind of the same name gets Legendary.
                kind = ValueOf<LootboxType>(NameOf(item->Rarity().Type)).value_or(LootboxType::Legendary);
            } else if (const auto shown = _services.Resolver->ShownAs(*reward); shown.Resource) {
                // A reward for which the resolver names no resource is left out of the window.
                drop.Resources.push_back({shown.Resource, shown.Count});
            }
        }
        // Returns with isShown untouched, so the caller can tell that nothing was shown. An item
        // that Find missed still counts here as a null entry, which the window passes over.
        if (drop.Items.empty()) return;
        isShown = true;
        // No flight is started here, so each is told at once that it has landed; otherwise what
        // hangs on the landing would not happen.
        for (const RewardFlights::Flight& flight : _services.Flights->Of(rewards)) flight.OnLanded();
        _services.Messages->Publish(LootboxWindowOpenMessage{.Drop = drop,
                                                             .Data = _services.Chests->GetLootboxData(kind),
                                                             .Title = _services.Names->GetPackName(product)});
    }

    // Both id and rarity must match, as the same id in another rarity is a different item. The
    // first match wins, and null means none.
    Ref<IInventoryItem> Find(const InventoryItemRewardData& given) const {
        for (const Ref<IInventoryItem>& item : _services.Inventory->GetAllItems()) {
            if (item->ID() == given.ItemId() && item->Rarity() == given.Rarity()) return item;
        }
        return nullptr;
    }

    Services _services;
    REFLECT(PurchasedPackOpener)
};
REGISTER_TYPE(PurchasedPackOpener);

}  // namespace game
