/*
 * Builds the shop's tables of offers and videos in the constructor and afterwards only answers
 * lookups from them. The configured lists come first, remote rows then adjust them, and remote
 * video settings are laid over the matching videos, those for chests last. Later steps overwrite
 * earlier ones, so their order matters. Nothing changes the tables after construction, so the
 * pointers handed out hold as long as the service does.
 */
#include "game/shop/gems/ShopOffersService.h"

#include "game/assets/SOLoader.h"
#include "game/device/IInternetStatusService.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

REGISTER_TYPE(ShopOffersConfig);

// How often chests can be had for a video.
struct LootboxUIBannerSettings {
    int OfferIndex = 0;
    RwRemoteSettings LootboxRwSettings;
    REFLECT(LootboxUIBannerSettings, OfferIndex, LootboxRwSettings)
};
struct LootboxUISettings {
    std::vector<LootboxUIBannerSettings> OffersSettings;
    REFLECT(LootboxUISettings, OffersSettings)
};

namespace {

/// Remote rows change offers, but never bring any.
void Tune(std::vector<ShopOfferData>& offers, const std::vector<ShopOfferRemoteCell>& cells) {
    // A zero, a negative number or an empty name means "leave as it is": a row with Amount 500 and
    // Cost 0 changes the amount and keeps the price. Rows with an unknown id are passed over.
    for (const ShopOfferRemoteCell& cell : cells) {
        const auto offer = std::ranges::find(offers, cell.Id, &ShopOfferData::Id);
        if (offer == offers.end()) continue;
        if (cell.Amount > 0) offer->Amount = cell.Amount;
        if (cell.Cost > 0) offer->Cost = cell.Cost;
        if (!cell.PackName.empty()) offer->PackName = cell.PackName;
    }
}

// Gives the first entry with that id, or null. The pointer leads into the vector itself and would
// dangle if the vector grew.
template <class T>
const T* Find(const std::vector<T>& entries, std::string_view id) {
    const auto entry = std::ranges::find(entries, id, &T::Id);
    return entry == entries.end() ? nullptr : &*entry;
}

// The remote table for coins is flat, while videos keep their settings as two pools, so each field
// is carried over to its pool.
RwRemoteSettings Unfolded(const SoftRvSettings& flat) {
    return {.Free = {.IsActive = flat.FreeIsActive,
                     .MaxStacks = flat.FreeMaxStacks,
                     .CanRestore = flat.FreeCanRestore,
                     .RestoreEveryDay = flat.FreeRestoreEveryDay,
                     .ResetHoursPerCharge = flat.FreeResetHoursPerCharge},
            .Rw = {.IsActive = flat.RwIsActive,
                   .MaxStacks = flat.RwMaxStacks,
                   .CanRestore = flat.RwCanRestore,
                   .RestoreEveryDay = flat.RwRestoreEveryDay,
                   .ResetHoursPerCharge = flat.RwResetHoursPerCharge}};
}

}  // namespace

ShopOffersService::ShopOffersService(const Services& services) : _services(services) {
    const Ptr<ShopOffersConfig> config = services.Loader.LoadOrThrow<ShopOffersConfig>();
    _videos = config->Videos;
    // Takes the offers by value, so tuning them leaves the loaded config as it was.
    const auto add = [this](std::vector<ShopOfferData> offers, const std::vector<ShopOfferRemoteCell>& cells) {
        Tune(offers, cells);
        _offers.insert(_offers.end(), offers.begin(), offers.end());
    };
    // A missing provider counts as one without rows, and the configured offers stand.
    const auto cellsOf = [](const auto& provider) {
        return provider ? provider->GetRemoteData() : std::vector<ShopOfferRemoteCell>();
    };
    const SoftShopOffersRemoteData coins =
        services.Coins ? services.Coins->GetRemoteData() : SoftShopOffersRemoteData();
    add(config->Coins, coins.Items);
    // Must come right after the coins are added: at this point _offers holds nothing else, so the
    // copy is exactly the coin packs.
    _coinPacks = _offers;
    if (const auto packs = services.Coins ? services.Coins->GetPropositions() : std::nullopt) UseCoinPacks(*packs);
    add(config->Orbs, cellsOf(services.Orbs));
    add(config->Shards, cellsOf(services.Shards));
    add(config->Fuel, cellsOf(services.Fuel));
    add(config->Materials, {});
    // Runs after UseCoinPacks, so an active pool here replaces the settings that a pack brought
    // for its video. The placement from there stays.
    if (coins.RvButtonSettings.HasAnyActivePool()) {
        for (ShopVideoData& video : _videos) {
            if (Get(video.Id)) video.Settings = Unfolded(coins.RvButtonSettings);
        }
    }
    const auto chests = PublisherRemoteUtility::GetRemote<LootboxUISettings>(PublisherTuning::remoteConfig.LootboxUI,
                                                                             CustomLogger("[Lootbox UI] "));
    for (const LootboxUIBannerSettings& chest : chests.OffersSettings) {
        // Chests are matched by index, not by id. Settings for an index that no video has are
        // dropped.
        const auto video = std::ranges::find(_videos, chest.OfferIndex, &ShopVideoData::OfferIndex);
        if (video != _videos.end()) video->Settings = chest.LootboxRwSettings;
    }
}

/// A list that doesn't fit the shop's tiles leaves none of them, but all offers elsewhere; a pack that costs or gives
/// nothing stays as it was.
void ShopOffersService::UseCoinPacks(const SoftPropositionRemoteData& remote) {
    if (!remote.IsActive || remote.SoftPropositions.size() != _coinPacks.size()) return _coinPacks.clear();
    // Remote packs have no id and are matched by position, which is why the counts had to agree
    // above. Reordering the configured coins would give each pack another one's numbers.
    for (size_t i = 0; i < _coinPacks.size(); ++i) {
        const SoftPropositionData& pack = remote.SoftPropositions[i];
        ShopOfferData& offer = _coinPacks[i];
        if (pack.Cost > 0 && pack.SoftToAdd > 0) {
            // The id stays, because tiles and videos find the pack by it. The new value is
            // complete before it is assigned, so it can still read the old id.
            offer = {.Id = offer.Id, .Amount = pack.SoftToAdd, .PackName = pack.Name, .Cost = pack.Cost};
        }
        // The video takes its new settings even if the pack's own numbers were turned down just
        // above.
        for (ShopVideoData& video : _videos) {
            if (video.Id != offer.Id) continue;
            video.Placement = remote.RvPlacement;
            video.Settings = pack.RwSettings;
        }
    }
}

const ShopOfferData* ShopOffersService::Get(std::string_view id) const { return Find(_offers, id); }
const ShopOfferData* ShopOffersService::GetCoinPack(std::string_view id) const { return Find(_coinPacks, id); }

const ShopVideoData* ShopOffersService::GetVideo(std::string_view id) const { return Find(_videos, id); }
bool ShopOffersService::IsAnyVideoLeft() const {
    // Where videos are really taken from the publisher, none can be had offline, whatever charges
    // are left.
    if (PublisherLink::TakesVideos() && !_services.Internet.IsConnected()) return false;
    return std::ranges::any_of(_videos, [this](const ShopVideoData& video) {
        return IsInShop(video) && _services.Charges.Left(video.Id, video.Settings).IsAny();
    });
}

}  // namespace game
