#pragma once

namespace game {

/// Who has bought it gets what rewarded videos give, and sees none.
class IAdSkipStateService {
public:
    virtual ~IAdSkipStateService() = default;
    virtual bool IsNoRewardAds() const = 0;
};

}  // namespace game
