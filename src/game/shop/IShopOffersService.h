#pragma once

#include "game/shop/IRWButtonsSaveService.h"

namespace game {

/// Something that is sold for gems.
struct ShopOfferData {
    std::string Id;
    int Amount = 0;
    std::string PackName;  // what players read: a text, or the code of one
    int Cost = 0;          // gems
    REFLECT(ShopOfferData, Id, Amount, PackName, Cost)
};

/// How often it can be had for nothing or for a video. Its id names the charges in the save, and the advert.
struct ShopVideoData {
    std::string Id;
    std::string Placement;
    RwRemoteSettings Settings;
    int Amount = 0;                 // of gems; coins come by the pack
    std::optional<int> OfferIndex;  // of a chest: its number in the publisher's settings
    REFLECT(ShopVideoData, Id, Placement, Settings, Amount, OfferIndex)
};

/// Everything that the shop and its offers sell for gems: coins, orbs, shards and fuel.
class IShopOffersService {
public:
    virtual ~IShopOffersService() = default;
    /// Null for an unknown id.
    virtual const ShopOfferData* Get(std::string_view id) const = 0;
    /// As the shop sells it, for which the publisher has a list of its own. Null for one that it doesn't sell.
    virtual const ShopOfferData* GetCoinPack(std::string_view id) const = 0;
    /// What can be had for a video: null for an id that can't.
    virtual const ShopVideoData* GetVideo(std::string_view id) const = 0;
    /// One of them is left, and the network is there if that takes a video.
    virtual bool IsAnyVideoLeft() const = 0;
};

}  // namespace game
