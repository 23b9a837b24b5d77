#pragma once

namespace game {

class CameraSMController;
class EnemySpawnService;
class IRaidEnvironmentApplier;
class PathController;
class PlayerTransport;
class RaidSquadUnitsManager;
class SceneCameraWarmupRunner;
class SceneContentReadyGate;
class TowerDefenseEnemyOffScreenIndicatorHandler;
class TowerDefenseRaidChunk;
class TowerDefenseRaidHandler;
class TowerDefenseRaidInfo;
class WaveZonesController;

/// Builds a defense raid while the curtain is down: its ground, and everybody who begins there. A raid whose ground
/// can't be built ends at once.
class TowerDefenseRaidSpawner final : public Component {
public:
    struct Services : Dependencies {
        Ref<RaidSessionController> Session;
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<SceneContentReadyGate> Gate;
        Ref<IAssetProvider> Assets;
        Ref<IRaidEnvironmentApplier> Environment;
        Ref<PlayerCharacterController> Hero;
        Ref<RaidSquadUnitsManager> Squad;
        Ref<CameraSMController> Cameras;
        Ref<EnemySpawnService> Enemies;
        Ref<PathController> Paths;
        Ref<WaveZonesController> Waves;
        Ref<TowerDefenseEnemyOffScreenIndicatorHandler> Indicators;
    };
    void Construct(Container& container, Services services);

    void OnDestroy() override { Finish(); }
    DECLARE_REFLECTION(TowerDefenseRaidSpawner)

private:
    Task<> Build();
    Task<> BuildRaid();
    Task<Ref<TowerDefenseRaidChunk>> BuildGround(std::string key);
    void PlaceCrew(const TowerDefenseRaidChunk& ground);
    Task<> PlaceEnemies(Ref<TowerDefenseRaidChunk> ground, Ptr<TowerDefenseRaidInfo> raid);
    /// The curtain may rise. Only for its own scene: the next one has a build of its own.
    void Finish();

    Ptr<PlayerTransport> _playerTransportPrefab;
    Ref<SceneCameraWarmupRunner> _cameraWarmup;  // looks at everything before she does
    Container* _container = nullptr;
    Services _services;
    bool _isBuilding = false;
};

}  // namespace game
