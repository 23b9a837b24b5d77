#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// Gems, the money that is hard to get. Amounts below 1 are ignored, and always enough. `place` tells the analytics
/// where the gems came from or went.
class IGemCurrencyService {
public:
    virtual ~IGemCurrencyService() = default;
    virtual int GemsCount() const = 0;
    virtual Ptr<ResourceData> GemsData() const = 0;
    virtual Ptr<Sprite> GemIcon() const = 0;
    virtual void Initialize() = 0;
    /// The player has them at once; with a delay the counters hear of it so many seconds later.
    virtual void AddGems(int value, std::string_view place, float updateDelay) = 0;
    /// Counters hear of it by IResourceCounterRefreshService.
    virtual void AddGemsSilent(int value, std::string_view place) = 0;
    /// Who has less ends with 0: ask before.
    virtual void SpendGems(int value, std::string_view place) = 0;
    virtual bool IsGemsEnough(int amount) const = 0;
};

}  // namespace game
