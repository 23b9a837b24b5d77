#pragma once

namespace game {

/// For things of a scene that begin with the end of a task: tells whether that is reached, and when.
class ActiveAfterTaskHelper final : public Object {
public:
    /// The call comes once, inside this one if the task is done already.
    void Init(ITaskProvider& taskProvider, Delegate<void()> onActivatedByTask);
    bool HasTask() const { return _activeAfterTask != nullptr; }
    bool IsActive() const;
    void UnsubscribeOnActivated(const Delegate<void()>& onActivatedByTask) { _onActivated.Remove(onActivatedByTask); }
    void Dispose();

    DECLARE_REFLECTION(ActiveAfterTaskHelper)

private:
    void Activate();

    Ptr<const TaskData> _activeAfterTask;
    ITaskProvider* _taskProvider = nullptr;
    Event<> _onActivated;
};

}  // namespace game
