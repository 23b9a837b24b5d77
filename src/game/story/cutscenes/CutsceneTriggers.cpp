/*
 * Starts a cutscene when the hero enters or leaves a trigger, provided its data lets it repeat or
 * the saves don't know it yet. The base class takes control once the manager has begun one, and
 * hands it back when the manager reports the end. The derived class listens to the trigger and
 * drops out as soon as nothing more can play.
 */
#include "game/story/cutscenes/CutsceneTriggers.h"

#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/story/cutscenes/CutsceneControl.h"
#include "game/story/cutscenes/CutsceneData.h"
#include "game/story/cutscenes/CutsceneManager.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"

namespace game {

DEFINE_REFLECTION(CutsceneBaseTrigger, NoBase, _cutsceneData)
DEFINE_REFLECTION(CutsceneOnTrigger, CutsceneBaseTrigger, _interactionTrigger, _spawnCutsceneOnThisTransform, _isOnExit)
REGISTER_TYPE(CutsceneOnTrigger);

void CutsceneBaseTrigger::Construct(CutsceneManager& cutsceneManager, ICutscenesSaveHandler& cutscenesSaveHandler) {
    _cutsceneManager = cutsceneManager;
    _cutscenesSaveHandler = cutscenesSaveHandler;
}

bool CutsceneBaseTrigger::IsCutsceneAvailable() const {
    return _cutsceneData && (_cutsceneData->CanRepeat || !_cutscenesSaveHandler->Shown(_cutsceneData->SaveId()));
}

bool CutsceneBaseTrigger::StartCutscene(const Ref<SceneObject>& parent) {
    // Nothing is taken until a cutscene has really begun, so a refusal leaves the player's control
    // alone.
    if (!_cutsceneManager->Start(_cutsceneData, Bind<&CutsceneBaseTrigger::HandleEnd>(this), parent)) return false;
    _control.Take();
    if (!_cutsceneData->HasTalk) _talk.Take();
    CutsceneControl::Take(*_cutsceneData);
    return true;
}

void CutsceneBaseTrigger::HandleEnd(bool isFinished) {
    _talk.Release();
    // Marked before OnCutsceneCompleted, because StopWhenOver asks the saves there whether the
    // trigger is still needed.
    if (isFinished) _cutscenesSaveHandler->MarkShowed(_cutsceneData->SaveId());
    // Not awaited, so OnCutsceneCompleted may run before control is back.
    CutsceneControl::GiveBackAsync(_cutsceneData, std::move(_control)).Forget();
    if (isFinished) OnCutsceneCompleted();
}

void CutsceneOnTrigger::FillUnset() {
    if (!_interactionTrigger) _interactionTrigger = Owner().Get<PlayerInteractionTrigger>();
}

void CutsceneOnTrigger::OnStart() {
    _subscriptions.Add(_isOnExit ? _interactionTrigger->OnExit : _interactionTrigger->OnEnter,
                       Bind<&CutsceneOnTrigger::HandleInteraction>(this));
    // Comes after subscribing, so that a cutscene seen in an earlier session loses its listener at
    // once.
    StopWhenOver();
}

void CutsceneOnTrigger::HandleInteraction() {
    if (!IsCutsceneAvailable()) return;
    StartCutscene(_spawnCutsceneOnThisTransform ? Ref<SceneObject>(&Owner()) : Ref<SceneObject>());
}

void CutsceneOnTrigger::OnCutsceneCompleted() {
    StopWhenOver();
    OnCutsceneComplete.RaiseGuarded();
}

void CutsceneOnTrigger::StopWhenOver() {
    if (IsCutsceneAvailable()) return;
    _subscriptions.Clear();
    _interactionTrigger->DisableTrigger();
}

}  // namespace game
