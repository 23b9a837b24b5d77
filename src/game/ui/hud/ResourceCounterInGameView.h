#pragma once

#include "game/ui/hud/ArrowController.h"
#include "game/ui/hud/InGameUIModel.h"

namespace game {

class IRecentResourcePickupRegistry;
class ResourceCounter;
struct ResourceAddedMessage;

/// The column with what the player owns; what she gained last stands on top. Fixed counters show the rest.
class ResourceCounterInGameView final : public InGameView {
public:
    struct Services : Dependencies {
        Ref<Container> Factory;
        Ref<IResourcesService> Store;
        Ref<IResourceDataRepository> Catalogue;
        Ref<IRecentResourcePickupRegistry> RecentPickups;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnInitializing() override;
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _arrowController.Reset(); }

private:
    void Follow(const ResourceValueUpdatedMessage& message);
    void CountLanded(const ResourceAddedMessage& message);
    void SetResource(const Ptr<ResourceData>& resource, int count);
    Ref<ResourceCounter> MakeCounter(const Ptr<ResourceData>& resource);
    Task<> ArrangeLater();
    void Arrange();

    Ptr<ResourceCounter> _template;
    Ref<SceneObject> _resourcesGroup;
    ArrowController _arrowController;
    std::vector<Ptr<ResourceData>> _ignoredResources;
    std::vector<Ptr<ResourceData>> _firstResources;  // of those that she hasn't gained since the game began

    std::map<int, Ref<ResourceCounter>> _counterById;  // all that were ever needed
    std::vector<Ref<ResourceCounter>> _resourceCounters;
    std::unordered_set<Ref<ResourceCounter>> _changed;  // since they were arranged
    bool _isArranging = false;
    Services _services;

public:
    DECLARE_REFLECTION(ResourceCounterInGameView)
};

}  // namespace game
