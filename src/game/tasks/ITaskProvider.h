#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

class ITaskFactory;

/// The chain of tasks that leads the player. What isn't overridden answers as if there were none.
class ITaskProvider {
public:
    virtual ~ITaskProvider() = default;

    /// None between two tasks.
    virtual ITask* CurrentTask() const { return nullptr; }
    /// 1 in a new game, and one more with each completed quest. In raids, too: their own steps don't count here.
    virtual int GlobalTaskIndex() const { return 1; }
    /// In any chain of the game. False for an empty id.
    virtual bool IsTaskCompleted(std::string_view /*taskId*/) const { return false; }

    // Whether it was done before anybody asked for it: that isn't shown, and brings nothing. What was asked for and
    // done elsewhere begins and ends like any other, in one frame.
    Event<ITask&, bool> OnTaskStart;
    Event<ITask&, bool> OnTaskComplete;
    // The player is one task further.
    Event<int> OnTaskIndexUpdateTo;
    Event<> OnTaskIndexUpdate;

    /// The chain of this location begins as soon as its scene is loaded.
    virtual void Setup(Ref<ITaskFactory> /*taskFactory*/, std::string /*locationId*/) {}
    virtual void SetPlayer(Ref<PlayerCharacterController> /*player*/) {}

    virtual void HintCurrentTask() {}
    /// As if its end were reached.
    virtual void ForceCompleteCurrentTask() {}

    /// Does nothing without a task, or with an empty id or action. Each action is called on its own.
    virtual void AddOnTaskCompleteAction(std::string_view /*taskId*/, Delegate<void()> /*action*/,
                                         bool /*removeAfterInvoke*/) {}
    /// The last one that was added; false if there is none.
    virtual bool RemoveOnTaskCompleteAction(std::string_view /*taskId*/, const Delegate<void()>& /*action*/) {
        return false;
    }

    /// Nothing for an unknown task.
    virtual ResourceCapacity GetTaskReward(std::string_view /*taskId*/) const { return {}; }
    virtual bool HasTaskReward(std::string_view /*taskId*/) const { return false; }
    /// Pays what is still owed for the task, and nothing a second time. Icons fly from there to its counter, if a place
    /// is given.
    virtual void GrantTaskReward(std::string_view /*taskId*/, std::optional<Vector3> /*fromPosition*/) {}
};

/// What the present task still needs. Nothing while its steps ask for nothing.
class ITaskResourceNeedProvider {
public:
    virtual ~ITaskResourceNeedProvider() = default;
    virtual bool IsResourceMissing(const Ptr<ResourceData>& resource) const = 0;
    /// Another one than `exclude`, if that is given. None if nothing is missing.
    virtual Ptr<ResourceData> TryGetFirstMissingResource(const Ptr<ResourceData>& exclude = nullptr) const = 0;
    virtual int GetMissingAmount(const Ptr<ResourceData>& resource) const = 0;
    virtual int GetRequiredCraftCount(std::string_view craftId) const = 0;
};

}  // namespace game
