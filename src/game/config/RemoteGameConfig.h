#pragma once

#include "game/config/RemoteGameConfigVariant.h"
#include "game/shop/RemoteOffers.h"

namespace game {

/// A set of tuning values for the players who came from one of these sources.
struct RemoteGameConfigSourceBundle {
    std::optional<RemoteGameConfigVariant> Config;
    std::vector<std::string> Sources;
    REFLECT(RemoteGameConfigSourceBundle, Config, Sources)
};

/// What the publisher may tune from afar. The publisher layer replaces the whole record when a new document arrives, so
/// read it at the moment of use (PublisherTuning::remoteConfig) and keep no reference into it.
///
/// Most texts are JSON that their feature decodes, empty for none.
class RemoteGameConfig {
public:
    RemoteGameConfig();
    /// The member "game_config" of a configuration document, laid over these values. None, with a warning, for a
    /// document that can't be used at all: the record in use then stays. A value that doesn't fit changes nothing.
    static std::optional<RemoteGameConfig> Read(std::string_view document, RemoteGameConfig values = {});

    /// The tuning values for this player. Chosen at the first use, by the source that is known then.
    const RemoteGameConfigVariant& Current() const;
    void SetCurrentRemote() const;

    bool IsIOSReview = false;  // shows a list of all products
    std::string QAServerTimeSetting;

    std::string RemoteFuelMaxPurchases;
    std::string RemoteGemPurchases;
    std::string RemoteInventoryItemPurchases;
    std::string RemoteNoAdsPurchases;
    std::string RemoteResourcePurchases;
    std::string RemoteTimedResourcePurchases;
    std::string RemoteTowerDefensePurchases;
    bool IsPropositionServiceInitialized = false;
    OfferServiceSettingsRemote OfferSettings;
    ShopOffersRemoteContainer ShopOffers;

    std::string PlotJournalData;
    std::string LootboxSystemData;
    std::string LootboxUI;
    std::string CraftOpenRemoteData;
    std::string RateUsRemoteData;
    std::string CrossPromoData;
    std::string CrossPromoAdsData;
    std::string CrossPromoEndgameData;
    std::vector<std::string> OfferwallProgressionData;
    std::vector<std::string> OfferwallLevelUpData;

    // Tables with ";" between their columns; their first lines name them.
    bool InteractiveNotificationEnabled = true;
    std::string InteractiveNotificationData;
    bool NotificationEnabled = true;
    bool NotificationsFromUserEnter = false;  // at the hour at which the player usually comes
    std::string NotificationData;

    RemoteGameConfigSourceBundle DefaultConfig{RemoteGameConfigVariant(), {"default"}};
    std::vector<RemoteGameConfigSourceBundle> ConfigBundles;

private:
    /// Of ConfigBundles; -1: the default. None before the first use.
    mutable std::optional<int> _currentConfig;

    DECLARE_REFLECTION(RemoteGameConfig)
};

}  // namespace game
