#pragma once

#include "game/loot/SourceInterfaces.h"

namespace game {

class CraftController;
class ITaskResourceNeedProvider;

/// Where a resource is to be had.
struct ResourceSource {
    Ref<IObserveable> Observeable;
    Ref<IWaypointTarget> Target;  // for things that are gone one day
    Ref<CraftController> Craft;   // for stations
};

struct ResourceSearchRules {
    bool IgnoreLevel = false;  // also what the hero's tool is too weak for
    bool AllowBusy = true;     // also stations that work on an order
    bool OnlyOpenZones = false;
};

/// Finds the source nearest to the hero. What can be broken comes first, then places that stand for a resource, things
/// that lie about, and stations. For a station whose input she lacks it finds a source of that instead. Takes no memory
/// for it, unless levels are ignored.
class ResourceSourceResolver {
public:
    struct Services : Dependencies {
        Ref<ResourcesHandler> Sources;
        Ref<PlayerCharacterController> Hero;
        Ref<IToolProgressService> ToolProgress;
        Ref<IResourcesService> Resources;
        Optional<ITaskResourceNeedProvider> TaskNeeds;
    };
    explicit ResourceSourceResolver(Services services) : _services(std::move(services)) {}

    std::optional<ResourceSource> Find(const Ptr<ResourceData>& resource, ResourceSearchRules rules,
                                       int redirections = 0);
    /// What is missing for it in the end: its station's input, and so on.
    Ptr<ResourceData> FindMissingInput(const Ptr<ResourceData>& resource) const;

private:
    Ref<CraftController> FindStation(const Ptr<ResourceData>& resource, bool allowBusy) const;
    Ref<LootableController> FindLootable(const ResourceData& resource, bool onlyOpenZones) const;
    Ref<LootableController> FindEasiestLootable(const ResourceData& resource);
    std::optional<ResourceSource> FindCraft(const Ptr<ResourceData>& resource, ResourceSearchRules rules,
                                            int redirections);
    bool HasInputFor(const CraftController& craft) const;

    template <class TSource, class TFits>
    Ref<TSource> FindNearest(const std::vector<Ref<TSource>>& sources, const TFits& fits) const;
    float SqrDistanceTo(const Transform& place) const;

    Services _services;
    std::vector<std::pair<float, Ref<LootableController>>> _byDistance;
};

}  // namespace game
