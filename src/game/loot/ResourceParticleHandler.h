#pragma once

#include "game/economy/resources/ResourceSaveHandler.h"
#include "game/loot/IResourceParticleService.h"
#include "game/save/SavedRecord.h"

namespace game {

class IFlickToUIMotionPlayer;

/// Units that were promised and aren't counted yet. They reach the disk together with what is broken for them, so that
/// no end of the game loses them.
struct ResourcesInFlightData : RootSaveData {
    static constexpr std::string_view SaveKey = "ResourcesInFlightData";
    std::vector<ResourceEntry> Units;
    REFLECT_DERIVED(ResourcesInFlightData, RootSaveData, Units)
};

struct ResourceParticleServices : Dependencies {
    IResourcesService& Resources;
    IResourceCounterRefreshService& Counters;
    ISaveService& Saves;
    IMessagingService& MessagingService;
    Optional<IFlickToUIMotionPlayer> Flights;
};

/// One particle is one unit: when it vanishes, the unit is counted, and its icon flies to the counter. One system for
/// each resource and kind serves everybody who drops it.
class ResourceParticleHandler final : public Object, public IResourceParticleService {
public:
    explicit ResourceParticleHandler(ResourceParticleServices services);

    void Initialize() override;
    void Drop(const ResourceCapacity& amount, Vector3 from, DropKind kind, float delay) override;
    void LandAll() override;

private:
    Task<> Emit(Ptr<ResourceData> resource, int count, Vector3 from, DropKind kind, float delay);
    Ref<ParticleSystem> SystemFor(const Ptr<ResourceData>& resource, DropKind kind);
    void Land(const Ptr<ResourceData>& resource, Vector3 place);

    struct Source {
        Ptr<ResourceData> Resource;
        DropKind Kind;
        Ref<ParticleSystem> System;  // goes with the scene
    };

    ResourceParticleServices _services;
    Ptr<const ParticleSystem> _template;
    std::vector<Source> _sources;
    SavedRecord<ResourcesInFlightData> _inFlight;
    CancelSource _emissions;
};

}  // namespace game
