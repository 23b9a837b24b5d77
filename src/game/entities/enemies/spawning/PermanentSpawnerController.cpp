/*
 * Runs an endless loop of enemy bundles while the player is inside a trigger. The component wires
 * things up in OnStart: the bundle spawner reports each enemy back to it for the particles and its
 * own event, and the trigger switches a flag in the flow. The flow's coroutine reads that flag
 * only between cycles.
 */
#include "game/entities/enemies/spawning/PermanentSpawnerController.h"

#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(PermanentSpawnerController, NoBase, _innerSpawnPoint, _endPoints, _waveSettings, _appearType,
                  _trigger, _spawnParticlePrefab, _spawnParticlePoint)
REGISTER_TYPE(PermanentSpawnerController);

// One bundle with data is enough. With none at all, Start doesn't begin a loop that could never
// send anybody.
bool PermanentSpawnWaveSettings::HasAnyConfiguredBundle() const {
    return std::ranges::any_of(LoopBundles, [](const EnemyBundle& bundle) { return bundle.Data != nullptr; });
}

PermanentSpawnFlowService::PermanentSpawnFlowService(Ptr<BundleSpawner> spawner, PermanentSpawnWaveSettings settings)
    : _spawner(std::move(spawner)), _settings(std::move(settings)) {}

void PermanentSpawnFlowService::Start() {
    if (_spawner->HasEndPoints() && _settings.HasAnyConfiguredBundle()) Run().Forget();
}

Task<> PermanentSpawnFlowService::Run() {
    if (_settings.LoopStartDelay > 0) co_await Seconds(_settings.LoopStartDelay);
    while (true) {
        // Skips the wait if the player is already there. Leaving during the bundles or the delay
        // has its effect here, before the next cycle, and coming back before then goes unnoticed.
        if (!_isPlayerInside) co_await Until([this] { return _isPlayerInside; });
        // Bundles go strictly one after the other, because each is awaited before the next begins.
        for (const EnemyBundle& bundle : _settings.LoopBundles) co_await _spawner->SpawnAsync(bundle);
        // Even without a delay: a cycle in which nobody came out would be repeated for ever within this frame.
        co_await Seconds(std::max(_settings.LoopCycleDelay, 0.f));
    }
}

void PermanentSpawnerController::Construct(EnemySpawnService& enemySpawnService) {
    _enemySpawnService = Ref<EnemySpawnService>(&enemySpawnService);
}

void PermanentSpawnerController::OnStart() {
    const auto spawner = New<BundleSpawner>(_enemySpawnService, _innerSpawnPoint, _endPoints, _appearType);
    // Subscribed before the flow starts, so that even an enemy sent without any delay is reported.
    spawner->OnSpawned.Add(Bind<&PermanentSpawnerController::HandleSpawned>(this));
    _spawnFlowService = New<PermanentSpawnFlowService>(spawner, _waveSettings);
    if (_trigger) {
        PermanentSpawnFlowService* flow = _spawnFlowService.Get();
        _trigger->OnEnter.Add(Bind(flow, [flow] { flow->SetPlayerInside(true); }));
        _trigger->OnExit.Add(Bind(flow, [flow] { flow->SetPlayerInside(false); }));
        // The player may already stand in the trigger when this starts, and then no enter event
        // would tell of it. The flag is therefore read once, after subscribing and before Start.
        flow->SetPlayerInside(_trigger->IsInside());
    }
    _spawnFlowService->Start();
}

void PermanentSpawnerController::HandleSpawned(const Ref<IEnemyDamageable>& enemy) {
    // The particles play where the enemy comes out, and then the enemy is passed on to whoever
    // listens to this component.
    const Ref<Transform> place = _spawnParticlePoint.Or(_innerSpawnPoint);
    PooledVfxSpawner::Play(_spawnParticlePrefab, place->Position(), {});
    OnEnemySpawned(enemy);
}

}  // namespace game
