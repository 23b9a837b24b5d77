/*
 * Lets a unit's canvas call for help until the trigger is entered, then offers a card with a
 * button whose press goes to the callback from the constructor. After Enable the trigger's two
 * events pick the state, and the press is heard only while the button is up. Disable, which the
 * destructor runs too, undoes this once and deactivates the trigger's object for good as far as
 * this class goes.
 */
#include "game/entities/squad/rescue/NPCUnitResqueCanvasHelper.h"

#include "game/entities/squad/units/UnitCanvasController.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/localization/LocalizationTextSetter.h"

namespace game {

NPCUnitResqueCanvasHelper::NPCUnitResqueCanvasHelper(Ref<PlayerInteractionTrigger> trigger,
                                                     Ref<UnitCanvasController> canvas, Ptr<Sprite> cardSprite,
                                                     Ptr<LocalizationTextSetter> buttonText, Callback onPressed)
    : _trigger(std::move(trigger)),
      _canvas(std::move(canvas)),
      _cardSprite(std::move(cardSprite)),
      _buttonText(std::move(buttonText)),
      _onPressed(std::move(onPressed)) {}
NPCUnitResqueCanvasHelper::~NPCUnitResqueCanvasHelper() { Disable(); }

void NPCUnitResqueCanvasHelper::Enable() {
    if (std::exchange(_isEnabled, true)) return;
    _near.Add(_trigger->OnEnter, Bind<&NPCUnitResqueCanvasHelper::ShowButton>(this));
    _near.Add(_trigger->OnExit, Bind<&NPCUnitResqueCanvasHelper::ShowBubble>(this));
    // The events tell only of changes, so the state at this moment has to be read.
    _trigger->IsInside() ? ShowButton() : ShowBubble();
}

void NPCUnitResqueCanvasHelper::Disable() {
    if (!std::exchange(_isEnabled, false)) return;
    _near.Clear();
    _button.Clear();
    // From the destructor either object may be gone already, hence both checks.
    if (_trigger) _trigger->Owner().SetActive(false);
    if (_canvas) _canvas->HideInteractiveWithButton();
}

void NPCUnitResqueCanvasHelper::ShowButton() {
    _button.Clear();
    _button.Add(_canvas->OnPress, _onPressed);
    _canvas->ActivateInteractiveWithButton(_cardSprite, *_buttonText);
}
void NPCUnitResqueCanvasHelper::ShowBubble() {
    _button.Clear();
    _canvas->HideInteractiveWithButton();
    _canvas->ActivateHelpBubble(nullptr, {});
}

}  // namespace game
