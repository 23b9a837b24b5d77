#pragma once

#include "engine/objects/Object.h"
#include "game/Engine.h"

#include <string>

namespace engine {
class Transform;
}

namespace game {

class ToolData;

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
    /// Flights of the camera to what a task is about.
    struct Observe {
        struct OnTaskObserve {};
        struct OnTaskObserveStart {};
        struct OnTaskObserveComplete {};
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
