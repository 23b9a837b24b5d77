/*
 * Turns requests for a resource into a flight of the camera and a trail, or into a request for the
 * raid map. Search asks the resolver for a source, shows it and follows it. From then on two
 * things can move the trail: the target goes away, or the amounts of resources change. Both end in
 * TurnTo or TurnToNextMissing, which ask the resolver again but don't move the camera. _followed
 * is what the trail is for, and StopFollowing is where it becomes null.
 */
#include "game/loot/search/ResourceSearch.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/guidance/IWaypointArbiter.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/loot/IResourceSourceProvider.h"
#include "game/loot/ResourcesHandler.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/raids/map/IRaidMapRaidPointRegistry.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

void ResourceSearch::Initialize() {
    _requests.Hear<LootableEvents::OnResourceSearch>(Bind<&ResourceSearch::Search>(this));
    _requests.Hear<LootableEvents::OnItemSearchById>(Bind<&ResourceSearch::SearchById>(this));
    // While the camera observes a task, such a search is for the trail only. Otherwise Search
    // would stop at its own check of the camera and leave the trail as it was.
    _requests.Hear<SearchResourceMessage>(*_services.Messages, Bind(this, [this](const SearchResourceMessage& search) {
        Search({.Resource = search.Resource,
                .IgnoreLevel = search.IgnoreLevel,
                .IsTrailOnly = _services.Cameras->IsCurrentStateTaskObserve()});
    }));
    _requests.Hear<ResourceValueUpdatedMessage>(*_services.Messages,
                                                Bind<&ResourceSearch::HandleResourcesChanged>(this));
}

void ResourceSearch::Search(const LootableEvents::OnResourceSearch& search) {
    if (!search.Resource) return;
    if (search.IsTrailOnly) {
        if (_services.Trail) _services.Trail->Release(WaypointClaimPriority::ManualTaskObject);
        _isLevelIgnored = search.IgnoreLevel;
        // A station at work is good enough here. If there is no source at all, the old trail ends
        // too, so that it doesn't go on leading to the resource asked for before.
        if (!TurnTo(search.Resource, true)) StopFollowing();
        return;
    }
    // No second flight while one is on: the asker gets what was observed last.
    if (_services.Cameras->IsCurrentStateTaskObserve()) {
        if (search.OnFound) search.OnFound(_observed);
        return;
    }
    // Before the source is looked for, so that no old trail is left when the raid map opens
    // instead.
    StopFollowing();
    if (_services.Trail) _services.Trail->Release(WaypointClaimPriority::ManualTaskObject);
    _isLevelIgnored = search.IgnoreLevel;
    const auto source = FindSource(search.Resource, search.IgnoreLevel);
    // The raid is chosen for what is missing at the end of the chain: if planks are wanted and
    // their station lacks wood, it is a raid for wood.
    if (!source) return OpenRaidMap(*_resolver.FindMissingInput(search.Resource));
    _observed = source->Observeable;
    if (search.OnFound) search.OnFound(_observed);
    Show(_observed);
    Follow(search.Resource, *source);
}

void ResourceSearch::SearchById(const LootableEvents::OnItemSearchById& search) {
    // The trail is left alone: an id names a place to look at, not a resource to follow.
    const Ref<IObserveable> observeable = _services.Sources->Registry().TryGetObserverById(search.ID);
    if (!observeable || _services.Cameras->IsCurrentStateTaskObserve()) return;
    _observed = observeable;
    Show(observeable);
}

/// A raid to which she can fly is better than what lies behind a closed gate or is too hard for her cutter.
std::optional<ResourceSource> ResourceSearch::FindSource(const Ptr<ResourceData>& resource, bool ignoreLevel) {
    // OnlyOpenZones narrows only what can be broken; places, pick-ups and stations count in this
    // first try as well. IgnoreLevel isn't passed on yet, so that a source that is too hard can't
    // win over an open raid.
    if (auto source = _resolver.Find(resource, {.OnlyOpenZones = true})) return source;
    // No source means to Search that it should open the raid map.
    if (HasOpenRaid(*_resolver.FindMissingInput(resource))) return std::nullopt;
    return _resolver.Find(resource, {.IgnoreLevel = ignoreLevel});
}

bool ResourceSearch::HasOpenRaid(const ResourceData& resource) const {
    return _services.Raids &&
           std::ranges::any_of(_services.SourceProvider->GetRaidIdsByAmount(resource.ID),
                               [this](const std::string& raid) { return _services.Raids->IsRaidOpen(raid); });
}

void ResourceSearch::OpenRaidMap(const ResourceData& resource) {
    std::vector<std::string> raids = _services.SourceProvider->GetRaidIdsByAmount(resource.ID);
    if (raids.empty()) return;
    // Copied, because the list itself is moved into the message.
    const std::string first = raids.front();
    _services.Messages->Publish(OpenRaidForResourceMessage{first, std::move(raids)});
}

