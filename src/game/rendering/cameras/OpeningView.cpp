/*
 * Holds an opening picture until the first-sight message, then disables its camera so that the
 * brain blends to the next one. A key that is already saved switches the object off on enabling.
 */
#include "game/rendering/cameras/OpeningView.h"

#include "engine/cameras/CameraBrain.h"
#include "game/core/LevelEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ExtraObjectsSaveHandler.h"

namespace game {

DEFINE_REFLECTION(OpeningView, NoBase, _saveKey, _flySeconds)
REGISTER_TYPE(OpeningView);

void OpeningView::Construct(ExtraObjectsSaveHandler& savedObjects, IMessagingService& messages) {
    _savedObjects = savedObjects;
    _messages = messages;
}

void OpeningView::OnEnable() {
    if (_savedObjects->IsSaved(_saveKey)) return Owner().SetActive(false);
    _messages->Subscribe<LevelEvents::OnFirstSight>(Bind(this, [this] { FlyToHeroAsync().Forget(); }),
                                                    SubscriptionType::Disposable);
}

Task<> OpeningView::FlyToHeroAsync() {
    _savedObjects->SaveObject(_saveKey);
    const auto camera = Owner().Get<VirtualCamera>();
    const auto brain = CameraBrain::For(*camera);
    const CameraBlend usual = brain->DefaultBlend();
    // Set before the camera is disabled, and kept for a frame so that the brain can begin its
    // blend with it. The usual blend is then put back for later changes.
    brain->SetDefaultBlend({BlendStyle::EaseInOut, _flySeconds});
    camera->SetEnabled(false);
    co_await NextFrame();
    if (brain) brain->SetDefaultBlend(usual);
    Owner().SetActive(false);
}

}  // namespace game
