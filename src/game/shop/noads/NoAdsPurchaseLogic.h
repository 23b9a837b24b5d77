/*
 * Declares the logic that tells what is left to buy of a game without adverts and remembers
 * whether that offer has been shown. It keeps no state of its own.
 */
#pragma once

#include "game/shop/INoAdsPurchaseLogic.h"

namespace game {

class IAdSkipStateService;
class IIAPPurchaseBroadcaster;
class INoAdsProvider;
class NoAdsPurchasesService;

class NoAdsPurchaseLogic final : public Object, public INoAdsPurchaseLogic {
public:
    // These are references, so what they refer to must outlive this object.
    struct Services : Dependencies {
        IIAPPurchaseBroadcaster& Purchases;
        NoAdsPurchasesService& Packs;
        INoAdsProvider& NoAds;
        IAdSkipStateService& AdSkip;
        IMilestonesService& Milestones;
    };
    explicit NoAdsPurchaseLogic(const Services& services);

    bool IsInited() const override;
    NoAdsState GetNoAdsState() const override;
    bool IsAnyNoAdsAvailable() const override;

    bool IsNoAdsOfferShown() const override;
    void MarkNoAdsOfferShown() override;

private:
    void Tell() { OnNoAdsLogicUpdated.RaiseGuarded(); }

    Services _services;
};

}  // namespace game
