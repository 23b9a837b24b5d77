/*
 * Plays a short scene, once, in which the hero turns to the camera and shows her gun. The trigger
 * keeps _isThere up to date, OnUpdate waits until the conditions have held long enough, and
 * RunEventAsync then goes through the steps. _isPlaying is shared between that task and OnDisable:
 * whichever clears it first gives back control and leaves cinematic mode, and the other does
 * nothing more.
 */
#include "game/entities/weapons/WeaponPickedUpAction.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/weapons/RangeWeapon.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(WeaponPickedUpAction, NoBase, _eventStartDelay, _eventRemoveWeaponDelay, _eventCompleteDelay,
                  _eventOnEnd, _playerTrigger)
REGISTER_TYPE(WeaponPickedUpAction);

namespace {

template <class T>
void Raise(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}

// The cutscene events travel in a callback with the fade event, so they go out only when its
// handler calls them.
void EnterCinematicMode() {
    Raise<UIEvents::OnFadeDisappear>({Bind([] {
        Raise<UIEvents::OnCutsceneUIActivate>();
        Raise<UIEvents::OnCinematicModeEnter>();
    })});
}

void LeaveCinematicMode() {
    Raise<UIEvents::OnCinematicModeExit>({Bind([] {
        Raise<UIEvents::OnCutsceneUIDeactivate>();
        Raise<UIEvents::OnFadeRestore>();
        Raise<RangeWeapon::PickUpRangeWeapon>();
    })});
}

}  // namespace

void WeaponPickedUpAction::Construct(ICutscenesSaveHandler& cutscenesSaveHandler,
                                     Ref<PlayerCharacterController> character) {
    _cutscenesSaveHandler = &cutscenesSaveHandler;
    _character = std::move(character);
}

void WeaponPickedUpAction::FillUnset() {
    if (!_playerTrigger) _playerTrigger = Owner().GetBelow<PlayerInteractionTrigger>();
}

void WeaponPickedUpAction::OnWake() {
    _playerTrigger->OnEnter.Add(Bind(this, [this] { _isThere = true; }));
    _playerTrigger->OnExit.Add(Bind(this, [this] { _isThere = false; }));
}
void WeaponPickedUpAction::OnEnable() { _playerTrigger->TryEnter(); }

void WeaponPickedUpAction::OnDisable() {
    // Nothing to undo unless the scene is running. Clearing the flag also stops the task at its
    // next check.
    if (!std::exchange(_isPlaying, false)) return;
    if (_character) _character->WeaponEventOver();
    _control.Release();
    LeaveCinematicMode();
}

bool WeaponPickedUpAction::CanShowIt() const {
    return _isThere && !_isPlaying && HeroControl::IsFree() && !_character->Model().IsMotion &&
           !_character->Model().IsHunted() && _character->IsRangeWeaponAvailable() &&
           !_cutscenesSaveHandler->Shown(CutsceneId);
}

void WeaponPickedUpAction::OnUpdate() {
    if (!CanShowIt()) {
        // Any failed condition restarts the wait. With a delay of 0.5, a hero who is ready at 10.0
        // but moves until 10.3 sees the scene at about 10.8, not at 10.5.
        _standsSince = Clock::Time();
        return;
    }
    if (Clock::Time() - _standsSince < _eventStartDelay) return;
    // Set before the task starts, so that CanShowIt refuses a second run.
    _isPlaying = true;
    RunEventAsync().Forget();
}

Task<> WeaponPickedUpAction::RunEventAsync() {
    _playerTrigger->DisableTrigger();
    // Marked before the first wait, so a scene that OnDisable cuts short does not come again.
    _cutscenesSaveHandler->MarkShowed(CutsceneId);
    _control.Take();
    if (const Ref<Camera> camera = Camera::Main()) {
        _character->PickUpWeaponRotation(camera->Owner().Transform().Position());
    }
    EnterCinematicMode();
    _character->WeaponEventStart();
    co_await Seconds(_eventRemoveWeaponDelay);
    // OnDisable may have cleaned up during the wait.
    if (!_isPlaying) co_return;
    _character->WeaponEventOver();
    co_await Seconds(_eventCompleteDelay);
    // Clears the flag too, so that a later OnDisable does not leave cinematic mode twice.
    // _eventOnEnd is invoked only after a full run.
    if (!std::exchange(_isPlaying, false)) co_return;
    _control.Release();
    LeaveCinematicMode();
    Invoke(_eventOnEnd);
}

}  // namespace game
