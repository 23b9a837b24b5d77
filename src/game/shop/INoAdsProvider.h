#pragma once

namespace game {

/// Whether the player has paid for a game without adverts.
class INoAdsProvider {
public:
    virtual ~INoAdsProvider() = default;
    virtual bool IsNoAds() const = 0;
    Event<> OnNoAdsChanged;
};

}  // namespace game