void ResourceSearch::Show(const Ref<IObserveable>& observeable) {
    // The observeable is checked again on arrival, since it may go away during the flight.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {observeable->GetTransform()}, .WhenThere = Bind([observeable] {
                                                      if (observeable) observeable->Observe();
                                                  })});
}

// The trail

void ResourceSearch::Follow(const Ptr<ResourceData>& resource, const ResourceSource& source) {
    // A place that merely stands for a resource has neither: the camera flies there, but no trail
    // follows.
    if (!source.Target && !source.Craft) return StopFollowing();
    _following.Clear();
    _followed = resource;
    // Settled at the start. What the task didn't need then is followed as her own wish, and
    // CheckTrail doesn't end it for having enough.
    _isForTask = IsStillMissing(resource);
    _followedCraft = source.Craft;
    _hasCraftWorked = false;
    if (source.Target) {
        _following.Add(source.Target->OnDeactivateAsWaypointTarget, Bind<&ResourceSearch::HandleTargetGone>(this));
    }
    if (_services.Trail) {
        _services.Trail->Claim(WaypointClaimPriority::ResourceFollow, source.Observeable->GetTransform());
    }
}

void ResourceSearch::StopFollowing() {
    _check.Cancel();
    _following.Clear();
    _followedCraft = {};
    // The claim is released only if something was followed, so calling this twice does no harm.
    if (std::exchange(_followed, nullptr) && _services.Trail) {
        _services.Trail->Release(WaypointClaimPriority::ResourceFollow);
    }
}

void ResourceSearch::HandleTargetGone() {
    if (IsStillMissing(_followed) && TurnTo(_followed)) return;
    TurnToNextMissing(nullptr);
}

// Several resources may change at once, and tasks want to hear of it first.
void ResourceSearch::HandleResourcesChanged() {
    // One check answers for all changes until it has run: three of them in frame 10 give a single
    // check in frame 12.
    if (_followed && !_check.IsPending()) _check = AfterFrames(2, Bind<&ResourceSearch::CheckTrail>(this));
}

void ResourceSearch::CheckTrail() {
    if (!_followed) return;
    if (_followedCraft) return CheckStation();
    if (_isForTask && !IsStillMissing(_followed)) TurnToNextMissing(_followed);
}

// A station at work holds the trail only while nothing else is missing. An idle one is looked up
// again for a task, or once it has worked. For her own wish the trail stays until the station has
// been started.
void ResourceSearch::CheckStation() {
    if (_followedCraft->IsInProgress()) {
        _hasCraftWorked = true;
        // With nothing else to get meanwhile, she waits there for what it makes.
        if (NextMissing(_followed)) TurnToNextMissing(_followed);
    } else if (_isForTask || _hasCraftWorked) {
        // Whatever else got ready: she doesn't turn round before she has set it to work.
        const bool isStillWanted = IsStillMissing(_followed) && TurnTo(_followed);
        // The same resource isn't excluded: if it is still missing and its only station is busy,
        // TurnToNextMissing may come back to it.
        if (!isStillWanted) TurnToNextMissing(nullptr);
    }
}

bool ResourceSearch::IsStillMissing(const Ptr<ResourceData>& resource) const {
    // Without a task service everything counts as missing, so no trail ends because there is
    // enough.
    return !_services.TaskNeeds || _services.TaskNeeds->IsResourceMissing(resource);
}

// The resource asked for stays the followed one, even if the source gives only an input for its
// station. With planks wanted and wood lacking, the trail leads to a tree but _followed is planks.
// When the tree is gone, the search starts from planks again and finds the next tree, or the
// station once there is wood enough.
bool ResourceSearch::TurnTo(const Ptr<ResourceData>& resource, bool allowBusy) {
    const auto source = _resolver.Find(resource, {.IgnoreLevel = _isLevelIgnored, .AllowBusy = allowBusy});
    if (!source) return false;
    _observed = source->Observeable;
    Follow(resource, *source);
    return true;
}

Ptr<ResourceData> ResourceSearch::NextMissing(const Ptr<ResourceData>& exclude) const {
    return _services.TaskNeeds ? _services.TaskNeeds->TryGetFirstMissingResource(exclude) : nullptr;
}

void ResourceSearch::TurnToNextMissing(const Ptr<ResourceData>& exclude) {
    const Ptr<ResourceData> next = NextMissing(exclude);
    // Only a station that is at work may have it: better to wait there than to be left alone.
    if (!next || (!TurnTo(next) && !TurnTo(next, true))) StopFollowing();
}

}  // namespace game
