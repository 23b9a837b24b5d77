#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/StationModel.h"

namespace game {

class IResourceCounterRegistry;
class IUIIconMotionService;
class RoundSpawnSettingsConfig;

/// What she pays flies from the counter onto the bench.
class PriceFlightView final : public StationView {
public:
    struct Services : Dependencies {
        Optional<IUIIconMotionService> Icons;
        Optional<IResourceCounterRegistry> Counters;
        Optional<RoundSpawnSettingsConfig> Settings;
        Optional<::game::SoundHandler> SoundHandler;
    };
    void Construct(Services services) { _services = std::move(services); }

    void Play(const std::vector<ResourceCapacity>& price);
    /// Until the first icons have arrived. 0 where none fly.
    float Duration() const;

    /// How many icons stand for each part of the price.
    static std::vector<int> CountIcons(const std::vector<ResourceCapacity>& price);

private:
    Ref<Transform> _target;
    Services _services;

public:
    DECLARE_REFLECTION(PriceFlightView)
};

}  // namespace game
