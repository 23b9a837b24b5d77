#pragma once

#include "engine/animation/AnimationSet.h"
#include "game/rendering/PulseAnimator.h"
#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

/// One part of what the task window tells of a task.
class TaskView : public Component {
public:
    virtual void OnTaskStart(ITask& task) = 0;
    virtual void OnTaskComplete(ITask& task) {}
    DECLARE_REFLECTION(TaskView)
};

/// Types what is to be done out of scrambled letters, and tells where the hero stands.
class TaskDescriptionView final : public TaskView {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    void OnTaskStart(ITask& task) override;
    void OnDestroy() override { _textTween.Kill(); }
    void OnWake() override;

private:
    void FollowLanguage();

    Ref<Label> _description;
    std::string _scrambleChars = "*$_?N!@#";
    AnimationSet _textAnimationSet{.Duration = 0.8f};
    Ref<SoundHandler> _soundHandler;
    Ref<ITask> _task;
    Tween _textTween;
    DECLARE_REFLECTION(TaskDescriptionView, TaskView)
};

class TaskIconView final : public TaskView {
public:
    void OnWake() override;
    void OnTaskStart(ITask& task) override;

private:
    Ref<Image> _icon;
    Ptr<Sprite> _usual;  // for tasks without an icon of their own
    DECLARE_REFLECTION(TaskIconView, TaskView)
};

/// Leads to the place of the task.
class TaskHintButtonView final : public TaskView {
public:
    void OnWake() override;
    void OnTaskStart(ITask& task) override;
    void OnTaskComplete(ITask& task) override;

private:
    void Hint();

    Ref<BaseButton> _button;
    PulseAnimPreset _pulsePreset;
    PulseAnimPreset _completePreset;
    PulseAnimator _pulseAnimator;
    Ref<ITask> _task;
    DECLARE_REFLECTION(TaskHintButtonView, TaskView)
};

/// Goes along with the end of the bar.
struct ProgressMoveXItem {
    Ref<RectTransform> Transform;
    Vector2 FromTo;  // x without progress, and at the end
    DECLARE_REFLECTION(ProgressMoveXItem)
};

class TaskProgressBarView final : public TaskView {
public:
    void OnTaskStart(ITask& task) override;
    void OnTaskComplete(ITask& task) override;
    void OnDestroy() override { _fillTween.Kill(); }

private:
    void ShowProgress(ITask& task);
    void Animate(float fill);
    void WriteCounter(const ITask& task);

    Ref<Image> _progressBar;
    Ref<Label> _progressText;
    std::string _progressTextFormat = "{0}/{1}";
    float _fillTime = 0.3f;
    ChangableCurve _fillCurve;
    std::vector<ProgressMoveXItem> _extraItems;
    Optional<InterfaceParticles> _previewFillingFX;
    Tween _fillTween;
    Subscriptions _task;
    DECLARE_REFLECTION(TaskProgressBarView, TaskView)
};

/// Shows what a task brings, and pays it when its end is presented: icons fly from here.
class TaskRewardView final : public TaskView {
public:
    void Construct(Optional<ITaskProvider> taskProvider) { _taskProvider = taskProvider; }
    void OnTaskStart(ITask& task) override;
    void OnTaskComplete(ITask& task) override;

private:
    Ref<SceneObject> _rewardRoot;
    Ref<Image> _rewardIcon;
    Ref<Label> _rewardAmountText;
    Ref<ITaskProvider> _taskProvider;
    DECLARE_REFLECTION(TaskRewardView, TaskView)
};

}  // namespace game
