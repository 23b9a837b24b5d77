/*
 * Builds a defense raid's scene over several frames while a loading gate waits for it. Construct
 * registers with the gate and starts the build, which loads the ground, places the transport, has
 * the AI rescan, sets the crew, spawns the first enemies and hands the ground's places to the
 * handler, paths, indicators and waves. An exception on the way calls the raid off. The gate is
 * marked ready after the build, whether it worked or not, or when the component is destroyed
 * before that.
 */
#include "game/raids/towerdefense/TowerDefenseRaidSpawner.h"

#include "game/assets/IAssetProvider.h"
#include "game/core/AIHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/entities/enemies/spawning/PathController.h"
#include "game/entities/squad/units/SquadUnitsManagers.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidEnvironmentApplier.h"
#include "game/raids/RaidEnvironmentConfig.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseEnemyOffScreenIndicatorHandler.h"
#include "game/raids/towerdefense/TowerDefensePrewarmResolver.h"
#include "game/raids/towerdefense/TowerDefenseRaidChunk.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/raids/towerdefense/WaveZone.h"
#include "game/raids/towerdefense/WaveZonesController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/SceneCameraWarmup.h"
#include "game/scenes/SceneLoadingGates.h"

namespace game {

DEFINE_REFLECTION(TowerDefenseRaidSpawner, NoBase, _playerTransportPrefab, _cameraWarmup)
REGISTER_TYPE(TowerDefenseRaidSpawner);

void TowerDefenseRaidSpawner::Construct(Container& container, Services services) {
    _container = &container;
    _services = std::move(services);
    // Set before the build starts, since Finish marks the gate ready only while this is true.
    _isBuilding = true;
    _services.Gate->Register();
    Build().Forget();
}

void TowerDefenseRaidSpawner::Finish() {
    // Lets only the first call through: when the build has ended, a later OnDestroy doesn't mark
    // the gate again. A component that was never constructed doesn't touch it.
    if (std::exchange(_isBuilding, false)) _services.Gate->MarkReady();
}

Task<> TowerDefenseRaidSpawner::Build() {
    co_await NextFrame();  // the scene's machines begin first
    // An exception that got past this method would skip Finish and leave the gate waiting until
    // the component is destroyed.
    try {
        co_await BuildRaid();
    } catch (const std::exception& exception) {
        Log::Exception(exception, Ref<Object>(this));
        _services.Raid->CallOff();
    }
    Finish();
}

Task<> TowerDefenseRaidSpawner::BuildRaid() {
    const Ptr<RaidMainInfo> raid = _services.Session->CurrentRaidInfo();
    if (!raid) throw std::runtime_error("[TowerDefenseRaidSpawner] The scene was opened without a raid.");
    const Ref<TowerDefenseRaidChunk> ground = co_await BuildGround(raid->RaidChunksDataPath);
    if (ground->Environment) _services.Environment->Apply(*ground->Environment);
    const Ref<Transform>& landing = ground->PlayerSpawnPoints.PlayerTransportSpawnPosition;
    // The ship is placed at the landing point, under the object that owns it, and the handler
    // knows it before crew and enemies are set.
    _services.Raid->RegisterTransport(
        _container->Instantiate(*_playerTransportPrefab, {.Parent = Ref<SceneObject>(landing->Owner()),
                                                          .Position = landing->Position(),
                                                          .Rotation = landing->Rotation()}));
    // Awaited before the crew and enemies are placed, so that they begin on ground the AI has
    // already scanned.
    if (ground->Collider) co_await AIHandler::RescanRaidChunksAsync({ground->Collider->WorldBounds()});
    PlaceCrew(*ground);
    // A raid of another type gets ground, ship and crew, but no first enemies, paths or waves from
    // here.
    if (const auto defense = Cast<TowerDefenseRaidInfo>(raid)) co_await PlaceEnemies(ground, defense);
    // Runs last, when everything it should look at has been placed.
    if (_cameraWarmup) co_await _cameraWarmup->RunAsync(DestroyToken());
}

Task<Ref<TowerDefenseRaidChunk>> TowerDefenseRaidSpawner::BuildGround(std::string key) {
    const auto load = _services.Assets->LoadAsync<TowerDefenseRaidChunk>(key);
    const Ptr<TowerDefenseRaidChunk> ground = co_await load->Task();
    if (!ground) throw std::runtime_error("[TowerDefenseRaidSpawner] There is no ground '" + key + "'.");
    const Ref<TowerDefenseRaidChunk> copy = _container->Instantiate(*ground, {.Parent = Ref<SceneObject>(Owner())});
    // The loaded asset is let go only after the copy has been made from it. From here on the raid
    // uses the copy.
    _services.Assets->Release(*load);
    co_return copy;
}

void TowerDefenseRaidSpawner::PlaceCrew(const TowerDefenseRaidChunk& ground) {
    const Transform& start = *ground.PlayerSpawnPoints.MainPlayerSpawnPosition;
    _services.Hero->SaveRaidPosition(start.Position(), start.Rotation());
    _services.Squad->Initialize(ground.SquadSpawnPoints());
    // The camera snaps after the hero has been given her starting place.
    _services.Cameras->SnapFollowCameraToTarget();
}

Task<> TowerDefenseRaidSpawner::PlaceEnemies(Ref<TowerDefenseRaidChunk> ground, Ptr<TowerDefenseRaidInfo> raid) {
    constexpr int EnemiesPerFrame = 2;
    // Awaited before the first spawn, so that the enemies are prepared by the time they are
    // needed.
    co_await _services.Enemies->PrewarmAsync(TowerDefensePrewarmResolver::Resolve(*raid), EnemiesPerFrame);
    TowerDefenseRaidHandler& handler = *_services.Raid;
    const std::vector<Ref<Transform>>& points = ground->FirstEnemySpawnPoints;
    if (raid->FirstSpawnEnemyData.size() > points.size()) {
        Log::Warning("[TowerDefenseRaidSpawner] The ground has too few places for all first enemies of " +
                     raid->RaidId);
    }
    // Enemies and places are paired by index, and the shorter list sets the end: 5 enemies on 3
    // places put down the first 3, after the warning above. Places left over stay empty.
    for (size_t i = 0; i < std::min(points.size(), raid->FirstSpawnEnemyData.size()); ++i) {
        const int index = static_cast<int>(i);
        // Kills are remembered by this index, so a change in the order of the enemies would make a
        // visit that is under way skip the wrong ones.
        if (handler.IsFirstSpawnEnemyKilled(index)) continue;
        const auto enemy =
            _services.Enemies->SpawnGuard(raid->FirstSpawnEnemyData[i], points[i], points[i]->Forward(), points[i]);
        if (enemy) handler.RegisterFirstSpawnEnemy(enemy, index);
    }
    // Called once after the loop, even if nobody was spawned, so the handler learns that no more
    // first enemies will be registered.
    handler.CloseFirstSpawn();
    _services.Paths->Initialize(ground->MainPath, ground->AlternativePaths,
                                ground->PlayerSpawnPoints.PlayerTransportSpawnPosition);
    if (ground->Outpost) handler.RegisterFinalEnemyBase(ground->Outpost);
    std::vector<Ref<Transform>> sights = ground->CutsceneFocusPoints;
    // Ground without focus points of its own shows where the enemies of each zone appear, in the
    // order of the zones.
    if (sights.empty()) {
        for (const Ref<WaveZone>& zone : ground->WaveZones) sights.push_back(zone->EnemySpawnPoint());
    }
    handler.RegisterCutsceneFocusPoints(std::move(sights));
    // Needs the first enemies registered above, so it can't move before the loop. The waves start
    // last, when paths, outpost and indicators have been set.
    _services.Indicators->Initialize(ground->WaveZones, handler.GetActiveFirstSpawnEnemies());
    _services.Waves->Initialize(ground->WaveZones);
}

}  // namespace game
