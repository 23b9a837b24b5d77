#pragma once

namespace game {

/// Whether the player has paid for rewards without their videos. Who would show one asks first, and gives the reward at
/// once if so.
class IAdSkipStateService {
public:
    virtual ~IAdSkipStateService() = default;
    virtual bool IsNoRewardAds() const = 0;
};

}  // namespace game
