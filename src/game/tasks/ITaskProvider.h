#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

#include <string_view>

namespace game {

/// The chain of tasks that leads the player.
class ITaskProvider {
public:
    virtual ~ITaskProvider() = default;

    /// False for an empty id.
    virtual bool IsTaskCompleted(std::string_view /*taskId*/) const { return false; }
    /// The player is one task further.
    Event<> OnTaskIndexUpdate;

    /// Does nothing without a task, or with an empty id or action. Each action is called on its own.
    virtual void AddOnTaskCompleteAction(std::string_view taskId, Delegate<void()> action, bool removeAfterInvoke) = 0;
    /// The last one that was added; false if there is none.
    virtual bool RemoveOnTaskCompleteAction(std::string_view taskId, const Delegate<void()>& action) = 0;
    /// As if its end were reached.
    virtual void ForceCompleteCurrentTask() = 0;
};

}  // namespace game
