/*
 * Flies an icon on a pooled view and reports its landing first by a tween, then by a callback. A
 * batch is a row of such flights with one shared countdown.
 */
#include "game/ui/toolkit/flights/UIIconMotionService.h"

#include "engine/interface/Canvas.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/flights/IconMotionController.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"

namespace game {

Ref<Canvas> UIIconMotionService::Canvas() const { return _pool.Canvas(); }

Tween UIIconMotionService::Play(const Ptr<Sprite>& icon, const IIconMotion& motion, Callback onComplete) {
    const Tween landing = NewSequence();
    landing.Pause();
    // The landing is reported before Play returns, so callers have to be ready for onComplete
    // inside the call.
    if (QuietMoment::IsPictureAlone()) {  // there is no counter to fly to, either
        landing.Complete();
        onComplete();
        return landing;
    }
    const Ref<IconMotionController> view = _pool.Acquire();
    view->Fly(icon, motion, Bind(this, [this, view, landing, onComplete = std::move(onComplete)] {
                  // The view is given back first, as onComplete may itself start the next flight.
                  _pool.Release(view);
                  landing.Complete();
                  onComplete();
              }));
    return landing;
}

void UIIconMotionService::PlayBatch(const Ptr<Sprite>& icon, const std::vector<std::unique_ptr<IIconMotion>>& motions,
                                    Callback onBatchComplete) {
    // An empty batch has no landing to count down, so it would never report without this.
    if (motions.empty()) return onBatchComplete();
    const Callback onEach = Bind(this, [left = motions.size(), onBatchComplete]() mutable {
        if (--left == 0) onBatchComplete();
    });
    for (const auto& motion : motions) Play(icon, *motion, onEach);
}

}  // namespace game
