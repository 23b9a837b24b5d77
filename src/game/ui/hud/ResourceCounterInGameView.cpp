/*
 * Keeps a counter for each resource that has needed one, and a sorted column of those that are
 * needed now. Numbers come from the model, from two kinds of messages and, on subscribing, from
 * the store; they all pass through SetResource. It notes what changed and asks for one Arrange
 * late in the frame, which sorts the column, hands it to the arrow controller and lets the changed
 * counters swell.
 */
#include "game/ui/hud/ResourceCounterInGameView.h"

#include "game/economy/resources/IRecentResourcePickupRegistry.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/loot/LootableEvents.h"
#include "game/ui/hud/ResourceCounter.h"

namespace game {

DEFINE_REFLECTION(ResourceCounterInGameView, NoBase, _template, _resourcesGroup, _arrowController, _ignoredResources,
                  _firstResources)
REGISTER_TYPE(ResourceCounterInGameView);

void ResourceCounterInGameView::OnInitializing() { _arrowController.Initialize(*this); }

void ResourceCounterInGameView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnResourcesUpdate, Bind(this, [this](const std::map<int, int>& counts) {
                          // An id that the catalogue doesn't know is dropped by the null check in
                          // SetResource.
                          for (const auto& [id, count] : counts) {
                              SetResource(_services.Catalogue->TryGetResource(id), count);
                          }
                      }));
    subscriptions.Hear<ResourceValueUpdatedMessage>(*_services.Messages,
                                                    Bind<&ResourceCounterInGameView::Follow>(this));
    subscriptions.Hear<ResourceAddedMessage>(*_services.Messages, Bind<&ResourceCounterInGameView::CountLanded>(this));
    // Much may have changed behind a window.
    for (const Ptr<ResourceData>& resource : _services.Catalogue->Resources()) {
        SetResource(resource, _services.Store->GetResourceCount(resource));
    }
    // Doesn't wait for the end of the frame. The call that SetResource has put off still comes,
    // but finds _changed empty unless something new happened, so nothing swells twice.
    Arrange();
}

void ResourceCounterInGameView::Follow(const ResourceValueUpdatedMessage& message) {
    // The number then stays as it is until another message or a new subscribing sets it.
    if (message.SuppressCounters) return;
    SetResource(_services.Catalogue->TryGetResource(message.ResourceId), message.NewValue);
}

void ResourceCounterInGameView::CountLanded(const ResourceAddedMessage& message) {
    const auto shown = _counterById.find(message.Resource->ID);
    // Starts from the number on the display, which may differ from the store's. An entry in the
    // map can be empty, see SetResource, and counts as 0 like a missing one.
    const int before = shown != _counterById.end() && shown->second ? shown->second->Count() : 0;
    SetResource(message.Resource, message.CountAfter(before, _services.Store->GetResourceCount(message.Resource)));
}

void ResourceCounterInGameView::SetResource(const Ptr<ResourceData>& resource, int count) {
    if (!resource || std::ranges::find(_ignoredResources, resource) != _ignoredResources.end()) return;
    // This adds an empty entry even when no counter gets made below.
    Ref<ResourceCounter>& counter = _counterById[resource->ID];
    const bool isNeeded = count > 0 || !resource->IsHideableInUI;
    // A hideable resource gets its counter only with the first gain. When it later falls to 0, the
    // counter leaves the column but stays in the map, to be used again.
    if (!counter && !isNeeded) return;
    if (!counter) counter = MakeCounter(resource);
    if (counter->Count() != count) {
        counter->SetNumber(count);
        _changed.insert(counter);
    }
    const auto place = std::ranges::find(_resourceCounters, counter);
    if (isNeeded && place == _resourceCounters.end()) {
        _resourceCounters.push_back(counter);
    } else if (!isNeeded && place != _resourceCounters.end()) {
        _resourceCounters.erase(place);
    }
    ArrangeLater().Forget();
}

Ref<ResourceCounter> ResourceCounterInGameView::MakeCounter(const Ptr<ResourceData>& resource) {
    const Ref<ResourceCounter> counter = _services.Factory->Instantiate(*_template, {.Parent = _resourcesGroup});
    counter->Owner().SetName(resource->Name);
    counter->Owner().SetActive(false);  // until the column is arranged
    counter->SetResource(resource);
    counter->OnClicked.Add(Bind(this, [this](const Ptr<ResourceData>& wanted) {
        _services.Messages->Publish(SearchResourceMessage{.Resource = wanted, .IgnoreLevel = true});
    }));
    return counter;
}

/// A fight brings a hundred changes in one frame.
Task<> ResourceCounterInGameView::ArrangeLater() {
    // The first call finds false and waits; the others before Arrange find true and leave, since
    // that one sorts their changes too.
    if (std::exchange(_isArranging, true)) co_return;
    co_await At(FramePoint::AfterLate);
    Arrange();
}

void ResourceCounterInGameView::Arrange() {
    // Cleared first, so that a change from here on can ask for another round.
    _isArranging = false;
    const auto rank = [this](const Ref<ResourceCounter>& counter) {
        const int id = counter->Resource()->ID;
        const bool isFirst = std::ranges::find(_firstResources, counter->Resource()) != _firstResources.end();
        // Compared from left to right: recency, then the preferred resources, as false sorts
        // before true, then the larger count, and the id to settle ties. At equal recency, 3 of a
        // preferred one stand above 500 of another, and those above 20 of a third.
        return std::tuple(_services.RecentPickups->GetRecencyRank(id), !isFirst, -counter->Count(), id);
    };
    std::ranges::sort(_resourceCounters, {}, rank);
    _arrowController.SetList(_resourceCounters);
    // The set is emptied here, so a counter that isn't active now misses its swell and doesn't
    // make up for it later.
    for (const Ref<ResourceCounter>& counter : std::exchange(_changed, {})) {
        if (counter->Owner().IsActive()) counter->PlayBounceAnimation();
    }
}

}  // namespace game
