#pragma once

namespace game {

/// Who wants the guidance trail. The higher one gets it.
enum class WaypointClaimPriority {
    AutoTaskObject,    // a hint that comes by itself
    ResourceFollow,    // what the player searches
    ManualTaskObject,  // the task that she picked by hand
};

/// The trail leads to one place at a time, though several want it.
class IWaypointArbiter {
public:
    virtual ~IWaypointArbiter() = default;
    /// Replaces the former target of that priority. Without a target it is a release.
    virtual void Claim(WaypointClaimPriority priority, const Ref<Transform>& target) = 0;
    virtual void Release(WaypointClaimPriority priority) = 0;
    virtual void ReleaseAll() = 0;
};

}  // namespace game
