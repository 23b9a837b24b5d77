/*
 * Leads a visit to a place from Enter to Exit: the panel is told what to show and where, then that
 * it is over. The trigger's exit, Complete and OnDisable all come to Exit, where _isInTrigger lets
 * only the first through. The object from Data goes along with the events and tells this place
 * from others.
 */
#include "game/interaction/inform/InformTriggerObjectController.h"

#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

DEFINE_REFLECTION(InformTriggerObjectController, NoBase, _playerTrigger, AS(_uiAnchor, "UIAnchor"), _informTriggerData)
REGISTER_TYPE(InformTriggerObjectController);

void InformTriggerObjectController::FillUnset() {
    if (!_playerTrigger) _playerTrigger = Owner().GetBelow<PlayerInteractionTrigger>(Inactive::Include);
    if (!_uiAnchor) _uiAnchor = Owner().Transform();
}

void InformTriggerObjectController::OnEnable() {
    _visits.Add(_playerTrigger->OnEnter, Bind<&InformTriggerObjectController::Enter>(this));
    _visits.Add(_playerTrigger->OnExit, Bind<&InformTriggerObjectController::Exit>(this));
}
void InformTriggerObjectController::OnDisable() {
    _visits.Clear();
    // The subscriptions are gone by now, so this only makes the trigger forget that it told.
    // TryEnter can then tell of the same visitor again later.
    if (_playerTrigger) _playerTrigger->TryExit();
    Exit();  // else the panel would stay for good
}

const Ptr<InformTriggerData>& InformTriggerObjectController::Data() {
    // Cloned on first use: places that share the asset would otherwise overwrite each other's text
    // and answer each other's clicks.
    if (!_data) _data = _informTriggerData ? Clone(*_informTriggerData) : New<InformTriggerData>();
    return _data;
}

void InformTriggerObjectController::TryEnter() { _playerTrigger->TryEnter(); }
void InformTriggerObjectController::ResetTrigger() { _playerTrigger->EnableTrigger(); }
void InformTriggerObjectController::Complete() {
    OnComplete();
    Exit();
    // This may raise OnExit once more, which finds the visit closed already.
    _playerTrigger->DisableTrigger();
}

void InformTriggerObjectController::Enter() {
    if (std::exchange(_isInTrigger, true)) return;
    // Comes before Activation, so that derived kinds are ready when GetInformData is asked.
    EnterAction();
    Activation();
    _positioner.Start(Bind<&InformTriggerObjectController::Follow>(this));
    _presses.Hear<InformTriggerEvents::OnButtonClick>(Bind(
        this, [this](const InformTriggerEvents::OnButtonClick& click) { OnButtonClick(click.InformTriggerData); }));
}

void InformTriggerObjectController::Exit() {
    if (!std::exchange(_isInTrigger, false)) return;
    ExitAction();
    _positioner.Stop();
    _presses.Clear();
    EventHolder<InformTriggerEvents::OnDeactivation>::CallEvent({Data()});
}

void InformTriggerObjectController::Activation() {
    EventHolder<InformTriggerEvents::OnActivation>::CallEvent({GetInformData()});
    // Gives the panel its position at once, without waiting for the positioner.
    Follow();
}
void InformTriggerObjectController::Follow() {
    EventHolder<InformTriggerEvents::OnUpdatePosition>::CallEvent({_uiAnchor->Position(), Data()});
}

void InformTriggerObjectController::OnButtonClick(const Ptr<InformTriggerData>& pressed) {
    // Every place with an open visit hears the click; comparing the objects finds the one that was
    // meant.
    if (pressed == Data()) ButtonClickAction();
}
void InformTriggerObjectController::HintCurrentTask() {
    if (_taskProvider) _taskProvider->HintCurrentTask();
}

}  // namespace game
