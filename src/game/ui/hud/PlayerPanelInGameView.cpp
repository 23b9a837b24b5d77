#include "game/ui/UIEvents.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

/// The hero's health and level. Others may ask to hide them, also while the display is away.
class PlayerPanelInGameView final : public InGameView {
private:
    void OnInitializing() override {
        _whileItLives.Hear<UIEvents::CharacterPanelHideAsk>(Bind(this, [this] { _panel->SetActive(false); }));
        _whileItLives.Hear<UIEvents::CharacterPanelShowAsk>(Bind(this, [this] {
            if (!_panel->IsActiveSelf()) SetActiveWithAnimation(_panel);
        }));
    }

    Ref<SceneObject> _panel;
    Subscriptions _whileItLives;

public:
    REFLECT(PlayerPanelInGameView, _panel)
};
REGISTER_TYPE(PlayerPanelInGameView);

}  // namespace game
