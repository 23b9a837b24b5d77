#pragma once

#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

/// Slides the window between the look of a task that runs and that of one that is done. In game time. A new slide takes
/// the place of one that still runs, whose callback never comes.
class TaskWindowAnimator final : public Component {
public:
    void SlideToStart(Callback onEnd);
    void SlideToComplete(Callback onEnd);
    void OnDestroy() override { _slide.Kill(); }

private:
    using Objects = std::vector<Ref<SceneObject>>;
    void Slide(float delay, Vector3 from, Vector3 to, const Objects& hidden, const Objects& shown, Callback onEnd);

    float _completeDelay = 0.5f;
    Ref<Transform> _movePart;
    Vector3 _startPosition;
    Vector3 _completePosition;
    float _moveDuration = 0.4f;
    ChangableCurve _moveCurve;
    Objects _enabledOnStart;
    Objects _enabledOnComplete;
    Sequence _slide;
    DECLARE_REFLECTION(TaskWindowAnimator)
};

}  // namespace game
