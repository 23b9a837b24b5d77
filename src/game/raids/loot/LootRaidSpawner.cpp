/*
 * Builds the raid scene in a coroutine while the loading gate waits. OnStart registers with the
 * gate and starts the haul, then Run awaits Build and marks the gate ready. Build loads the chunk
 * config, sets up the ground and what stands on it, then enemies and crew, and hands the targets
 * to the objectives once the things are ready. If it throws a standard exception, the session is
 * called off.
 */
#include "game/raids/loot/LootRaidSpawner.h"

#include "game/core/AIHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/squad/units/SquadUnitsManagers.h"
#include "game/loot/LootableController.h"
#include "game/loot/StashBoxController.h"
#include "game/raids/PlayerTransport.h"
#include "game/raids/RaidEnvironmentApplier.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/loot/LootRaidObjectivesHandler.h"
#include "game/raids/loot/LootRaidProgressHandler.h"
#include "game/raids/loot/LootRaidResourceTracker.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/scenes/SceneCameraWarmup.h"
#include "game/scenes/SceneLoadingGates.h"

namespace game {

DEFINE_REFLECTION(LootRaidSpawner, NoBase, _playerTransportPrefab, _cameraWarmup)
REGISTER_TYPE(LootRaidSpawner);

namespace {

/// The raid's money lies in its box; for who hunts also all that others gather, or the ship would bring more alone.
Ptr<StashBoxConfig> Filled(const Ptr<StashBoxConfig>& box, const LootRaidInfo& raid, LootRaidTaskType task) {
    // No box config stays none, and the raid's money isn't put anywhere else here.
    if (!box) return box;
    // A new config is filled, because the given one belongs to the loaded asset: added to in
    // place, the money would show up for whoever else holds it.
    const auto filled = New<StashBoxConfig>();
    filled->ID = box->ID;
    filled->Drops = raid.Money;
    filled->Drops.insert(filled->Drops.end(), box->Drops.begin(), box->Drops.end());
    if (task != LootRaidTaskType::KillEnemies) return filled;
    for (const ResourceCapacity& goal : raid.TargetResources) {
        const auto part = std::ranges::find(filled->Drops, goal.Data, &ResourceCapacity::Data);
        // Raises a drop to the goal but never lowers it: with a goal of 20, a drop of 5 becomes 20
        // and one of 30 stays 30. Only the first drop of the resource is raised, and a goal that
        // isn't among the drops is skipped.
        if (part != filled->Drops.end()) part->Capacity = std::max(part->Capacity, goal.Capacity);
    }
    return filled;
}

}  // namespace

void LootRaidSpawner::OnStart() {
    // Has to come before Run, which may get as far as MarkReady within this call, for instance
    // when there is no raid and Build throws before its first wait.
    _services->Gate.Register();
    // Started before anything is spawned, so that the first drop is already recorded.
    _services->Progress->Haul().StartTracking();
    Run().Forget();
}

Task<> LootRaidSpawner::Run() {
    try {
        co_await Build();
    } catch (const std::exception& exception) {
        Log::Exception(exception, Ref<Object>(this));
        _services->Session.CallOff();
    }
    // A failed build gets here too, or loading would go on waiting for this gate. What is thrown
    // but isn't a std::exception passes the catch above and skips this line.
    _services->Gate.MarkReady();  // not by a scene that goes: the gate waits for the next one by then
}

Task<> LootRaidSpawner::Build() {
    const Ptr<LootRaidInfo>& raid = _services->Progress->CurrentRaidInfo();
    if (!raid) throw std::runtime_error("A loot raid can't be built before she flies to one");
    const auto load = Assets::LoadAsync<SimpleLootRaidChunkConfig>(raid->RaidChunksDataPath);
    co_await load->End();
    const Ptr<SimpleLootRaidChunkConfig> config = load->Result();
    // The result is taken out before the handle is released; from here on the build works with
    // config alone.
    load->Release();
    // Covers both a load without a result and a config that names no chunk, as neither leaves
    // anything to stand on.
    if (!config || !config->Chunk) {
        throw std::runtime_error("The raid " + raid->RaidId + " has no ground: " + raid->RaidChunksDataPath);
    }

    const int visit = _services->Progress->VisitIndex();
    const Ref<SimpleLootRaidChunk> ground = PlaceGround(*config, visit);
    const auto things = ground->SpawnThings(config->RaidLootableResources);
    if (config->Chest) ground->PlaceChest(*config->Chest);
    const Ref<StashBoxController> box =
        ground->FillStashBox(Filled(config->StashBoxConfig, *raid, _services->Progress->TaskType()));
    co_await NextFrame();

    // Comes when ground, things, chest and box are in place, and before the enemies are spawned
    // there.
    AIHandler::RescanRaidChunks({ground->Area()});
    const auto enemies = ground->SpawnEnemies(*config);
    const Ref<PlayerTransport> ship = PlaceCrew(*ground, visit);
    // Things know their health only after a while. Before that they count as broken.
    co_await Until([things] {
        // A null thing counts as ready, or one that has gone would keep the wait from ever ending.
        // With no things at all the wait is over at once. The lambda holds its own copy of the
        // list for as long as it is asked.
        return std::ranges::all_of(things, [](const auto& thing) { return !thing || thing->Model().IsInited; });
    });
    // The order is that of the fields in LootRaidTargets. Box and ship go into fields of the same
    // type, so the compiler wouldn't notice if they were swapped. The call must come before
    // SceneLoadedMessage is sent, because only from here on does the objectives handler listen for
    // it.
    _services->Objectives->AddTargets({things, enemies, box, ship});
    // Awaited as part of the build, so the gate isn't marked ready until the warmup has ended.
    if (_cameraWarmup) co_await _cameraWarmup->RunAsync(DestroyToken());
}

Ref<SimpleLootRaidChunk> LootRaidSpawner::PlaceGround(const SimpleLootRaidChunkConfig& config, int visit) {
    // Ground and environment chunk share this placement, so that they turn together by the angle
    // for this visit.
    const Placement place{.Parent = Owner(), .Rotation = AngleAxis(config.Rotation(visit), Vector3::Up)};
    const Ref<SimpleLootRaidChunk> ground = _services->Factory.Instantiate(*config.Chunk, place);
    ground->SetRandomEnvironment();
    if (config.EnvironmentChunk) _services->Factory.Instantiate(*config.EnvironmentChunk, place);
    if (config.Environment) _services->Environment->Apply(*config.Environment);
    return ground;
}

Ref<PlayerTransport> LootRaidSpawner::PlaceCrew(const SimpleLootRaidChunk& ground, int visit) {
    const RaidPlayerSpawnPoints points = ground.GetPlayerSpawnPoints(visit);
    const Ref<Transform>& start = points.MainPlayerSpawnPosition;
    _services->Player->SaveRaidPosition(start->Position(), start->Rotation());
    _services->Squad->RestBeforeVisit();
    _services->Squad->Initialize(ground.SquadSpawnPoints());
    // Done after the hero's position has been set, as the camera snaps to where its target is at
    // that moment.
    _services->Cameras->SnapFollowCameraToTarget();
    // The ship is returned so that Build can pass it on as the Ship target of the waypoints.
    return _services->Factory.Instantiate(*_playerTransportPrefab,
                                          {.Parent = points.PlayerTransportSpawnPosition->Owner()});
}

}  // namespace game
