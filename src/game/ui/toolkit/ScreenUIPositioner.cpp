/*
 * Calls onUpdate every frame from a detached task while the object in _life exists; replacing or
 * dropping that object ends the loop.
 */
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {
namespace {

Task<> Track(Ref<Object> life, Delegate<void()> onUpdate) {
    co_await At(FramePoint::AfterLate);
    while (life) {
        onUpdate();
        co_await NextFrame(FramePoint::AfterLate);
    }
}

}  // namespace

void ScreenUIPositioner::Start(Delegate<void()> onUpdate) {
    _life = New<Object>();
    Track(_life, std::move(onUpdate)).Forget();
}

}  // namespace game
