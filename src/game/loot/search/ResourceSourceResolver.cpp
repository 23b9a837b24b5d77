/*
 * Answers where a resource can be had by trying one kind of source after the other, taking the
 * nearest that fits within a kind. A station that lacks its input turns the question into one for
 * that input, under the same rules. Candidates come from the registry of the resources handler,
 * and each call judges them anew by the hero's place, tool level and stock, so an answer holds
 * only for the moment.
 */
#include "game/loot/search/ResourceSourceResolver.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/loot/ActiveLootableZoneController.h"
#include "game/loot/LootableController.h"
#include "game/loot/LootableData.h"
#include "game/loot/PickUpController.h"
#include "game/loot/ResourcesHandler.h"
#include "game/loot/observers/SearchObservers.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

namespace {

// Ends chains of recipes that feed each other. If A needs B and B needs A, and both are lacking,
// Find goes A, B, A, B, A and then gives the station of A. FindMissingInput stops after as many
// steps.
constexpr int MaxRedirections = 4;

// Any stage will do. The data object itself is compared, not its ID.
bool Gives(const LootableController& lootable, const ResourceData& resource) {
    return std::ranges::any_of(lootable.GetData()->Resources, [&](const StageResourcesRequest& stage) {
        return stage.ResourceCapacity.Data.Get() == &resource;
    });
}
bool IsThere(const LootableController& lootable) { return lootable.Owner().IsActive() && !lootable.IsDestroyed(); }

}  // namespace

// Callers from outside leave redirections at 0; FindCraft counts it up.
std::optional<ResourceSource> ResourceSourceResolver::Find(const Ptr<ResourceData>& resource, ResourceSearchRules rules,
                                                           int redirections) {
    const ResourceSourceRegistry& registry = _services.Sources->Registry();
    if (const auto lootable = FindLootable(*resource, rules.OnlyOpenZones)) {
        return ResourceSource{lootable, lootable, {}};
    }
    const auto observer = FindNearest(registry.ResourceObservers(), [&](const SimpleResourceObserver& candidate) {
        return candidate.IsInteractable() &&
               std::ranges::find(candidate.ResourcesForObserve, resource) != candidate.ResourcesForObserve.end();
    });
    // With neither target nor station, so ResourceSearch shows it but lays no trail.
    if (observer) return ResourceSource{observer, {}, {}};
    // What is too hard comes only after everything that fits the tool and after the places, but
    // before pick-ups and stations. Zones aren't looked at in this step.
    if (rules.IgnoreLevel) {
        if (const auto lootable = FindEasiestLootable(*resource)) return ResourceSource{lootable, lootable, {}};
    }
    const auto pickUp = FindNearest(registry.PickUps(), [&](const ResourcePickUpController& candidate) {
        return candidate.IsAvailable() && candidate.GetResource() == resource;
    });
    if (pickUp) return ResourceSource{pickUp, pickUp, {}};
    return FindCraft(resource, rules, redirections);
}

// The tool's own level is enough: at level 3 a lootable of level 3 fits and one of level 4
// doesn't.
Ref<LootableController> ResourceSourceResolver::FindLootable(const ResourceData& resource, bool onlyOpenZones) const {
    const ResourceSourceRegistry& registry = _services.Sources->Registry();
    const int level = _services.ToolProgress->Level();
    const auto fits = [&](const LootableController& lootable) {
        return lootable.GetData()->Level <= level && Gives(lootable, resource) && IsThere(lootable);
    };
    // Without a zone controller nothing is known to be closed, and onlyOpenZones has no effect.
    if (const auto& zones = registry.ZoneController()) {
        const auto isOpen = [&](const LootableController& lootable) {
            const Vector3 place = lootable.Owner().Transform().Position();
            return std::ranges::any_of(zones->ActiveZoneBounds(),
                                       [place](const Bounds& zone) { return zone.Contains(place); });
        };
        const auto found = FindNearest(registry.Lootables(), [&](const LootableController& lootable) {
            return fits(lootable) && isOpen(lootable);
        });
        // An open zone wins over a shorter way: a lootable 30 away in an open zone is taken before
        // one 5 away in a closed one.
        if (found || onlyOpenZones) return found;
    }
    return FindNearest(registry.Lootables(), fits);
}

