#include "game/guidance/taskwindow/TaskWindowAnimator.h"

namespace game {

DEFINE_REFLECTION(TaskWindowAnimator, NoBase, AS(_completeDelay, "CompleteDelay"), AS(_movePart, "MovePart"),
                  AS(_startPosition, "StartPosition"), AS(_completePosition, "CompletePosition"),
                  AS(_moveDuration, "MoveDuration"), AS(_moveCurve, "MoveCurve"), AS(_enabledOnStart, "EnabledOnStart"),
                  AS(_enabledOnComplete, "EnabledOnComplete"))
REGISTER_TYPE(TaskWindowAnimator);

void TaskWindowAnimator::SlideToStart(Callback onEnd) {
    Slide(0, _completePosition, _startPosition, _enabledOnComplete, _enabledOnStart, std::move(onEnd));
}
void TaskWindowAnimator::SlideToComplete(Callback onEnd) {
    Slide(_completeDelay, _startPosition, _completePosition, _enabledOnStart, _enabledOnComplete, std::move(onEnd));
}

void TaskWindowAnimator::Slide(float delay, Vector3 from, Vector3 to, const Objects& hidden, const Objects& shown,
                               Callback onEnd) {
    if (!_movePart) return onEnd();  // or whatever comes next would wait for ever
    _slide.Kill();
    _slide = NewSequence();
    _slide.Append(Tween::LocalMove(_movePart, to, _moveDuration).From(from).SetEase(_moveCurve));
    _slide.SetDelay(delay);
    _slide.OnStart(Bind(this, [hidden, shown] {
        for (const Ref<SceneObject>& object : hidden) object->SetActive(false);
        for (const Ref<SceneObject>& object : shown) object->SetActive(true);
    }));
    _slide.OnComplete(std::move(onEnd));
}

}  // namespace game
