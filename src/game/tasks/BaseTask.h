#pragma once

#include "game/tasks/ISubtask.h"

namespace game {

class ISceneTaskObject;

/// What all tasks do in the same way: a task that is done already completes as it starts, and is never initialized.
class BaseTask : public Object, public ITask {
public:
    const std::string& ID() const override { return _id; }
    const TaskInfo& Info() const override { return _info; }
    bool IsCompleted() const override { return _isCompleted; }
    int GetCurrentProgress() const override { return _currentProgress; }
    int GetTargetProgress() const override { return _targetProgress; }

    void Start() override;
    void Complete(bool isAutoComplete) override;

protected:
    BaseTask(std::string id, TaskInfo info) : _id(std::move(id)), _info(std::move(info)) {}

    /// Out of saves and the state of the game.
    virtual bool CanAutoComplete() = 0;
    virtual void Initialize() = 0;

    void SetTargetProgress(int value) { _targetProgress = value; }
    void UpdateProgress(int value);
    /// Shows the player where that is. Does nothing without an object.
    void RequestHint(TaskHintType type, const Ref<ISceneTaskObject>& taskObject) const;

private:
    std::string _id;
    TaskInfo _info;
    int _currentProgress = 0;
    int _targetProgress = 1;
    bool _isCompleted = false;
};

}  // namespace game
