/*
 * Introduces an enemy at its egg, once per save. When the hero enters the trigger, the
 * orchestrator takes control, has the spawner create the enemy unseen and sends the camera there.
 * On arrival the enemy appears with sound, egg effects and a shake, and is then released to fight.
 * Control goes back when the camera has returned, or when the component is destroyed before that.
 */
#include "game/story/cutscenes/EnemyIntroCutscene.h"

#include "game/audio/SoundHandler.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterEvents.h"
#include "game/entities/enemies/EggSpawnerController.h"
#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/enemies/spawning/EnemySpawnService.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/story/cutscenes/CutsceneControl.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(EnemyIntroCutsceneSpawner, NoBase, _enemyData, _spawnPoint, _combatEndPoint)
REGISTER_TYPE(EnemyIntroCutsceneSpawner);
DEFINE_REFLECTION(EnemyIntroCutsceneOrchestrator, NoBase, _trigger, AS(_eggSpawnerController, "Egg"), _spawner,
                  _cameraFocusTarget, _cutsceneId, _introAnimTrigger, _shakeType, _spawnSound, _shakeSound, _shakeDelay,
                  _holdDuration)
REGISTER_TYPE(EnemyIntroCutsceneOrchestrator);

void EnemyIntroCutsceneSpawner::Spawn() {
    _enemy = _enemySpawnService->Send(_enemyData, _spawnPoint->Position(), _spawnPoint->Forward());
    // Scale zero keeps the enemy out of sight while the camera travels; Show sets it back to one.
    // If Send gave no enemy, the later steps skip theirs and the rest of the scene still plays.
    if (_enemy) _enemy->GetTransform()->SetLocalScale(Vector3::Zero);
}

void EnemyIntroCutsceneSpawner::Show(const std::string& animTrigger) {
    if (!_enemy) return;
    _enemy->GetTransform()->SetLocalScale(Vector3::One);
    const Ref<Animator> animator = _enemy->Animator();
    // An empty trigger name means that the enemy just appears, without a movement.
    if (animator && !animTrigger.empty()) animator->SetTrigger(animTrigger);
}

void EnemyIntroCutsceneSpawner::ReleaseToCombat() {
    if (_enemy) _enemy->ZoneIdle(_combatEndPoint);
}

void EnemyIntroCutsceneOrchestrator::Construct(ICutscenesSaveHandler& cutscenesSaveHandler,
                                               Optional<SoundHandler> soundHandler) {
    _cutscenesSaveHandler = cutscenesSaveHandler;
    _soundHandler = soundHandler;
}

void EnemyIntroCutsceneOrchestrator::FillUnset() {
    if (!_trigger) _trigger = Owner().Get<PlayerInteractionTrigger>();
    if (!_spawner) _spawner = Owner().Get<EnemyIntroCutsceneSpawner>();
}

void EnemyIntroCutsceneOrchestrator::OnStart() {
    // Without a subscription Play can't run, so a scene already seen or a dead egg costs only this
    // check.
    if (_cutscenesSaveHandler->Shown(_cutsceneId) || _eggSpawnerController->IsEggDead()) {
        return _trigger->DisableTrigger();
    }
    _subscriptions.Add(_trigger->OnEnter, Bind<&EnemyIntroCutsceneOrchestrator::Play>(this));
}

void EnemyIntroCutsceneOrchestrator::Play() {
    _subscriptions.Clear();
    _trigger->DisableTrigger();
    // Marked at the start and not at the end, so a scene that is broken off doesn't play again.
    _cutscenesSaveHandler->MarkShowed(_cutsceneId);

    _control.Take();
    EventHolder<CharacterEvents::ChangeOverlapPossibility>::CallEvent({false});  // or the fight takes the camera
    EventHolder<UIEvents::OnCutsceneUIActivate>::CallEvent({});
    EventHolder<UIEvents::OnCinematicModeEnter>::CallEvent({});
    _spawner->Spawn();
    // The stay equals the two waits of IntroduceAsync together: with the defaults 2 + 5 = 7
    // seconds. Whoever adds a wait there must add it here too, or the camera's stay no longer
    // covers the whole introduction.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {_cameraFocusTarget},
         .Stay = _shakeDelay + _holdDuration,
         .WhenThere = Bind(this, [this] { IntroduceAsync().Forget(); }),
         .WhenBack = Bind<&EnemyIntroCutsceneOrchestrator::GiveBack>(this)});
}

Task<> EnemyIntroCutsceneOrchestrator::IntroduceAsync() {
    _spawner->Show(_introAnimTrigger);
    PlaySound(_spawnSound);
    _eggSpawnerController->PlaySpawnScaleAnimation();
    _eggSpawnerController->PlaySpawnParticleEffect();
    co_await Seconds(_shakeDelay);
    PlaySound(_shakeSound);
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({_shakeType});
    co_await Seconds(_holdDuration);
    _spawner->ReleaseToCombat();
}

void EnemyIntroCutsceneOrchestrator::GiveBack() {
    // OnDestroy comes here as well, even if Play never ran. Then nothing was taken, and no overlap
    // event may go out.
    if (!_control.IsTaken()) return;
    EventHolder<CharacterEvents::ChangeOverlapPossibility>::CallEvent({true});
    CutsceneControl::GiveInputBackAsync(std::move(_control)).Forget();
}

void EnemyIntroCutsceneOrchestrator::PlaySound(const Ptr<AudioData>& sound) const {
    // Both the handler and the sounds are optional; the scene runs the same without them.
    if (_soundHandler && sound) _soundHandler->PlayGeneral(sound);
}

}  // namespace game
