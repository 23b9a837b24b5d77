#pragma once

namespace game {

class IRewardData;

/// Shows rewards that the player has just been given: their icons fly from a place in the world to the counters, which
/// then show the new counts.
class ISimpleMoveToCounterVisualizationService {
public:
    virtual ~ISimpleMoveToCounterVisualizationService() = default;
    virtual void Visualize(const std::vector<Ptr<IRewardData>>& rewards, Vector3 worldPosition) = 0;
};

}  // namespace game
