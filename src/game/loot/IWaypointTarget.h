#pragma once

namespace game {

/// The arrow of the guidance can point at it.
class IWaypointTarget {
public:
    virtual ~IWaypointTarget() = default;
    virtual Ref<Transform> GetTransform() const = 0;
    /// Now.
    virtual bool IsAvailable() const = 0;
    /// Broken, taken, dead, or gone in another way.
    Event<IWaypointTarget&> OnDeactivateAsWaypointTarget;
};

}  // namespace game
