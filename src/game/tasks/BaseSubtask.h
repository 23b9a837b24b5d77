#pragma once

#include "game/tasks/ISubtask.h"

namespace game {

class ISceneTaskObject;

/// What all steps do in the same way: progress, and the end that comes with its target. A kind says in Initialize what
/// it listens to, and tells the progress from then on.
class BaseSubtask : public Object, public ISubtask {
public:
    const TaskInfo& Info() const override { return _info; }
    int CurrentProgress() const override { return _currentProgress; }
    int TargetProgress() const override { return _targetProgress; }
    bool IsComplete() const override { return _isComplete; }

    void Start() override;
    void Select() override {}
    void Hint(TaskHintType) override {}
    void Dispose() override { Heard.Clear(); }

protected:
    /// The info names the task.
    explicit BaseSubtask(TaskInfo info, int targetProgress = 1)
        : _info(std::move(info)), _targetProgress(targetProgress) {}

    const std::string& TaskID() const { return _info.ID(); }
    /// Raises the hint with the task's id. Does nothing without an object.
    void RequestHint(TaskHintType type, const Ref<ISceneTaskObject>& taskObject) const;

    /// Begin to listen, and work out the progress that is there already.
    virtual void Initialize() = 0;
    /// Before or inside Initialize: nothing is raised.
    void SetInitialProgress(int value);
    void SetTargetProgress(int value) { _targetProgress = value; }
    /// Before or inside Initialize.
    void SetIcon(Ptr<Sprite> icon) { _info.SetIcon(std::move(icon)); }

    /// Completes at the target. A lower value afterwards takes that back.
    void UpdateProgress(int value);
    /// The same for the progress that is there.
    void CheckComplete();
    virtual void Complete();

    /// Dispose takes these off.
    Subscriptions Heard;

private:
    TaskInfo _info;
    int _currentProgress = 0;
    int _targetProgress;
    bool _isComplete = false;
};

/// Counts what happens, and keeps the count over restarts. Each kind has its own place for that.
class CounterSubtask : public BaseSubtask {
public:
    bool CanAutoComplete() override;

protected:
    explicit CounterSubtask(int targetCount, TaskInfo info);

    void Initialize() override;
    void Increment();
    void Complete() override;

    virtual std::optional<int> TryLoadCount() const = 0;
    virtual void SaveCount(int count) = 0;
    virtual void ClearCount() = 0;
    /// Hear what is counted: each time calls Increment.
    virtual void Subscribe() = 0;

private:
    int _count = 0;
};

}  // namespace game
