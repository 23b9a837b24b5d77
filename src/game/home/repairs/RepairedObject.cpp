/*
 * Brings a repaired thing to life, either before the player's eyes or as already done. Both ways
 * free the path, run _onRepaired and use the clip; the second jumps to the clip's end.
 */
#include "game/home/repairs/RepairedObject.h"

#include "engine/animation/ClipPlayer.h"
#include "game/core/AIHandler.h"

namespace game {

DEFINE_REFLECTION(RepairedObject, NoBase, _onRepaired, _animation, _blocker)
REGISTER_TYPE(RepairedObject);
CALLABLE(RepairedObject, OnRepair, OnImmediatelyRepair);

void RepairedObject::OnRepair() {
    OpenWay(false);
    Invoke(_onRepaired);
    if (_animation) _animation->Play();
}

void RepairedObject::OnImmediatelyRepair() {
    OpenWay(true);
    Invoke(_onRepaired);
    if (ClipState* state = _animation ? _animation->FirstState() : nullptr) {
        _animation->Play();
        // 1 is the end of the clip. Sample applies that pose before Stop ends playback, so no
        // movement is seen.
        state->SetNormalizedTime(1);
        _animation->Sample();
        _animation->Stop();
    }
}

void RepairedObject::OpenWay(bool isAtOnce) {
    if (!_blocker) return;
    const Bounds way = _blocker->WorldBounds();
    _blocker->SetEnabled(false);
    // Physics must have noticed that it is gone.
    AfterFrames(isAtOnce ? 1 : 4,
                Bind(this, [way, isAtOnce] { isAtOnce ? AIHandler::RescanImmediate(way) : AIHandler::Rescan(way); }));
}

}  // namespace game
