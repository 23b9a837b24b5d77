/*
 * Joins the map's buttons, markers, panels and progress display, and passes the work on to them.
 * Wake builds the blur handler and ties the buttons to their actions; the rotation controller's
 * event then decides whether the way back to the raid is shown. Each frame a tutorial target is
 * added to that button or taken from it, as the markers require.
 */
#include "game/raids/map/window/RaidMapUiView.h"

#include "engine/drawing/RenderTexture.h"
#include "game/guidance/tutorial/TutorialTargets.h"
#include "game/raids/map/markers/RaidMapPointMarkerView.h"
#include "game/raids/map/markers/RaidMapRaidMarkerController.h"
#include "game/raids/map/panels/RaidMapRaidInfoPanelView.h"
#include "game/raids/map/planet/RaidMapBlurHandler.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/window/RaidMapCloseButtonPointerHintHelper.h"
#include "game/raids/map/window/RaidMapPlanetSelectionView.h"
#include "game/ui/toolkit/FullscreenBackgroundHelper.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(RaidMapUiView, NoBase, _closeButton, _interactionCanvasGroup, _blurImage, _blurStrengthTarget,
                  _blurDuration, _interactionFadeDuration, _blurInCurve, _blurOutCurve, _closeButtonPointerHintHelper,
                  _returnToRaidButton, _rotationController, _planetSelectionView, _galaxyButton, _progressFill,
                  _progressLabel, _markers, _towerDefensePanel, _lootPanel)
REGISTER_TYPE(RaidMapUiView);

RaidMapUiView::RaidMapUiView() = default;
RaidMapUiView::~RaidMapUiView() = default;

void RaidMapUiView::OnWake() {
    _blurHandler = New<RaidMapBlurHandler>(Ref<Graphic>(_blurImage), _blurStrengthTarget, _blurDuration, _blurInCurve,
                                           _blurOutCurve);
    _markers->SetPanels(_towerDefensePanel, _lootPanel);
    _closeButton->Subscribe(Bind(this, [this] { ClosePressed(); }));
    // With an empty token nothing cancels a selection opened from here.
    _galaxyButton->Subscribe(Bind(this, [this] { ShowPlanetSelectionAsync({}).Forget(); }));
    _returnToRaidButton->Subscribe(Bind(this, [this] {
        _markers->HidePanels();
        _rotationController->ReturnToRest();
    }));
    // The event tells only of changes, so the state at the start is set by hand.
    _returnToRaidButton->Owner().SetActive(false);
    _rotationController->OnScrolledUpChanged.Add(
        Bind(this, [this](bool isScrolledUp) { _returnToRaidButton->Owner().SetActive(isScrolledUp); }));
}

/// Lessons point at the way back to the raid that calls her while that one is out of sight.
void RaidMapUiView::OnUpdate() {
    const bool isWanted = _markers->IsCallingRaidOutOfSight();
    // Goes on only when the target's presence differs from what is wanted, so it is registered
    // once and not in each frame.
    if (!_tutorials || isWanted == static_cast<bool>(_returnTarget)) return;
    if (!isWanted) return Destroy(std::exchange(_returnTarget, {}));
    _returnTarget = _returnToRaidButton->Owner().Add<TutorialPointerTarget>();
    _returnTarget->ManualRegister(RaidMapPointMarkerView::LessonId, *_tutorials);
}

void RaidMapUiView::CoverWithCamp() {
    _blurImage->SetTexture(_camp->CaptureScreenshotTexture());
    // The handler exists from OnWake on. Called earlier, this only sets the picture.
    if (_blurHandler) _blurHandler->Cover();
}
Task<> RaidMapUiView::AnimateBlurInAsync(CancelToken token) { return _blurHandler->AnimateInAsync(std::move(token)); }
Task<> RaidMapUiView::AnimateBlurOutAsync(float duration, CancelToken token) {
    return _blurHandler->AnimateOutAsync(duration, std::move(token));
}

void RaidMapUiView::SetInteractionEnabled(bool isEnabled) {
    _interactionCanvasGroup->SetInteractable(isEnabled);
    _interactionCanvasGroup->SetBlocksRaycasts(isEnabled);
    // The markers have a canvas group of their own, added here if it is missing, and must stop
    // taking presses together with the rest.
    _markers->Owner().GetOrAdd<CanvasGroup>()->SetBlocksRaycasts(isEnabled);
}

void RaidMapUiView::FadeInteraction(bool isVisible, bool isInstant) {
    // A fade still running would go on writing its alpha against the new one.
    _interactionFadeTween.Kill();
    const float alpha = isVisible ? 1 : 0;
    // On at once only when shown instantly. Either fade begins with input off, and fading in turns
    // it on when complete.
    SetInteractionEnabled(isVisible && isInstant);
    if (isInstant) return _interactionCanvasGroup->SetAlpha(alpha);
    _interactionFadeTween = Tween::Fade(_interactionCanvasGroup, alpha, _interactionFadeDuration)
                                .SetUnscaled()
                                .OnComplete(Bind(this, [this, isVisible] { SetInteractionEnabled(isVisible); }));
}

Task<> RaidMapUiView::ShowPlanetSelectionAsync(CancelToken token) {
    return _planetSelectionView->ShowAsync(std::move(token));
}

void RaidMapUiView::RefreshPlanetProgress(int completedCount, int totalCount) {
    // No raids at all give an empty bar instead of a division by zero. 3 of 12 fill 0.25; 15 of 12
    // stop at 1, while the label still reads 15/12.
    const float share =
        totalCount < 1 ? 0 : Clamp01(static_cast<float>(completedCount) / static_cast<float>(totalCount));
    _progressFill->SetFillAmount(share);
    _progressLabel->SetText(Format("{0}/{1}", completedCount, totalCount));
}

void RaidMapUiView::ShowWayOut() { _closeButtonPointerHintHelper->TryTriggerNotificationForCurrentOpen(); }

}  // namespace game
