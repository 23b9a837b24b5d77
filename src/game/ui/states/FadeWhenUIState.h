#pragma once

#include "game/ui/states/UISMController.h"

namespace game {

/// Hides what lies over the world while the player looks at something else, or at a picture that has the screen for
/// itself. It takes no presses then either.
class FadeWhenUIState final : public Component {
public:
    void Construct(Ref<UISMController> uiSMController) { _uiSMController = std::move(uiSMController); }

    void FillUnset() override;
    void OnStart() override;
    DECLARE_REFLECTION(FadeWhenUIState)

private:
    void Fade(float seconds);

    Ref<CanvasGroup> _canvasGroup;
    std::vector<UIType> _showInStates{UIType::InGame};
    Ref<UISMController> _uiSMController;
    Subscriptions _states;
    Tween _fading;
};

}  // namespace game
