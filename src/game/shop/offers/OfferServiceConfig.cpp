/*
 * Works out which offer settings count in this run, and answers from them which pack covers a
 * shortage and whether an offer's quest has been reached. The first call of Settings() copies the
 * local asset's settings and passes each block through the publisher's remote text. The result is
 * kept, so remote values that arrive later change nothing. Gem packs come from the local asset
 * alone.
 */
#include "game/shop/offers/OfferServiceConfig.h"

#include "game/assets/SOLoader.h"
#include "game/publisher/PublisherLogger.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

REGISTER_TYPE(OfferServiceConfig);

// With packs of 100, 500 and 1000, a need of 300 gives 500, and a need of 2000 gives 1000. Of
// equal packs the first one listed wins. The pointer leads into Entries, so it lasts no longer
// than they do.
const ResourceOfferEntry* ResourceOfferTableSettings::Find(int resourceId, int count) const {
    const ResourceOfferEntry* enough = nullptr;
    const ResourceOfferEntry* largest = nullptr;
    for (const ResourceOfferEntry& entry : Entries) {
        if (entry.ResourceId != resourceId) continue;
        if (entry.ResourceCount >= count && (!enough || entry.ResourceCount < enough->ResourceCount)) enough = &entry;
        if (!largest || entry.ResourceCount > largest->ResourceCount) largest = &entry;
    }
    return enough ? enough : largest;
}

// An empty task id counts as reached, and an offer without an entry needs only the global task.
bool OffersDatabase::IsValid(OfferType offer, const ITaskProvider& tasks) const {
    const auto isReached = [&](const std::string& task) { return task.empty() || tasks.IsTaskCompleted(task); };
    const auto entry = std::ranges::find(AppearsData, offer, &OfferAppearData::OfferType);
    return isReached(GlobalRequiredTaskId) && (entry == AppearsData.end() || isReached(entry->RequiredTaskId));
}

const OfferServiceConfig& OfferRemoteConfig::Local() const {
    if (!_local) _local = _loader.LoadOrThrow<OfferServiceConfig>();
    return *_local;
}
const std::vector<OfferServiceConfig::GemPack>& OfferRemoteConfig::GemPacks() const { return Local().GemPacks; }

const OfferServiceSettings& OfferRemoteConfig::Settings() const {
    if (_settings) return *_settings;
    // A copy, so that tuning leaves the loaded asset as it was.
    _settings = Local().Settings;
    const OfferServiceSettingsRemote& remote = PublisherTuning::remoteConfig.OfferSettings;
    const CustomLogger logger("OfferRemoteConfig");
    const auto tune = [&](auto& block, const std::string& text) {
        block = PublisherRemoteUtility::GetRemote(text, logger, block);
    };
    tune(_settings->TasksOffers, remote.TasksOffers);
    tune(_settings->TimerOffers, remote.TimerOffers);
    tune(_settings->GemOffers, remote.GemOffers);
    tune(_settings->ResourceOffer, remote.ResourceOffer);
    tune(_settings->LoginOffers, remote.LoginOffers);
    tune(_settings->TDRaidEnterOffers, remote.TDRaidEnterOffers);
    tune(_settings->EnergyOffer, remote.EnergyOffer);
    tune(_settings->ResourceOfferTable, remote.ResourceOfferTable);
    tune(_settings->Database, remote.Database);
    tune(_settings->TaskCompletionEntries, remote.TaskCompletionEntries);
    tune(_settings->UIInformerMap, remote.UIInformerMap);
    return *_settings;
}

}  // namespace game
