/*
 * Records what a loot raid has dropped and takes it out of the store again when the raid ends.
 * Drops enter the saved record at once, while arrivals at the counters are tallied apart in
 * _landed, which isn't saved. Initialize settles what an earlier session left behind: a won haul
 * goes through the trunk, any other is removed. Tracking runs from StartTracking until the next
 * scene has loaded after the unloading.
 */
#include "game/raids/loot/LootRaidResourceTracker.h"

#include "game/core/SceneMessages.h"
#include "game/economy/currency/CurrencyConfigs.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/home/stations/ITransportService.h"
#include "game/loot/IResourceParticleService.h"
#include "game/publisher/PublisherLink.h"
#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/loot/LootRaidInfo.h"
#include "game/raids/loot/TrunkSelectionCoordinator.h"

namespace game {

namespace {

std::vector<Ptr<ResourceData>> AllMoney() {
    const auto keys = Assets::Load<GachaCurrencyConfig>(GachaCurrencyConfig::ConfigKey);
    return {Assets::Load<SoftCurrencyConfig>(SoftCurrencyConfig::ConfigKey)->Coins,
            Assets::Load<GemCurrencyConfig>(GemCurrencyConfig::ConfigKey)->Gems,
            keys->BasicDrawTokens,
            keys->AdvancedDrawTokens,
            keys->PremiumDrawTokens,
            keys->GachaCoins};
}

}  // namespace

void LootRaidResourceTracker::Initialize() {
    // Loaded before the handlers are bound, because HandleDrop checks each tracked drop against
    // this list.
    _money = AllMoney();
    _services.Drops.OnDropped.Add(Bind<&LootRaidResourceTracker::HandleDrop>(this));
    IMessagingService& messages = _services.Messages;
    constexpr auto always = SubscriptionType::Permanent;
    messages.Subscribe<ResourceAddedMessage>(Bind<&LootRaidResourceTracker::HandleLanding>(this), always);
    messages.Subscribe<SceneUnloadingMessage>(Bind(this,
                                                   [this] {
                                                       _isSceneGoing = true;
                                                       TakeBack();
                                                   }),
                                              always);
    messages.Subscribe<SceneLoadedMessage>(Bind<&LootRaidResourceTracker::HandleSceneLoaded>(this), always);
    // A stored raid id means that the haul was won but not yet settled. Without one it could still
    // be lost, and so it is.
    _record->WonRaidId.empty() ? TakeBack() : BringHome();
}

void LootRaidResourceTracker::StartTracking() {
    _isTracking = true;
    // Without this, the mark from the previous scene's unloading would still stand, and the next
    // SceneLoadedMessage, the raid's own, would empty the haul and stop the tracking.
    _isSceneGoing = false;
}

void LootRaidResourceTracker::MarkWon(const LootRaidInfo& raid) {
    // Raid id and wanted ids go into the record together, so that BringHome can work after a
    // restart from the save alone, without the raid's config.
    _record->WonRaidId = raid.RaidId;
    _record->WantedFirst.clear();
    for (const Ptr<ResourceData>& wanted : raid.AutoClaimPriorityLootData) _record->WantedFirst.push_back(wanted->ID);
    _record.Save();
    _services.Saves.SaveSoon();
}

void LootRaidResourceTracker::BringHome() {
    // Copied, because TakeBack clears the id in the record while the last lines here still need
    // it.
    const std::string raidId = _record->WonRaidId;
    std::vector<Ptr<ResourceData>> wanted;
    for (const int id : _record->WantedFirst) wanted.push_back(_services.Catalogue.TryGetResource(id));
    const ITransportService& ship = _services.Transport;
    TrunkSelectionCoordinator trunk(
        ResourceStackSplitter::Split(CollectedResources(), ship.CurrentStats().TrunkStackCapacity),
        ship.GetTrunkCapacity(), ship.GetTotalTrunkSlotCount());
    trunk.Fill(wanted);
    // Must come after the trunk is filled, which reads the units that this empties. The whole haul
    // leaves the store and only the chosen stacks return: with 30 collected and 20 chosen, the
    // store ends up 10 lower.
    TakeBack();
    for (const ResourceStack& stack : trunk.GetSelectedStacks()) {
        _services.Resources.AddResourceSilent(stack.Resource, stack.Amount);
    }
    _services.Raids.MarkRaidCompleted(raidId);
    PublisherLink::RaidCompleted(raidId);
}

// Her last blows fell after the old scene had begun to go.
void LootRaidResourceTracker::HandleSceneLoaded() {
    // Lets the raid's own loading pass, since StartTracking has cleared the mark.
    if (!_isSceneGoing) return;
    TakeBack();
    // Tracking ends only now. A drop that fell between unloading and loading would otherwise be
    // missing from the record, and TakeBack would leave it in the store.
    _isTracking = false;
}

void LootRaidResourceTracker::HandleDrop(const ResourceCapacity& drop) {
    // Money never enters the record, so it counts for no goal and TakeBack doesn't remove it.
    if (!_isTracking || std::ranges::find(_money, drop.Data) != _money.end()) return;
    std::vector<ResourceEntry>& units = _record->Units;
    // One entry for each id: 5 and then 3 of the same resource make a single entry of 8, which
    // keeps its place in the list.
    const auto found = std::ranges::find(units, drop.Data->ID, &ResourceEntry::Id);
    if (found == units.end()) {
        units.push_back({drop.Data->ID, drop.Capacity});
    } else {
        found->Count += drop.Capacity;
    }
    _record.Save();
    // Raised after the record has changed, because the objectives handler reads the new counts
    // while it handles this.
    OnCollected();
}

void LootRaidResourceTracker::HandleLanding(const ResourceAddedMessage& landing) {
    if (!_isTracking || !landing.Resource) return;
    _landed[landing.Resource->ID] += landing.Count;
    OnLanded();
}

std::vector<ResourceCapacity> LootRaidResourceTracker::CollectedResources() const {
    std::vector<ResourceCapacity> collected;
    for (const ResourceEntry& unit : _record->Units) {
        // An id unknown to the catalogue is left out of this list but stays in the record, so
        // TakeBack still removes it.
        if (const Ptr<ResourceData> resource = _services.Catalogue.TryGetResource(unit.Id)) {
            collected.push_back({.Data = resource, .Capacity = unit.Count});
        }
    }
    return collected;
}

int LootRaidResourceTracker::CountOf(const ResourceData& resource) const {
    const auto found = std::ranges::find(_record->Units, resource.ID, &ResourceEntry::Id);
    return found == _record->Units.end() ? 0 : found->Count;
}

int LootRaidResourceTracker::LandedCountOf(const ResourceData& resource) const {
    const auto found = _landed.find(resource.ID);
    // The tally takes in resources from other sources too, so the haul caps it: with 10 collected,
    // 12 landed give 10 and 7 landed give 7.
    return found == _landed.end() ? 0 : std::min(found->second, CountOf(resource));
}

void LootRaidResourceTracker::TakeBack() {
    _landed.clear();
    // Stands before the early return, because money in flight isn't in the record and an empty
    // record doesn't mean an empty sky.
    _services.Drops.LandAll();
    // Both are tested: a raid won with nothing collected still has an id to clear, or the next
    // Initialize would bring it home and count it.
    if (_record->Units.empty() && _record->WonRaidId.empty()) return;
    _record->WonRaidId.clear();
    _services.Resources.ChangeTogether([this] {
        // The exchange empties the record before the loop goes through the old entries, so a
        // second call can't remove them again.
        for (const ResourceEntry& unit : std::exchange(_record->Units, {})) {
            _services.Resources.RemoveResource(unit.Id, unit.Count);
        }
    });
    _record.Save();
}

}  // namespace game
