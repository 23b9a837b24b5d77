#pragma once

#include "game/raids/loot/SimpleLootRaidChunk.h"

namespace game {

class CameraSMController;
class IRaidEnvironmentApplier;
class LootRaidObjectivesHandler;
class LootRaidProgressHandler;
class PlayerTransport;
class RaidSquadUnitsManager;
class SceneCameraWarmupRunner;
class SceneContentReadyGate;

/// Builds a loot raid while the curtain is up: its ground with all that stands there, the hero with her crew, and the
/// ship. What can't be built is told in the log, and she flies home as soon as the curtain has gone.
class LootRaidSpawner final : public Component {
public:
    struct Services : Dependencies {
        Container& Factory;
        RaidSessionController& Session;
        Ref<LootRaidProgressHandler> Progress;
        Ref<LootRaidObjectivesHandler> Objectives;
        Ref<PlayerCharacterController> Player;
        Ref<RaidSquadUnitsManager> Squad;
        Ref<CameraSMController> Cameras;
        Ref<IRaidEnvironmentApplier> Environment;
        SceneContentReadyGate& Gate;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void OnStart() override;
    DECLARE_REFLECTION(LootRaidSpawner)

private:
    Task<> Run();
    Task<> Build();
    Ref<SimpleLootRaidChunk> PlaceGround(const SimpleLootRaidChunkConfig& config, int visit);
    Ref<PlayerTransport> PlaceCrew(const SimpleLootRaidChunk& ground, int visit);

    Ptr<PlayerTransport> _playerTransportPrefab;
    Ref<SceneCameraWarmupRunner> _cameraWarmup;  // looks at the ground before she does
    std::optional<Services> _services;
};

}  // namespace game
