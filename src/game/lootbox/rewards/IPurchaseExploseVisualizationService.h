#pragma once

#include "game/lootbox/rewards/IRewardData.h"
#include "game/ui/toolkit/flights/FlightPoint.h"

namespace game {

/// The same as ISimpleMoveToCounterVisualizationService for what was bought or is celebrated: the icons burst out of
/// their place first.
class IPurchaseExploseVisualizationService {
public:
    virtual ~IPurchaseExploseVisualizationService() = default;
    virtual void Visualize(const RewardList& rewards, const FlightPoint& from) = 0;
};

}  // namespace game
