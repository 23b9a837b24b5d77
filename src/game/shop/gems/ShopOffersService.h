/*
 * Declares the service that holds the shop's offers and videos, and the config asset it fills them
 * from. Offers of all kinds share one list, coin packs have a second one for the shop's own tiles,
 * and videos are kept apart and tied to offers by id.
 */
#pragma once

#include "game/shop/IShopOffersService.h"
#include "game/shop/ShopOffersRemoteData.h"

namespace game {

class IInternetStatusService;

class ShopOffersConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/ShopOffersConfig";
    std::vector<ShopOfferData> Coins;
    std::vector<ShopOfferData> Orbs;
    std::vector<ShopOfferData> Shards;
    std::vector<ShopOfferData> Fuel;
    std::vector<ShopOfferData> Materials;
    // A video with the id of an offer is another way to get that offer.
    std::vector<ShopVideoData> Videos;
    REFLECT(ShopOffersConfig, Coins, Orbs, Shards, Fuel, Materials, Videos)
};

class ShopOffersService final : public Object, public IShopOffersService {
public:
    struct Services : Dependencies {
        ISOLoader& Loader;
        IRWButtonsSaveService& Charges;
        IInternetStatusService& Internet;
        // The remote providers are optional. Without one, its part of the config is used untuned.
        Optional<ISoftOffersRemoteProvider> Coins;
        Optional<IGachaCoinsOffersRemoteProvider> Orbs;
        Optional<IGachaShardsOffersRemoteProvider> Shards;
        Optional<IFuelOffersRemoteProvider> Fuel;
    };
    explicit ShopOffersService(const Services& services);

    const ShopOfferData* Get(std::string_view id) const override;
    const ShopOfferData* GetCoinPack(std::string_view id) const override;
    const ShopVideoData* GetVideo(std::string_view id) const override;
    bool IsAnyVideoLeft() const override;

private:
    void UseCoinPacks(const SoftPropositionRemoteData& remote);
    // Counts a video that belongs to no offer, or whose offer is a current coin pack. A video for
    // fuel is left out, and so are those of the coin packs once that list has been emptied.
    bool IsInShop(const ShopVideoData& video) const { return !Get(video.Id) || GetCoinPack(video.Id); }

    Services _services;
    std::vector<ShopOfferData> _offers;
    std::vector<ShopOfferData> _coinPacks;  // of the shop
    std::vector<ShopVideoData> _videos;
};

}  // namespace game
