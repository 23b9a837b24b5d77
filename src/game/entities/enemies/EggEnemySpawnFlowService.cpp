/*
 * Sends out the initial bundles in order, then repeats the loop bundle while the player is inside.
 */
#include "game/entities/enemies/EggEnemySpawnFlowService.h"

namespace game {

EggEnemySpawnFlowService::EggEnemySpawnFlowService(Ptr<BundleSpawner> spawner, EggSpawnWaveSettings settings)
    : _spawner(std::move(spawner)), _settings(std::move(settings)) {
    // _origin is read at each spawn, so enemies count as Initial until Run switches it.
    _spawner->OnSpawned.Add(Bind(this, [this](const Ref<IEnemyDamageable>& enemy) { OnSpawned(enemy, _origin); }));
}

Task<> EggEnemySpawnFlowService::Run() {
    // With nowhere to send enemies the first phase is still reported, or the egg would wait for it
    // and stay invulnerable.
    if (!_spawner->HasEndPoints()) {
        OnInitialPhaseCompleted();
        co_return;
    }
    for (const EnemyBundle& bundle : _settings.InitialBundles) co_await _spawner->SpawnAsync(bundle);
    OnInitialPhaseCompleted();
    if (!_settings.LoopBundle.Data) co_return;
    _origin = EggSpawnOrigin::Loop;
    if (_settings.LoopStartDelay > 0) co_await Seconds(_settings.LoopStartDelay);
    while (true) {
        if (!_isPlayerInside) co_await Until([this] { return _isPlayerInside; });
        co_await _spawner->SpawnAsync(_settings.LoopBundle);
        // Even without a delay: one that nobody comes out of would be repeated for ever within this frame.
        co_await Seconds(std::max(_settings.LoopCycleDelay, 0.f));
    }
}

}  // namespace game
