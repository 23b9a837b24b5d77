#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/entities/squad/SquadTypes.h"
#include "game/home/repairs/IRepairableSaveHandler.h"

namespace game {

/// What somebody in a cage asks for: what the player has most of, and for rarer people something precious. Who heaps it
/// up pays more.
class ApeResourceGenerator final : public Object {
public:
    explicit ApeResourceGenerator(IResourcesService& resources) : _resources(resources) {}
    std::vector<ResourceLeftEntry> GenerateResources(SquadUnitRarity rarity,
                                                     const std::vector<ResourceCapacity>& available,
                                                     std::vector<ResourceCapacity> precious) const;

private:
    int AmountOf(const ResourceCapacity& part, SquadUnitRarity rarity) const;
    IResourcesService& _resources;
};

}  // namespace game
