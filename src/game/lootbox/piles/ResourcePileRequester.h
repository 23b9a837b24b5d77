#pragma once

#include "game/lootbox/piles/RewardedResourcePileService.h"

namespace game {

class IResourceSourceProvider;

/// For panels that show a price: whoever can't pay it may find a pile of what she lacks.
class ResourcePileRequester final : public Object {
public:
    ResourcePileRequester(RewardedResourcePileService& piles, IResourcesService& resources,
                          IResourceSourceProvider& sources)
        : _piles(piles), _resources(resources), _sources(sources) {}

    /// Call it whenever the price is shown or has changed: it takes the place of the one before. The session names what
    /// it is for.
    void TryPublish(const std::string& session, const std::vector<ResourceCapacity>& price,
                    ResourcePileRequestPriority priority = ResourcePileRequestPriority::Normal);

private:
    /// What a pile may hold for so much of something: itself, or what it is made of. Nothing for all else.
    ResourceCapacity WishFor(const ResourceCapacity& part, int deficit) const;

    RewardedResourcePileService& _piles;
    IResourcesService& _resources;
    IResourceSourceProvider& _sources;
};

}  // namespace game
