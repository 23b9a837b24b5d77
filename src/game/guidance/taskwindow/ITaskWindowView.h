#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

namespace game {

class ITask;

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
