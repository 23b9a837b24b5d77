#include "game/ui/states/FadeWhenUIState.h"

namespace game {

DEFINE_REFLECTION(FadeWhenUIState, NoBase, _canvasGroup, _showInStates)
REGISTER_TYPE(FadeWhenUIState);

void FadeWhenUIState::FillUnset() {
    if (!_canvasGroup) _canvasGroup = Owner().Get<CanvasGroup>();
}
void FadeWhenUIState::OnStart() {
    _states.Add(_uiSMController->OnStateChangedWithType, Bind<&FadeWhenUIState::Fade>(this));
    Fade(_uiSMController->CurrentState());
}
void FadeWhenUIState::Fade(UIType state) {
    const bool isShown = std::ranges::count(_showInStates, state) > 0;
    _canvasGroup->SetAlpha(isShown ? 1 : 0);
    _canvasGroup->SetBlocksRaycasts(isShown);
    _canvasGroup->SetInteractable(isShown);
}

}  // namespace game
