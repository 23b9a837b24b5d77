/*
 * Declares the rows that show single steps of a task, over a base that holds what they share. A
 * row is copied from the template whose Row fits the step, and Initialize then gives it that step
 * and hands over to the Follow of its kind. The protected step and subscriptions are the state
 * that base and kinds have in common.
 */
#pragma once

#include "game/economy/timers/TimerTextConverter.h"
#include "game/rendering/PulseAnimator.h"

namespace game {

class ISubtask;

// RowFor gives a value for a step and Row one for a template; a row is made where they are equal,
// so a new kind needs both.
enum class SubtaskRow { None, Counter, Timer, Claim, ToolRequirement };
REFLECT_ENUM(SubtaskRow, None, Counter, Timer, Claim, ToolRequirement)
/// Steps without a row are told by the task itself.
SubtaskRow RowFor(const ISubtask& subtask);

/// The row of one step. A press leads to its place.
class SubtaskView : public Component {
public:
    // Asked of templates too, which have no step yet, so it must not read one.
    virtual SubtaskRow Row() const = 0;
    /// Once.
    void Initialize(const Ptr<ISubtask>& subtask);
    Ref<RectTransform> PointerTarget() const { return _pointerTarget; }
    bool IsComplete() const;
    void SetInteractable(bool isInteractable);

    DECLARE_REFLECTION(SubtaskView)

protected:
    // Called by Initialize once the step is set and the icon shown.
    virtual void Follow() = 0;
    /// Of the step, else of what it asks for.
    void ShowIcon();

    Ptr<ISubtask> subtask;
    Subscriptions subscriptions;

private:
    void Hint();

    Ref<BaseButton> _hintButton;
    Ref<RectTransform> _pointerTarget;
    Ref<Image> _icon;
    PulseAnimPreset _clickPulser;
    PulseAnimator _pulser;
};

/// How much is still missing, or a tick.
class SubtaskCounterView final : public SubtaskView {
public:
    SubtaskRow Row() const override { return SubtaskRow::Counter; }

private:
    void Follow() override;
    void Redraw();

    Ref<Label> _counterText;
    std::string _counterTextFormat = "{0}";
    Color _uncompletedColor{0.8901961f, 0.1921569f, 0.2980392f, 1};
    Color _completedColor{0.0509804f, 0.9254902f, 0.5764706f, 1};
    // Active while something is left; the list below takes over at 0.
    std::vector<Ref<SceneObject>> _enabledOnProgress;
    std::vector<Ref<SceneObject>> _enabledOnComplete;
    DECLARE_REFLECTION(SubtaskCounterView, SubtaskView)
};

class SubtaskTimerView final : public SubtaskView {
public:
    SubtaskRow Row() const override { return SubtaskRow::Timer; }

private:
    void Follow() override;
    void ShowTimer(const Ref<ITimer>& timer);
    void ShowTime(TimeSpan left);

    Ref<Transform> _content;  // only while there is a timer
    Ref<Image> _fillBar;
    Ref<Label> _timeText;
    // Empty until the step has a timer, which may be long after Follow.
    Ref<ITimer> _timer;
    TimerTextConverter _timerTextConverter;
    DECLARE_REFLECTION(SubtaskTimerView, SubtaskView)
};

class SubtaskClaimView final : public SubtaskView {
public:
    SubtaskRow Row() const override { return SubtaskRow::Claim; }

private:
    // The icon and the press of the base are all this row needs.
    void Follow() override {}
    DECLARE_REFLECTION(SubtaskClaimView, SubtaskView)
};

class SubtaskToolRequirementView final : public SubtaskView {
public:
    SubtaskRow Row() const override { return SubtaskRow::ToolRequirement; }

private:
    void Follow() override;

    Ref<Label> _levelText;
    DECLARE_REFLECTION(SubtaskToolRequirementView, SubtaskView)
};

}  // namespace game
