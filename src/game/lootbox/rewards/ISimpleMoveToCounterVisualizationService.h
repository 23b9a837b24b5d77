#pragma once

#include "game/lootbox/rewards/IRewardData.h"
#include "game/ui/toolkit/flights/FlightPoint.h"

namespace game {

/// Shows rewards that the player has just been given: their icons fly in an arc to the counters, which then show the
/// new counts. Things without a counter land where the display says.
class ISimpleMoveToCounterVisualizationService {
public:
    virtual ~ISimpleMoveToCounterVisualizationService() = default;
    virtual void Visualize(const RewardList& rewards, const FlightPoint& from) = 0;
};

}  // namespace game
