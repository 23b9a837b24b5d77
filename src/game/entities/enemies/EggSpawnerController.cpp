/*
 * Runs an egg from its sleep in the ground to its death. The player's first entry into the trigger
 * raises the egg and starts a spawn flow, whose events come back here: each spawn plays its
 * effects, and the first enemies are counted while damage to the egg is blocked. The block is
 * lifted when the flow has reported the end of its first phase and the count is zero, or by a
 * timeout. Death is saved, announced and followed by withering. _isOutpostDead is what the delayed
 * steps check after waiting, since the egg can die meanwhile.
 */
#include "game/entities/enemies/EggSpawnerController.h"

#include "engine/navigation/Navigation.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/enemies/EggContaminationClearHandler.h"
#include "game/entities/enemies/EggOutpostKillSaveHandler.h"
#include "game/entities/enemies/EggSpawnerEvents.h"
#include "game/entities/enemies/EggStaticEnemy.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(EggDeathHandler, NoBase, BurstPrefab, BurstPoint)
DEFINE_REFLECTION(EggSpawnerController, NoBase, _id, _eggStaticEnemy, _trigger, _innerSpawnPoint, _endPoints,
                  _waveSettings, _outpostSpawnDuration, _riseHeight, _spawnScaleAnimation, _spawnParticlePrefab,
                  _spawnParticlePoint, _clearHandler, _deathEffectsHandler)
REGISTER_TYPE(EggSpawnerController);

void EggSpawnerController::Construct(Services services) {
    _enemySpawnService = services.SpawnService;
    _killSaveHandler = services.KillSave;
    _messagingService = &services.Messages;
    _soundHandler = services.Sounds;
}

bool EggSpawnerController::IsEggDead() const { return _isOutpostDead || _killSaveHandler->IsEggKilled(Id()); }

// Asleep

void EggSpawnerController::OnWake() {
    // The size is taken before a pulse can change it, and pulses are later measured from it. The
    // egg then sinks by _riseHeight, the distance WakeUpAsync adds again: from Y 0 with a height
    // of 2 it lies at -2 and rises back to 0.
    const Ref<Transform> egg = _eggStaticEnemy->GetTransform();
    _eggInitialScale = egg->LocalScale();
    egg->SetLocalPosition(egg->LocalPosition() - Vector3::Up * _riseHeight);
}

void EggSpawnerController::OnStart() {
    // A dead egg leaves before anything is attached to it, so the trigger can't wake it.
    if (IsEggDead()) {
        _isOutpostDead = true;
        return Leave();
    }
    _eggStaticEnemy->OnDead.Add(Bind<&EggSpawnerController::HandleEggDead>(this));
    _trigger->OnEnter.Add(Bind<&EggSpawnerController::HandlePlayerEntered>(this));
    _trigger->OnExit.Add(Bind<&EggSpawnerController::HandlePlayerLeft>(this));
    // She may already stand inside when the handlers are attached, so that entry is handled here.
    if (_trigger->IsInside()) HandlePlayerEntered();
}

void EggSpawnerController::OnDestroy() {
    _spawnScaleTween.Kill();
    _spawnFlowService = nullptr;
}

void EggSpawnerController::HandlePlayerEntered() {
    if (_isOutpostDead) return;
    if (_spawnFlowService) _spawnFlowService->SetPlayerInside(true);
    // The exchange lets the egg wake once; later entries only resume the loop. While it still
    // rises there is no flow to tell, which is why StartFlow asks the trigger itself.
    if (!std::exchange(_isSpawnSequenceStarted, true)) WakeUpAsync().Forget();
}

void EggSpawnerController::HandlePlayerLeft() {
    if (_spawnFlowService) _spawnFlowService->SetPlayerInside(false);
}

// Hatching

Task<> EggSpawnerController::WakeUpAsync() {
    const Ref<Transform> egg = _eggStaticEnemy->GetTransform();
    Tween::LocalMoveY(egg, egg->LocalPosition().Y + _riseHeight, _outpostSpawnDuration).SetEase(Ease::OutBack);
    if (_outpostSpawnDuration > 0) co_await Seconds(_outpostSpawnDuration);
    if (_isOutpostDead) co_return;
    _eggStaticEnemy->Activate();
    // Blocked before the flow starts, because a flow without end points reports its first phase
    // with no spawn, and TryUnlock must have the last word.
    _eggStaticEnemy->SetDamageBlocked(true);
    StartFlow();
}

void EggSpawnerController::StartFlow() {
    const auto spawner = New<BundleSpawner>(_enemySpawnService, _innerSpawnPoint, _endPoints, EnemyAppearType::Wall);
    _spawnFlowService = New<EggEnemySpawnFlowService>(spawner, _waveSettings);
    // Attached before Start, or the first events could be missed.
    _spawnFlowService->OnSpawned.Add(Bind<&EggSpawnerController::HandleSpawned>(this));
    _spawnFlowService->OnInitialPhaseCompleted.Add(Bind<&EggSpawnerController::HandleInitialPhaseCompleted>(this));
    _spawnFlowService->SetPlayerInside(_trigger->IsInside());
    _spawnFlowService->Start();
}

