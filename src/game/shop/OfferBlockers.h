#pragma once

#include "game/shop/OfferType.h"

namespace game {

/// Whether there is nothing left to offer: it was bought, or its time is over.
class IPurchasedOfferBlockerService {
public:
    virtual ~IPurchasedOfferBlockerService() = default;
    virtual bool IsBlocked(OfferType offer) const = 0;
};

/// Some offers come once a day. Whoever shows one says so.
class IDailyOfferShownBlockerService {
public:
    virtual ~IDailyOfferShownBlockerService() = default;
    virtual void MarkShown(OfferType offer) = 0;
    virtual bool IsBlockedToday(OfferType offer) const = 0;
};

}  // namespace game
