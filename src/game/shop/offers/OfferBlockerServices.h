#pragma once

#include "game/save/SavedRecord.h"
#include "game/shop/IAPProductSO.h"
#include "game/shop/OfferBlockers.h"

namespace game {

class INoAdsPurchaseLogic;
class IPurchasedProducts;
class ITimedResourcePurchasesContext;

/// What each offer sells, if it can be had once. That of a game without adverts needs no entry.
class PurchasedOfferBlockerConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Offers/PurchasedOfferBlockerConfig";
    struct Entry {
        OfferType Offer = OfferType::NoAds;
        Ptr<IAPProductSO> Product;
        REFLECT(Entry, Offer, Product)
    };
    std::vector<Entry> Entries;
    REFLECT(PurchasedOfferBlockerConfig, Entries)
};

class PurchasedOfferBlockerService final : public Object, public IPurchasedOfferBlockerService {
public:
    PurchasedOfferBlockerService(ISOLoader& loader, IPurchasedProducts& purchased, INoAdsPurchaseLogic& noAds,
                                 ITimedResourcePurchasesContext& timed);
    bool IsBlocked(OfferType offer) const override;

private:
    Ptr<PurchasedOfferBlockerConfig> _config;
    IPurchasedProducts& _purchased;
    INoAdsPurchaseLogic& _noAds;
    ITimedResourcePurchasesContext& _timed;
};

/// Offers that come once a day.
class DailyOfferShownBlockerConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/Offers/DailyOfferShownBlockerConfig";
    std::vector<OfferType> Entries;
    REFLECT(DailyOfferShownBlockerConfig, Entries)
};

struct DailyOfferShownSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "DailyOfferShownBlockerSaveData";
    std::string LastResetDateUtc;
    std::vector<int> ShownOfferTypeIds;
    REFLECT_DERIVED(DailyOfferShownSaveData, RootSaveData, LastResetDateUtc, ShownOfferTypeIds)
};

/// By the device's clock. A day ends with the next start of the game.
class DailyOfferShownBlockerService final : public Object, public IDailyOfferShownBlockerService {
public:
    DailyOfferShownBlockerService(ISOLoader& loader, ISaveService& saveService);
    void MarkShown(OfferType offer) override;
    bool IsBlockedToday(OfferType offer) const override;

private:
    Ptr<DailyOfferShownBlockerConfig> _config;
    SavedRecord<DailyOfferShownSaveData> _record;
};

}  // namespace game
