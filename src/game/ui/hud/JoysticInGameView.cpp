#include "game/core/InputEvents.h"
#include "game/device/InputHandler.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/hud/Joystic.h"

namespace game {

/// Lets the joystick follow the thumb.
class JoysticInGameView final : public InGameView {
    void OnInitializing() override {
        _whileItLives.Hear<InputEvents::OnDeactivateInput>(Bind<&JoysticInGameView::FollowControl>(this));
        _whileItLives.Hear<InputEvents::OnActivateInput>(Bind<&JoysticInGameView::FollowControl>(this));
    }
    void OnSubscribeEvents() override {
        subscriptions.Add(Model->OnJoysticDrag, Bind(this, [this] { _joystic->Move(); }));
        subscriptions.Add(Model->OnJoysticDeactivate, Bind(this, [this] { _joystic->Deactivate(); }));
    }
    void FollowControl() { HeroControl::IsFree() ? _joystic->TryShow() : _joystic->Hide(); }

    Ref<Joystic> _joystic;
    Subscriptions _whileItLives;  // others take the control away and give it back behind windows too

public:
    REFLECT(JoysticInGameView, _joystic)
};
REGISTER_TYPE(JoysticInGameView);

}  // namespace game
