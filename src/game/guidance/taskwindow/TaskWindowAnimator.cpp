/*
 * Moves one part of the window between two places and swaps two sets of objects as the move
 * starts. Both directions are the same Slide with places and sets exchanged, but only the one to
 * the end waits first: by default 0.5 before a move of 0.4, so its callback comes after 0.9.
 */
#include "game/guidance/taskwindow/TaskWindowAnimator.h"

namespace game {

DEFINE_REFLECTION(TaskWindowAnimator, NoBase, _completeDelay, _movePart, _startPosition, _completePosition,
                  _moveDuration, _moveCurve, _enabledOnStart, _enabledOnComplete)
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
    // The callback holds copies of both lists, as it may run after this call has returned.
    _slide.OnStart(Bind(this, [hidden, shown] {
        for (const Ref<SceneObject>& object : hidden) object->SetActive(false);
        for (const Ref<SceneObject>& object : shown) object->SetActive(true);
    }));
    _slide.OnComplete(std::move(onEnd));
}

}  // namespace game
