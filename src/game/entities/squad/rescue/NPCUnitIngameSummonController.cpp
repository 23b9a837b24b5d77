/*
 * Places a unit in the level that the player can free through a dialogue. OnStart spawns it
 * inactive with a button, Press starts the dialogue, and Rescue takes the unit into the crew once
 * that dialogue has been played. If the unit is owned already, or becomes so while it waits, only
 * the dialogue remains to be triggered. Subscriptions are kept in two groups: _waiting holds those
 * from before the press, _dialogue those of the running conversation, and each step clears its
 * group before moving on.
 */
#include "game/entities/squad/rescue/NPCUnitIngameSummonController.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/rescue/NPCUnitRescueCanvasHelper.h"
#include "game/entities/squad/units/ISquadUnitsManager.h"
#include "game/entities/squad/units/SquadUnitCharacterController.h"
#include "game/entities/squad/units/UnitCanvasController.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/story/dialogues/IDialogueService.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

DEFINE_REFLECTION(NPCUnitIngameSummonController, NoBase, _unitData, _resqueDialogueData, _playerTrigger,
                  _writhingShieldPrefab, _placeShield, _openingReplicaId, _openingEffect, _buttonText, _nameBefore,
                  _autoEquipOnRescue)
REGISTER_TYPE(NPCUnitIngameSummonController);

void NPCUnitIngameSummonController::OnStart() {
    if (IsOwned()) return TalkOnly();
    const Ref<Transform> place(Owner().Transform());
    _unit = _services.Units->SpawnNewUnit(*_unitData, -1, place);
    // Nothing is set up without a unit, so Press, which can only come from the canvas below, may
    // rely on having one.
    if (!_unit) return;
    _unit->Owner().Transform().SetPosition(place->Position());
    _unit->Owner().Transform().SetRotation(place->Rotation());
    _unit->SetNpcActivated(false);
    if (_nameBefore) _unit->UnitCanvasController()->SetName(_nameBefore);
    _canvas = New<NPCUnitRescueCanvasHelper>(_playerTrigger, _unit->UnitCanvasController(), _unitData->CardSprite,
                                             _buttonText, Bind<&NPCUnitIngameSummonController::Press>(this));
    _canvas->Enable();
    // The event is raised for any unit's card, so its id is ignored and ownership is asked afresh.
    // Press drops this subscription, because Rescue adds a card itself and would otherwise pass
    // for an unlock from elsewhere, which destroys the unit.
    _waiting.Add(_services.Squad->OnUnitCardDataChanged, Bind(this, [this] {
                     if (IsOwned()) LeaveUnfreed();
                 }));
    TakeCover().Forget();
}

// Either sign is enough: freed here before, or unlocked by cards. A card that is known but still
// locked doesn't count.
bool NPCUnitIngameSummonController::IsOwned() const {
    const UnitCardData* card = _services.Squad->TryGetCardDataById(_unitData->Id);
    return _services.Squad->IsUnitActivatedManually(_unitData->Id) || (card && card->IsUnlocked);
}

/// A card of the unit came from elsewhere: it is one of the crew like any other, and comes along from where they are.
void NPCUnitIngameSummonController::LeaveUnfreed() {
    // Has to come before TalkOnly, which puts its own subscription into the same group.
    _waiting.Clear();
    // The canvas works on the unit's own canvas controller, so it is switched off while the unit
    // still exists.
    _canvas->Disable();
    DestroyNow(_unit->Owner());  // it may be taken along in this very frame
    TalkOnly();
}

/// Quests wait for these words, so they are to be heard here all the same.
void NPCUnitIngameSummonController::TalkOnly() {
    if (_placeShield) _placeShield->SetActive(false);
    if (_services.Dialogues->IsDialoguePlayed(_resqueDialogueData->Id())) return;
    _playerTrigger->Owner().SetActive(true);
    _waiting.Add(_playerTrigger->OnEnter,
                 Bind(this, [this] { _services.Dialogues->StartDialogue(_resqueDialogueData); }));
}

void NPCUnitIngameSummonController::OnDestroy() { _canvas = {}; }

/// Once the unit has found into its first pose.
Task<> NPCUnitIngameSummonController::TakeCover() {
    for (int frame = 0; frame < 5; ++frame) co_await NextFrame();
    // Five frames have passed, so the unit may be gone or already freed; a freed one must not go
    // back into cover.
    if (_unit && !_unit->IsNpcActivated()) _unit->PlayDefence(_writhingShieldPrefab);
}

void NPCUnitIngameSummonController::Press() {
    _waiting.Clear();
    _canvas->Disable();
    FaceEachOther();
    // With no opening line to wait for, or no service to report its end, the shield opens right
    // away.
    if (_openingReplicaId.empty() || !_services.Lines) OpenShield();
    // It was heard out before, but the game was left in the same moment.
    if (_services.Dialogues->IsDialoguePlayed(_resqueDialogueData->Id())) return Rescue();
    // The event tells of every dialogue played, hence the comparison of ids.
    _dialogue.Add(_services.Dialogues->OnDialoguePlayed, Bind(this, [this](const std::string& dialogueId) {
                      if (dialogueId == _resqueDialogueData->Id()) Rescue();
                  }));
    if (_services.Lines) {
        _dialogue.Add(_services.Lines->OnReplicaFinishedPlaying,
                      Bind(this, [this](const std::string&, const std::string& replicaId, ReplicaPlayerType) {
                          if (replicaId == _openingReplicaId) OpenShield();
                      }));
    }
    // Comes last, so that both handlers are in place before the dialogue can report anything.
    _services.Dialogues->StartDialogue(_resqueDialogueData);
}

void NPCUnitIngameSummonController::FaceEachOther() {
    if (!_services.Hero) return;
    _services.Hero->Model().CallDialogueRotationEvent(_unit->GetPosition());
    _unit->Model().CallDialogueRotationEvent(_services.Hero->GetPosition());
}

// Reached from Press, from the end of the opening line and from Rescue; the flag lets only the
// first call through, so the effect starts once.
void NPCUnitIngameSummonController::OpenShield() {
    if (std::exchange(_isShieldOpen, true)) return;
    _unit->StopDefence();
    if (_placeShield) _placeShield->SetActive(false);
    if (_openingEffect) _openingEffect->SetActive(true);
}

void NPCUnitIngameSummonController::Rescue() {
    // Ends both dialogue handlers, so a later replay of the same dialogue can't rescue the unit
    // again.
    _dialogue.Clear();
    // Covers the case that the opening line never reported its end, for otherwise the freed unit
    // would stay behind its shield.
    OpenShield();
    SquadService& squad = *_services.Squad;
    squad.SetUnitActivatedManually(_unitData->Id);
    _unit->SetNpcActivated(true);
    // The card comes before equipping, since places take only unlocked units and the first card is
    // what unlocks this one.
    squad.AddCardToUnit(_unitData->Id, 1);
    if (_autoEquipOnRescue) squad.EquipUnit(_unitData->Id);
    // Until the feature is unlocked the unit still joins, but no card is shown flying.
    if (!squad.IsFeatureUnlocked()) return;
    const Ptr<Sprite> card = squad.VisualizeCardDrop(_unitData->Id, Ref<SceneObject>(_unit->Owner()), 1);
    if (card) _services.Flights->Play(card, ResourceCounterType::SquadCard, _unit->Owner().Transform().Position(), 1);
}

}  // namespace game
