#include "game/ui/toolkit/flights/IconMotionPool.h"

#include "engine/interface/Canvas.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/UIEvents.h"
#include "game/ui/toolkit/flights/IconMotionController.h"

namespace game {

DEFINE_REFLECTION(IconMotionPool, NoBase, _icon, _canvas, _prewarmCount)
REGISTER_TYPE(IconMotionPool);

void IconMotionPool::Construct(IMessagingService& messages) {
    // So early that flights still end as such, before all tweens are killed for the next scene.
    messages.Subscribe<SceneUnloadingMessage>(Bind<&IconMotionPool::LandAll>(this), SubscriptionType::Permanent);
}
void IconMotionPool::OnWake() {
    for (int i = 0; i < _prewarmCount; ++i) _idle.push_back(Make());
    // Nothing is seen to fly through a scene that is told. It lands all the same.
    _toldScenes.Hear<UIEvents::OnCutsceneUIActivate>(Bind(this, [this] { _canvas->SetEnabled(false); }));
    _toldScenes.Hear<UIEvents::OnCutsceneUIDeactivate>(Bind(this, [this] { _canvas->SetEnabled(true); }));
}

Ref<IconMotionController> IconMotionPool::Make() {
    return Instantiate(*_icon, {.Parent = _canvas->Owner()})->Get<IconMotionController>();
}

Ref<IconMotionController> IconMotionPool::Acquire() {
    if (_idle.empty()) _idle.push_back(Make());
    _flying.push_back(_idle.front());
    _idle.pop_front();
    return _flying.back();
}

void IconMotionPool::Release(const Ref<IconMotionController>& icon) {
    if (std::erase(_flying, icon) == 0) return;
    icon->Owner().SetActive(false);
    _idle.push_back(icon);
}

void IconMotionPool::LandAll() {
    // A copy: who is called back may start new flights.
    for (const auto& icon : std::vector(_flying)) icon->ForceComplete();
    _canvas->SetEnabled(true);
}

}  // namespace game
