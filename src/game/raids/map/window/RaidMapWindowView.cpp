/*
 * Readies the map while the scene's curtain waits for it. Construct registers at the gate only if
 * the button is unlocked, and the pointer kept then tells OnStart whether to prewarm.
 */
#include "game/raids/map/window/RaidMapWindowView.h"

#include "game/raids/map/RaidMapElementsController.h"
#include "game/raids/map/RaidMapSaveHandler.h"
#include "game/raids/map/planet/RaidMapPlanetRotationController.h"
#include "game/raids/map/planet/RaidMapTransitionController.h"
#include "game/raids/map/window/RaidMapUiView.h"
#include "game/scenes/SceneLoadingGates.h"

namespace game {

DEFINE_REFLECTION(RaidMapWindowView, NoBase, _mapRoot, _rotationController, _transitionController, _elementsController,
                  _uiView)
REGISTER_TYPE(RaidMapWindowView);

void RaidMapWindowView::Construct(SceneContentReadyGate& curtain, RaidMapSaveHandler& save) {
    if (!save.IsFutureButtonUnlocked()) return;
    _curtain = &curtain;
    _curtain->Register();
}

void RaidMapWindowView::OnStart() {
    if (_curtain) PrewarmAsync().Forget();
}

Task<> RaidMapWindowView::PrewarmAsync() {
    const Ref<Camera>& camera = _rotationController->InputCamera();
    // Off while the map is active, so this camera does not draw the warm-up frame.
    camera->SetEnabled(false);
    SetMapVisible(true);
    _elementsController->InitializeIfNeeded();
    co_await NextFrame();
    SetMapVisible(false);
    camera->SetEnabled(true);
    // Last, when the map is hidden and the camera is back on; it answers the Register in
    // Construct.
    _curtain->MarkReady();
}

}  // namespace game
