#pragma once

namespace game {

class UnitCanvasController;

/// What hangs over a unit that waits for its rescue: from afar it asks for help, and who is near can free it.
class NPCUnitRescueCanvasHelper final : public Object {
public:
    NPCUnitRescueCanvasHelper(Ref<PlayerInteractionTrigger> trigger, Ref<UnitCanvasController> canvas,
                              Ptr<Sprite> cardSprite, Ptr<LocalizationTextSetter> buttonText, Callback onPressed);
    ~NPCUnitRescueCanvasHelper() override;

    void Enable();
    /// The trigger ends with it.
    void Disable();

private:
    void ShowButton();
    void ShowBubble();

    Ref<PlayerInteractionTrigger> _trigger;
    Ref<UnitCanvasController> _canvas;
    Ptr<Sprite> _cardSprite;
    Ptr<LocalizationTextSetter> _buttonText;
    Callback _onPressed;
    Subscriptions _near;
    Subscriptions _button;
    bool _isEnabled = false;
};

}  // namespace game
