#pragma once

#include "game/loot/LootableEvents.h"
#include "game/loot/search/ResourceSourceResolver.h"

namespace game {

class CameraSMController;
class IRaidMapRaidPointRegistry;
class IResourceSourceProvider;
class IWaypointArbiter;

/// Answers "where do I get this?": the camera flies to the nearest source and comes back, and the trail leads there.
/// When that source is gone, or the task has enough of it, the trail turns to what the task needs next. What no source
/// of the scene gives is looked for on the raid map.
class ResourceSearch final : public Object {
public:
    struct Services : Dependencies {
        Ref<ResourcesHandler> Sources;
        Ref<CameraSMController> Cameras;
        Ref<IMessagingService> Messages;
        Ref<IResourceSourceProvider> SourceProvider;
        Optional<IWaypointArbiter> Trail;
        Optional<ITaskResourceNeedProvider> TaskNeeds;
        Optional<IRaidMapRaidPointRegistry> Raids;
    };
    ResourceSearch(Services services, ResourceSourceResolver::Services resolver)
        : _services(std::move(services)), _resolver(std::move(resolver)) {}
    /// Searches are answered from now on.
    void Initialize();

private:
    void Search(const LootableEvents::OnResourceSearch& search);
    void SearchById(const LootableEvents::OnItemSearchById& search);
    std::optional<ResourceSource> FindSource(const Ptr<ResourceData>& resource, bool ignoreLevel);
    bool HasOpenRaid(const ResourceData& resource) const;
    void OpenRaidMap(const ResourceData& resource);
    static void Show(const Ref<IObserveable>& observeable);

    // The trail

    void Follow(const Ptr<ResourceData>& resource, const ResourceSource& source);
    void StopFollowing();
    void HandleTargetGone();
    void HandleResourcesChanged();
    /// Does it still lead to what she needs?
    void CheckTrail();
    void CheckStation();
    bool IsStillMissing(const Ptr<ResourceData>& resource) const;
    /// Without a flight of the camera. False when there is no source.
    bool TurnTo(const Ptr<ResourceData>& resource, bool allowBusy = false);
    Ptr<ResourceData> NextMissing(const Ptr<ResourceData>& exclude) const;
    void TurnToNextMissing(const Ptr<ResourceData>& exclude);

    Services _services;
    ResourceSourceResolver _resolver;
    Subscriptions _requests;
    Subscriptions _following;
    Ref<IObserveable> _observed;
    Ptr<ResourceData> _followed;  // null while the trail isn't ours
    bool _isForTask = false;      // else she wants it for herself, until it is gone
    Ref<CraftController> _followedCraft;
    bool _hasCraftWorked = false;  // since then
    bool _isLevelIgnored = false;
    TimerHandle _check;
};

}  // namespace game
