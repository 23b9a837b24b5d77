/*
 * Switches what hangs over a unit between the button, the help bubble and the revive panel. The
 * Activate methods turn on the canvas object itself and then let Show pick one panel, since a
 * panel can't be seen while its canvas is off. A press of the button goes out through OnPress and
 * ends the pointing hand for good.
 */
#include "game/entities/squad/units/UnitCanvasController.h"

#include "game/economy/timers/ITimer.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/squad/units/ReviveSquadUI.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/hud/HandTutorial.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(UnitCanvasController, NoBase, _actionButton, _buttonText, _icon, _interactiveWithButtonPanel,
                  _helpBubble, _helpBubbleText, _helpBubbleNameText, _reviveSquadUI, _defaultSprite, _handTutorial)
REGISTER_TYPE(UnitCanvasController);

void UnitCanvasController::OnWake() { _actionButton->Subscribe(Bind<&UnitCanvasController::Press>(this)); }

// Listeners run first. If one of them opens the button again, the hand it starts is stopped here
// as well.
void UnitCanvasController::Press() {
    OnPress();
    StopRescueTutorial();
}

void UnitCanvasController::Initialize(const UnitSquadData& unitData) {
    const auto name = New<EmptyLocalizationTextSetter>(unitData.ShowNameSimple);
    // The plain name is the basis; the localization is added only if the unit has one.
    if (unitData.ShowNameLocalization) name->LocalizationObject = unitData.ShowNameLocalization->LocalizationObject;
    SetName(name);
}

// Must not be given null. Keeping the setter in a field lets it live on after this call, until the
// next name replaces it.
void UnitCanvasController::SetName(Ptr<LocalizationTextSetter> name) {
    _name = std::move(name);
    _name->SetupText(_helpBubbleNameText);
}

void UnitCanvasController::Deactivate() {
    Show(Panel::None);
    Owner().SetActive(false);
}

// None matches no panel, so it turns all three off. The canvas object itself isn't touched.
void UnitCanvasController::Show(Panel panel) {
    _interactiveWithButtonPanel->Owner().SetActive(panel == Panel::Interactive);
    _helpBubble->Owner().SetActive(panel == Panel::HelpBubble);
    _reviveSquadUI->Owner().SetActive(panel == Panel::Revive);
}

// To talk to

void UnitCanvasController::ActivateInteractiveWithButton(const Ptr<Sprite>& icon, LocalizationTextSetter& buttonText) {
    Owner().SetActive(true);
    Show(Panel::Interactive);
    _icon->SetSprite(icon ? icon : _defaultSprite);
    buttonText.SetupText(_buttonText);
    StartButtonTutorial();
}

// Unlike Deactivate, leaves the canvas on and the other panels as they are.
void UnitCanvasController::HideInteractiveWithButton() { _interactiveWithButtonPanel->Owner().SetActive(false); }

void UnitCanvasController::ActivateHelpBubble(const UnitSquadData* unitData, std::string_view text) {
    // Initialize also replaces a name given through SetName.
    if (unitData) Initialize(*unitData);
    if (!text.empty()) _helpBubbleText->SetText(std::string(text));
    Owner().SetActive(true);
    Show(Panel::HelpBubble);
}

void UnitCanvasController::StartButtonTutorial() {
    if (_isTutorialPlayed || !_handTutorial) return;
    _handTutorial->Activate();
    _handTutorial->PlayPress({}, false);
}

void UnitCanvasController::StopRescueTutorial() {
    // Set even without a hand, and also when called before any press, so later buttons appear
    // without the hint.
    _isTutorialPlayed = true;
    if (_handTutorial) _handTutorial->Deactivate();
}

// To revive

void UnitCanvasController::ActivateAndInitializeRevive(const Ptr<ITimer>& timer, const UnitSquadData& squadData) {
    Owner().SetActive(true);
    Show(Panel::Revive);
    _reviveSquadUI->Initialize(timer, squadData);
}

void UnitCanvasController::ShowReviveUI() { _reviveSquadUI->Show(); }
void UnitCanvasController::HideReviveUI() { _reviveSquadUI->Hide(); }

}  // namespace game
