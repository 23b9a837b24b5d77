#pragma once

#include "engine/events/Event.h"
#include "game/Engine.h"

namespace engine {
class Transform;
}

namespace game {

/// What the arrows of tasks may point at.
class IWaypointTarget {
public:
    virtual ~IWaypointTarget() = default;
    /// It is gone: broken, collected or dead. Told with itself.
    Event<Ref<IWaypointTarget>> OnDeactivateAsWaypointTarget;

    virtual Ref<Transform> GetTransform() const = 0;
    virtual bool IsAvailable() const = 0;
};

}  // namespace game
