#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class AdsButton;
class IRewardService;
class ISimpleMoveToCounterVisualizationService;
class ResourceRewardResolver;
class StationPlace;

/// A heap of what the player lacks, hers for a video. It stands there for a while, then goes by itself, but never
/// before her eyes.
class RewardedResourcePileView final : public Component {
public:
    struct Services : Dependencies {
        Ref<ResourceRewardResolver> Rewards;
        Ref<IRewardService> Giver;
        Ref<ISimpleMoveToCounterVisualizationService> Flights;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Begin(const ResourceCapacity& content, float seconds, const Ptr<SceneObject>& collectVfx);
    static bool IsInSight(Vector3 place);

    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(RewardedResourcePileView)

private:
    void Offer(bool isNear);
    void Collect();
    void Vanish();

    Services _services;
    ResourceCapacity _content;
    Ptr<SceneObject> _collectVfx;
    float _secondsLeft = 0;
    bool _isOver = false;
    ScreenUIPositioner _positioner;

    Ref<SceneObject> _heap;
    Ref<Transform> _head;  // over it hangs the panel
    Ref<PlayerInteractionTrigger> _interactionTrigger;
    Ref<StationPlace> _panel;
    Ref<Image> _resourceIcon;
    Ref<Label> _amountText;
    Ref<AdsButton> _rewardButton;
};

}  // namespace game