void EggSpawnerController::HandleSpawned(const Ref<IEnemyDamageable>& enemy, EggSpawnOrigin origin) {
    if (_soundHandler) _soundHandler->PlayEggSpawn(_eggStaticEnemy->GetPosition());
    PlaySpawnParticleEffect();
    PlaySpawnScaleAnimation();
    if (origin == EggSpawnOrigin::Initial) {
        ++_aliveInitialEnemyCount;
        enemy->OnEnemyKilled.Add(Bind<&EggSpawnerController::HandleInitialKilled>(this));
        _eggStaticEnemy->SetDamageBlocked(true);
    }
    OnEnemySpawned(enemy);
}

void EggSpawnerController::HandleInitialKilled() {
    // After the timeout has set the count to zero, a straggler may still die; without the floor it
    // would go to -1.
    _aliveInitialEnemyCount = std::max(_aliveInitialEnemyCount - 1, 0);
    TryUnlock();
}

void EggSpawnerController::HandleInitialPhaseCompleted() {
    _isInitialPhaseCompleted = true;
    TryUnlock();
    WatchTimeoutAsync().Forget();
}

void EggSpawnerController::TryUnlock() {
    // The count alone isn't enough: the first bundle can be beaten before the second is out, which
    // gives zero too early.
    if (_isInitialPhaseCompleted && _aliveInitialEnemyCount < 1 && !_isOutpostDead) {
        _eggStaticEnemy->SetDamageBlocked(false);
    }
}

Task<> EggSpawnerController::WatchTimeoutAsync() {
    constexpr double Patience = 30;  // seconds
    co_await Seconds(Patience);
    if (_isOutpostDead || _aliveInitialEnemyCount == 0) co_return;
    Log::Warning("[EggSpawner] " + Owner().Name() + ": " + std::to_string(_aliveInitialEnemyCount) +
                 " initial enemies stuck alive after timeout — force-unblocking egg damage.");
    _aliveInitialEnemyCount = 0;
    _eggStaticEnemy->SetDamageBlocked(false);
}

void EggSpawnerController::PlaySpawnParticleEffect() {
    const Vector3 place = _spawnParticlePoint ? _spawnParticlePoint->Position() : _eggStaticEnemy->GetPosition();
    PooledVfxSpawner::Play(_spawnParticlePrefab, place, {});
}

void EggSpawnerController::PlaySpawnScaleAnimation() {
    constexpr float Least = 0.01f;
    const EggSpawnScaleAnimationSet& animation = _spawnScaleAnimation;
    if (animation.ToScaleDuration <= 0 && animation.FromScaleDuration <= 0) return;
    const Ref<Transform> egg = _eggStaticEnemy->GetTransform();
    // Spawns can follow faster than a pulse lasts. The old one is stopped and the new one starts
    // from the egg's own size, so they don't add up: with a scale of 2 and the default factors it
    // goes 2, 2.16, 2.
    _spawnScaleTween.Kill();
    egg->SetLocalScale(_eggInitialScale * std::max(animation.FromToScale.X, Least));
    _spawnScaleTween =
        NewSequence()
            .Append(Tween::Scale(egg, _eggInitialScale * std::max(animation.FromToScale.Y, Least),
                                 animation.ToScaleDuration)
                        .SetEase(animation.ForwardEase))
            .Append(Tween::Scale(egg, _eggInitialScale, animation.FromScaleDuration).SetEase(animation.BackwardEase));
}

// Death

void EggDeathHandler::HandleDeath(IMessagingService& messages, const std::string& eggId, Vector3 position) const {
    PooledVfxSpawner::Play(BurstPrefab, BurstPoint ? BurstPoint->Position() : position, {});
    messages.Publish(EggSpawnerEvents::OnEggKilled{eggId, position});
}

void EggSpawnerController::HandleEggDead() {
    // A second death notice ends here, so the save, the message and the withering happen once.
    if (std::exchange(_isOutpostDead, true)) return;
    _killSaveHandler->MarkEggKilled(Id());
    _spawnFlowService = nullptr;
    _deathEffectsHandler.HandleDeath(*_messagingService, _eggStaticEnemy->Owner().Name(),
                                     _eggStaticEnemy->GetPosition());
    _trigger->DisableTrigger();
    OnEggDead();
    WitherAsync().Forget();
}

Task<> EggSpawnerController::WitherAsync() {
    constexpr float SinkDistance = 1;
    constexpr float SinkScaleY = 0.1f;
    constexpr float SinkDuration = 0.6f;
    if (_clearHandler) co_await _clearHandler->ClearAreaAsync();
    const Ref<Transform> self(Owner().Transform());
    const Vector3 scale = self->LocalScale();
    co_await NewSequence()
        .Append(Tween::Move(self, self->Position() - Vector3::Up * SinkDistance, SinkDuration))
        .Join(Tween::Scale(self, {scale.X, SinkScaleY, scale.Z}, SinkDuration));
    Leave();
}

void EggSpawnerController::Leave() {
    constexpr float GroundSize = 7;
    const Vector3 place = Owner().Transform().Position();
    // Switched off before the navigation update, so that the area is worked out without the egg in
    // it.
    Owner().SetActive(false);
    if (Navigation* navigation = Navigation::Current()) {
        navigation->UpdateArea(Bounds(place, Vector3::One * GroundSize));
    }
}

}  // namespace game