// Of the nearer half.
Ref<LootableController> ResourceSourceResolver::FindEasiestLootable(const ResourceData& resource) {
    // Clearing keeps the capacity, so later searches can mostly do without allocating.
    _byDistance.clear();
    for (const Ref<LootableController>& lootable : _services.Sources->Registry().Lootables()) {
        if (!lootable || !Gives(*lootable, resource) || !IsThere(*lootable)) continue;
        _byDistance.emplace_back(SqrDistanceTo(lootable->Owner().Transform()), lootable);
    }
    if (_byDistance.empty()) return {};
    std::ranges::stable_sort(_byDistance, {}, [](const auto& entry) { return entry.first; });
    // Rounded down, but at least one stays: of 5 the nearest 2, of 1 that one.
    _byDistance.resize(std::max<size_t>(1, _byDistance.size() / 2));
    // At equal levels the nearer wins, as the first smallest is taken from a sorted list. With
    // levels 7, 5, 5, 2 by distance, the half is 7 and 5, and 5 is chosen; the 2 is too far away
    // to count.
    return std::ranges::min_element(_byDistance, {}, [](const auto& entry) { return entry.second->GetData()->Level; })
        ->second;
}

Ref<CraftController> ResourceSourceResolver::FindStation(const Ptr<ResourceData>& resource, bool allowBusy) const {
    return FindNearest(_services.Sources->Registry().Crafts(), [&](const CraftController& candidate) {
        return candidate.GetResultResource() == resource && (allowBusy || !candidate.IsInProgress());
    });
}

// Gives back the resource itself if no station makes it or its station has enough input. Busy
// stations count, since the question is what is lacking and not where to go. For bars whose
// station lacks ore, with no station for ore, the answer is ore.
Ptr<ResourceData> ResourceSourceResolver::FindMissingInput(const Ptr<ResourceData>& resource) const {
    Ptr<ResourceData> missing = resource;
    for (int i = 0; i < MaxRedirections; ++i) {
        const auto station = FindStation(missing, true);
        if (!station || HasInputFor(*station)) break;
        missing = station->GetRequiredResource().Data;
    }
    return missing;
}

std::optional<ResourceSource> ResourceSourceResolver::FindCraft(const Ptr<ResourceData>& resource,
                                                                ResourceSearchRules rules, int redirections) {
    const auto craft = FindStation(resource, rules.AllowBusy);
    if (!craft) return std::nullopt;
    const Ptr<ResourceData>& input = craft->GetRequiredResource().Data;
    // A station at work is worth going to as it is. One that takes its own product as input would
    // only lead back to the same question.
    const bool isInputWanted = !craft->IsInProgress() && input && input != resource && !HasInputFor(*craft);
    // If the input has no source, there is none for the product either: the station isn't offered
    // in its place. At the limit of redirections it is.
    if (isInputWanted && redirections < MaxRedirections) return Find(input, rules, redirections + 1);
    return ResourceSource{craft, {}, craft};
}

// For as much as the task still needs, at least for one.
bool ResourceSourceResolver::HasInputFor(const CraftController& craft) const {
    const int missing = _services.TaskNeeds ? _services.TaskNeeds->GetMissingAmount(craft.GetResultResource()) : 0;
    const ResourceCapacity& input = craft.GetRequiredResource();
    // With an input of 3 for each and 4 still missing, 12 are needed; with none missing, 3. The
    // capacity is widened first, so that the product can't overflow an int.
    return _services.Resources->GetResourceCount(input.Data) >= int64_t{input.Capacity} * std::max(missing, 1);
}

// Null entries are skipped, and of equally near ones the first stays. The result is kept as a
// pointer into the list and copied once at the end, so fits must not change the list.
template <class TSource, class TFits>
Ref<TSource> ResourceSourceResolver::FindNearest(const std::vector<Ref<TSource>>& sources, const TFits& fits) const {
    float shortest = std::numeric_limits<float>::max();
    const Ref<TSource>* nearest = nullptr;
    for (const Ref<TSource>& source : sources) {
        if (!source || !fits(*source)) continue;
        const float distance = SqrDistanceTo(source->Owner().Transform());
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = &source;
    }
    return nearest ? *nearest : Ref<TSource>();
}

// Heights don't count.
float ResourceSourceResolver::SqrDistanceTo(const Transform& place) const {
    // A source 3 and 4 away on the ground and 10 higher up gives 25, not 125, so a ledge overhead
    // counts as near.
    Vector3 way = place.Position() - _services.Hero->Owner().Transform().Position();
    way.Y = 0;
    return way.SqrLength();
}

}  // namespace game
