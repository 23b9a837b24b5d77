/*
 * Carries remote offer settings in two shapes without interpreting them: bare texts for the offer
 * service, and texts with a switch for the shop's sections.
 */
#pragma once

// What the remote configuration says about offers: JSON texts that the shop decodes, empty for none.

namespace game {

struct OfferServiceSettingsRemote {
    std::string TasksOffers;
    std::string TimerOffers;
    std::string GemOffers;
    std::string ResourceOffer;
    std::string LoginOffers;
    std::string TDRaidEnterOffers;
    std::string NoAds;
    std::string EnergyOffer;
    std::string ResourceOfferTable;
    std::string Database;
    std::string TaskCompletionEntries;
    std::string UIInformerMap;
    // A new text has to be named here too, or reflection doesn't know it.
    REFLECT(OfferServiceSettingsRemote, TasksOffers, TimerOffers, GemOffers, ResourceOffer, LoginOffers,
            TDRaidEnterOffers, NoAds, EnergyOffer, ResourceOfferTable, Database, TaskCompletionEntries, UIInformerMap)
};

// Starts switched off and without data, so a section that nobody fills in stays off.
struct ShopOffersRemoteSection {
    bool IsEnabled = false;
    std::string Data;
    REFLECT(ShopOffersRemoteSection, IsEnabled, Data)
};

// Each section has its own switch, so one can be turned on without the others.
struct ShopOffersRemoteContainer {
    ShopOffersRemoteSection SoftOffers;
    ShopOffersRemoteSection GachaCoinsOffers;
    ShopOffersRemoteSection GachaShardsOffers;
    ShopOffersRemoteSection FuelOffers;
    REFLECT(ShopOffersRemoteContainer, SoftOffers, GachaCoinsOffers, GachaShardsOffers, FuelOffers)
};

}  // namespace game
