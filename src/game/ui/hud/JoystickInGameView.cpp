#include "game/core/InputEvents.h"
#include "game/device/InputHandler.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/hud/Joystick.h"

namespace game {

/// Lets the joystick follow the thumb.
class JoystickInGameView final : public InGameView {
    void OnInitializing() override {
        _whileItLives.Hear<InputEvents::OnDeactivateInput>(Bind<&JoystickInGameView::FollowControl>(this));
        _whileItLives.Hear<InputEvents::OnActivateInput>(Bind<&JoystickInGameView::FollowControl>(this));
    }
    void OnSubscribeEvents() override {
        subscriptions.Add(Model->OnJoystickDrag, Bind(this, [this] { _joystick->Move(); }));
        subscriptions.Add(Model->OnJoystickDeactivate, Bind(this, [this] { _joystick->Deactivate(); }));
    }
    void FollowControl() { HeroControl::IsFree() ? _joystick->TryShow() : _joystick->Hide(); }

    Ref<Joystick> _joystick;
    Subscriptions _whileItLives;  // others take the control away and give it back behind windows too

public:
    REFLECT(JoystickInGameView, _joystick)
};
REGISTER_TYPE(JoystickInGameView);

}  // namespace game
