#pragma once

namespace game {

/// Plays one task at a time; TaskWindowPresenter says which, and when.
class ITaskWindowView {
public:
    virtual ~ITaskWindowView() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void OnTaskStart(ITask& task) = 0;
    virtual void OnTaskComplete(ITask& task) = 0;
    Event<> OnTaskStartAnimationEnd;
    Event<> OnTaskCompleteAnimationEnd;
};

}  // namespace game
