/*
 * Sets a canvas group's opacity and its response to presses from the current UI state and from
 * QuietMoment. A change of state acts at once, while the camera's showing fades the group.
 */
#include "game/ui/states/FadeWhenUIState.h"

#include "game/entities/character/CameraEvents.h"
#include "game/ui/states/QuietMoment.h"

namespace game {

DEFINE_REFLECTION(FadeWhenUIState, NoBase, _canvasGroup, _showInStates)
REGISTER_TYPE(FadeWhenUIState);

void FadeWhenUIState::FillUnset() {
    if (!_canvasGroup) _canvasGroup = Owner().Get<CanvasGroup>();
}
void FadeWhenUIState::OnStart() {
    constexpr float SecondsOfTakeOff = 0.3f;
    _states.Add(_uiSMController->OnStateChanged, Bind(this, [this] { Fade(0); }));
    _states.Hear<CameraEvents::OnShowing>(Bind(this, [this] { Fade(SecondsOfTakeOff); }));
    Fade(0);
}
void FadeWhenUIState::Fade(float seconds) {
    const bool isShown =
        std::ranges::count(_showInStates, _uiSMController->CurrentState()) > 0 && !QuietMoment::IsPictureAlone();
    const float alpha = isShown ? 1 : 0;
    // A fade still under way would go on writing towards its old target over the new value.
    _fading.Kill();
    if (seconds > 0) {
        _fading = Tween::Fade(_canvasGroup, alpha, seconds);
    } else {
        _canvasGroup->SetAlpha(alpha);
    }
    // Follows the target, not the opacity: a group that is still fading out takes no presses.
    _canvasGroup->SetBlocksRaycasts(isShown);
    _canvasGroup->SetInteractable(isShown);
}

}  // namespace game
