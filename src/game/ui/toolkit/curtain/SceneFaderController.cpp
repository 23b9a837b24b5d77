/*
 * Runs a loading curtain through an animation that may be missing, and keeps the input block, the
 * percentage and the global Drawing::IsSceneCovered in step with it. Show and Hide give Play a
 * callback that settles the state when the animation ends; the immediate variants settle it on the
 * spot. Load progress counts only once a Show has finished.
 */
#include "game/ui/toolkit/curtain/SceneFaderController.h"

#include "engine/drawing/Drawing.h"
#include "engine/interface/controls/Slider.h"
#include "game/localization/LocalizationService.h"
#include "game/ui/toolkit/curtain/LoadingHintService.h"
#include "game/ui/toolkit/curtain/SceneFaderAnimation.h"

namespace game {

DEFINE_REFLECTION(SceneFaderController, NoBase, _fader, AS(_rayCastBlockCanvasGroup, "RaycastBlockCanvasGroup"),
                  _sliderLoad, _loadingText, _hintText)
REGISTER_TYPE(SceneFaderController);

void SceneFaderController::Construct(Optional<ILoadingHintService> hintService) {
    _hintService = hintService;
    ShowImmediately();
}

void SceneFaderController::Show(Delegate<void()> onShown) {
    // Not through SetLoadPercent, which would refuse to go back from the last load's 100 to 1.
    SetPercent(1);
    if (_hintText && _hintService) _hintText->SetText(Localization::Text(_hintService->GetNextHint()));
    Play(&BaseSceneFaderAnimation::Show, Bind(this, [this, onShown] {
        CallGuarded(onShown);
        _shown = Drawing::IsSceneCovered = true;
    }));
    BlockInput(true);  // last: a curtain that was on its way out has just given the input back
    _isLeaving = false;
}

void SceneFaderController::Hide(Delegate<void()> onHidden) {
    Play(&BaseSceneFaderAnimation::Hide, Bind(this, [this, onHidden] {
        // Settled before onHidden is told, so that a Show started from there is not undone by
        // these two lines.
        BlockInput(false);
        _shown = false;
        onHidden();
    }));
    _isLeaving = true;
    // Not left to the callback: the scene counts as uncovered for the whole way out.
    Drawing::IsSceneCovered = false;
}

bool SceneFaderController::HidesHero() const {
    // The input block tells that the curtain is up, as _shown is still false while it comes in.
    const bool isUp = _rayCastBlockCanvasGroup && _rayCastBlockCanvasGroup->BlocksRaycasts();
    return isUp && !(_isLeaving && _fader && _fader->IsHalfWay());
}

// Without an animation onEnd runs before Play returns, and so before the last lines of Show and
// Hide.
void SceneFaderController::Play(void (BaseSceneFaderAnimation::*change)(Callback), Callback onEnd) {
    if (!_fader || !_rayCastBlockCanvasGroup) {
        Log::Error("The loading curtain lacks its animation or what blocks the input", *this);
    }
    if (_fader) return (*_fader.*change)(std::move(onEnd));
    onEnd();  // whoever changes the scene waits for it
}

void SceneFaderController::ShowImmediately() {
    SetPercent(1);
    if (_fader) _fader->ShowImmediately();
    BlockInput(true);
    _isLeaving = false;
    Drawing::IsSceneCovered = _fader != nullptr;
}

void SceneFaderController::HideImmediately() {
    if (_fader) _fader->HideImmediately();
    BlockInput(false);
    Drawing::IsSceneCovered = false;
}

void SceneFaderController::OnDestroy() { Drawing::IsSceneCovered = false; }

void SceneFaderController::SetLoadPercent(int percent) {
    // At 40, reports of 30 or 40 are dropped; 55 sets the slider to 0.55.
    if (_shown && percent > _currentPercent) SetPercent(percent);
}

void SceneFaderController::SetPercent(int percent) {
    _currentPercent = percent;
    if (_loadingText) _loadingText->SetText(Localization::Text("common.loading", "Loading... {0}%", percent));
    if (_sliderLoad) _sliderLoad->SetValue(static_cast<float>(percent) / 100);
}

void SceneFaderController::BlockInput(bool blocks) {
    if (_rayCastBlockCanvasGroup) _rayCastBlockCanvasGroup->SetBlocksRaycasts(blocks);
}

}  // namespace game
