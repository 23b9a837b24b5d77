#pragma once

namespace game {

class ISceneTaskObject;

enum class TaskHintType {
    None = 0,
    Auto = 1,      // some time after a task began
    Manual = 2,    // the player asks
    Start = 3,     // the first one of a run
    Progress = 4,  // another step is next
    Retarget = 5,  // the same step, at another place
};

/// On the static hub: tasks and their steps ask to show the player where to go.
struct HintRequest {
    std::string ID;  // of the task
    TaskHintType HintType = TaskHintType::None;
    Ref<ISceneTaskObject> TaskObject;
};

// Who asks that the task window stays hidden, and takes that back. On the static hub.
struct TaskWindowHideRequest {
    std::string Source;
};
struct TaskWindowShowRequest {
    std::string Source;
};

struct TaskEvents {
    /// The trail on the ground. While it is deactivated, no start shows it.
    struct WayPoint {
        struct OnStartLoop {
            Ref<Transform> Target;
        };
        struct OnStopLoop {};
        struct OnActivateLoop {};
        struct OnLoopActivated {};
        struct OnStopAndDeactivateLoop {};
    };
    struct Observe {
        /// Whoever leads her asks the present task for its hint.
        struct OnTaskObserve {};
    };
    struct Task {
        /// After every change of the tool's level.
        struct OnToolUpgraded {
            Ptr<ToolData> Tool;
        };
    };
};

/// On the message bus.
struct TotalPowerTaskStartedMessage {
    std::string TaskId;
    int TargetPower = 0;
    bool IsAutoCompleted = false;
};

}  // namespace game
