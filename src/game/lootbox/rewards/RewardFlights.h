#pragma once

#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/ISimpleMoveToCounterVisualizationService.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {

class ResourceRewardResolver;

/// What flies, and what its counter shows once it has landed. All of a kind flies together.
class RewardFlights final : public Object {
public:
    RewardFlights(ResourceRewardResolver& resolver, IResourcesService& resources,
                  IResourceCounterRefreshService& counters)
        : _resolver(resolver), _resources(resources), _counters(counters) {}

    struct Flight {
        Ptr<Sprite> Icon;
        ResourceCounterType Counter = ResourceCounterType::Fallback;
        int Count = 0;
        Callback OnLanded;
    };
    std::vector<Flight> Of(const RewardList& rewards);

private:
    ResourceRewardResolver& _resolver;
    IResourcesService& _resources;
    IResourceCounterRefreshService& _counters;
};

/// The two services differ only in how icons fly.
template <class TService, class TMotionPlayer>
class RewardVisualizationService final : public Object, public TService {
public:
    RewardVisualizationService(RewardFlights& flights, Optional<TMotionPlayer> motionPlayer)
        : _flights(flights), _motionPlayer(std::move(motionPlayer)) {}

    void Visualize(const RewardList& rewards, const FlightPoint& from) override {
        for (const RewardFlights::Flight& flight : _flights.Of(rewards)) {
            if (!_motionPlayer) {
                flight.OnLanded();
                continue;
            }
            _motionPlayer->Play(flight.Icon, flight.Counter, from, flight.Count, flight.OnLanded);
            // The counter grows with the first that lands, and ends on the true number with the last.
            DelayedCall(_motionPlayer->Config().FirstIconArrivalDelay(), flight.OnLanded).SetUnscaled();
        }
    }

private:
    RewardFlights& _flights;
    Ref<TMotionPlayer> _motionPlayer;
};

using SimpleMoveToCounterVisualizationService =
    RewardVisualizationService<ISimpleMoveToCounterVisualizationService, ISimpleMoveToCounterMotionPlayer>;
using PurchaseExploseVisualizationService =
    RewardVisualizationService<IPurchaseExploseVisualizationService, IPurchaseExploseMotionPlayer>;

}  // namespace game
