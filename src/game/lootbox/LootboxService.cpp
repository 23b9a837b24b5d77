/*
 * Opens chests and unlocks the feature once its task is done. All three ways to open go through
 * Give, which rolls the drop and hands it over before any listener, window or analytics hears of
 * it. OpenWorld also marks the chest's place as collected, Open shows the loot window, and Roll
 * shows none. The chests standing in the world are kept in a list that they are added to and
 * removed from.
 */
#include "game/lootbox/LootboxService.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/LootboxAnalytics.h"
#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/LootboxSaveHandler.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/lootbox/drops/LootboxDropService.h"
#include "game/lootbox/world/Lootbox.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

void LootboxService::Initialize() {
    // An unlock from an earlier session is already saved, so OnFeatureUnlocked isn't raised again
    // here.
    if (IsFeatureUnlocked()) return;
    const std::string task =
        PublisherRemoteUtility::GetRemote(PublisherTuning::remoteConfig.LootboxSystemData,
                                          CustomLogger("[LootboxDatabase] "), _services.Database.RemoteData)
            .TaskActivationId;
    if (task.empty()) return Log::Warning("[LootboxService] No TaskActivationId: the feature stays locked.");
    // The task may have been finished before this runs, so that is checked before waiting for it.
    if (_services.Tasks.IsTaskCompleted(task)) return UnlockFeature();
    _services.Tasks.AddOnTaskCompleteAction(task, Bind<&LootboxService::UnlockFeature>(this), true);
}

bool LootboxService::IsFeatureUnlocked() const { return _services.Saves.IsFeatureUnlocked(); }
void LootboxService::UnlockFeature() {
    // Saved first, so that a listener who asks IsFeatureUnlocked already gets true.
    _services.Saves.UnlockFeature();
    OnFeatureUnlocked();
}

void LootboxService::RegisterSpawnedLootbox(const Ref<Lootbox>& lootbox) {
    // Entries that have become null are swept out here, so the list doesn't grow with chests that
    // are gone.
    std::erase(_spawned, nullptr);
    _spawned.push_back(lootbox);
}
void LootboxService::UnregisterSpawnedLootbox(const Ref<Lootbox>& lootbox) { std::erase(_spawned, lootbox); }

LootboxDrop LootboxService::Give(const std::string& dropID) {
    const LootboxResolvedDrop rolled = _services.Drops.Resolve(dropID);
    LootboxDrop drop{.Resources = rolled.Resources};
    for (const LootboxResolvedDrop::Item& each : rolled.Items) {
        const Ptr<IInventoryItem> item = _services.Inventory.CreateItem(each.Data->ID, {each.Rarity});
        // An item that can't be created is left out of the returned drop too, so windows and
        // analytics show only what the player got.
        if (!item) continue;
        _services.Inventory.AddItem(item);
        drop.Items.emplace_back(item);
    }
    for (const ResourceReward& reward : drop.Resources) {
        _services.Resources.AddResource(reward.Data, reward.ResourceCount);
    }
    _services.SaveService.SaveSoon();
    return drop;
}

LootboxDrop LootboxService::OpenWorld(const std::string& saveKey, LootboxType type, const std::string& dropID,
                                      LootboxOpenContext context) {
    const LootboxDrop drop = Give(dropID);
    _services.WorldSaves.MarkCollected(saveKey);  // before anybody hears of it: nobody can undo one without the other

    WorldLootboxLootGrantedMessage granted{.Resources = drop.Resources};
    for (const Ref<IInventoryItem>& item : drop.Items) granted.ItemUniqueIds.push_back(item->UniqueID());
    Ptr<LootboxData> data = _services.Database.GetLootboxData(type);
    // Without data there is no window, but the loot is still announced below.
    if (data) _services.Messages.Publish(LootboxWindowOpenMessage{drop, data, true});
    _services.Messages.Publish(granted);
    if (!data) {
        // The events take the data by reference, so a kind missing from the database gets a blank
        // one that carries just its type.
        data = New<LootboxData>();
        data->Type = type;
    }
    OnWorldLootboxOpen.RaiseGuarded(saveKey, *data, drop);
    OnLootboxOpen.RaiseGuarded(*data, drop);
    // A chest in the world has no shop drop, hence the empty id.
    LootboxAnalytics::TrackOpen("", dropID, context, drop);
    return drop;
}

LootboxDrop LootboxService::Open(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                                 LootboxOpenContext context) {
    const LootboxDrop drop = Give(dropID);
    // The data must not be null: it is dereferenced here, after the loot has been given.
    OnRolled.RaiseGuarded(*data, drop);
    OnLootboxOpen.RaiseGuarded(*data, drop);
    _services.Messages.Publish(LootboxWindowOpenMessage{drop, data});
    // Raised after the window was asked for, unlike OnRolled, which comes before it.
    OnLaterRolled.RaiseGuarded(*data, drop);
    LootboxAnalytics::TrackOpen(shopDropID, dropID, context, drop);
    return drop;
}

LootboxDrop LootboxService::Roll(const Ptr<LootboxData>& data, const std::string& shopDropID, const std::string& dropID,
                                 LootboxOpenContext context) {
    const LootboxDrop drop = Give(dropID);
    // No window message is published here; showing the returned drop is up to the caller.
    LootboxAnalytics::TrackOpen(shopDropID, dropID, context, drop);
    OnRolled.RaiseGuarded(*data, drop);
    OnLootboxOpen.RaiseGuarded(*data, drop);
    OnLaterRolled.RaiseGuarded(*data, drop);
    return drop;
}

}  // namespace game
