/*
 * Switches the canvas over a waiting unit between a help bubble and a card with a button, as the
 * trigger reports someone coming or going. Enable subscribes to the trigger and shows the fitting
 * state at once; a press on the button then runs the callback given at construction. Disable drops
 * the subscriptions and also turns off the trigger's object, which Enable doesn't turn on again.
 */
#include "game/entities/squad/rescue/NPCUnitRescueCanvasHelper.h"

#include "game/entities/squad/units/UnitCanvasController.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/localization/LocalizationTextSetter.h"

namespace game {

NPCUnitRescueCanvasHelper::NPCUnitRescueCanvasHelper(Ref<PlayerInteractionTrigger> trigger,
                                                     Ref<UnitCanvasController> canvas, Ptr<Sprite> cardSprite,
                                                     Ptr<LocalizationTextSetter> buttonText, Callback onPressed)
    : _trigger(std::move(trigger)),
      _canvas(std::move(canvas)),
      _cardSprite(std::move(cardSprite)),
      _buttonText(std::move(buttonText)),
      _onPressed(std::move(onPressed)) {}
NPCUnitRescueCanvasHelper::~NPCUnitRescueCanvasHelper() { Disable(); }

void NPCUnitRescueCanvasHelper::Enable() {
    if (std::exchange(_isEnabled, true)) return;
    _near.Add(_trigger->OnEnter, Bind<&NPCUnitRescueCanvasHelper::ShowButton>(this));
    _near.Add(_trigger->OnExit, Bind<&NPCUnitRescueCanvasHelper::ShowBubble>(this));
    // Whoever stands inside already needn't cause a new enter event, so the first state is asked
    // for.
    _trigger->IsInside() ? ShowButton() : ShowBubble();
}

void NPCUnitRescueCanvasHelper::Disable() {
    if (!std::exchange(_isEnabled, false)) return;
    _near.Clear();
    _button.Clear();
    if (_trigger) _trigger->Owner().SetActive(false);
    if (_canvas) _canvas->HideInteractiveWithButton();
}

void NPCUnitRescueCanvasHelper::ShowButton() {
    // Keeps a single subscription, so that one press never runs the callback twice.
    _button.Clear();
    _button.Add(_canvas->OnPress, _onPressed);
    _canvas->ActivateInteractiveWithButton(_cardSprite, *_buttonText);
}
void NPCUnitRescueCanvasHelper::ShowBubble() {
    _button.Clear();
    _canvas->HideInteractiveWithButton();
    _canvas->ActivateHelpBubble(nullptr, {});
}

}  // namespace game
