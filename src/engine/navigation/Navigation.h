#pragma once

#include "engine/events/Delegate.h"
#include "engine/math/Bounds.h"
#include "engine/navigation/Path.h"

namespace engine {

namespace detail {
class NavigationWorld;
}

enum class Closeness {
    Straight,
    FromAbove  // compares x and z only; among floors at the same place the nearest height wins
};

/// Knows where one can walk in the running scene, and finds ways there. Without a graph in the scene nothing is near
/// and no path is found; callers then use positions as they are.
class Navigation final : public Object {
public:
    Navigation();
    ~Navigation() override;
    /// Null in programs without one.
    static Navigation* Current();

    /// From the scan at the scene's beginning until the scene goes.
    bool IsActive() const;
    /// None when no walkable point lies within the graph's MaxSnap.
    std::optional<Vector3> NearestWalkable(Vector3 point, Closeness closeness = Closeness::Straight) const;

    /// Something solid came into the box or leaves it. The ground there is scanned anew from the coming navigation
    /// phase on, against the colliders as they are by then.
    void UpdateArea(const Bounds& box);
    /// While it is on, updates are only collected; switching it off releases them together.
    void SetBatching(bool on);
    /// Also of collected ones.
    bool HasQueuedUpdates() const;
    bool IsUpdating() const;

    /// Answers exactly once, also with failure, in the next frame at the earliest.
    void RequestPath(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer);

    /// The walkable ground of a scene whose objects have just been enabled.
    static void ScanScene();
    /// Its phase of the frame: updates of the ground, searches and their answers, agents move.
    static void Advance();

    /// What the components of navigation live in.
    detail::NavigationWorld& World() const { return *_world; }

private:
    std::unique_ptr<detail::NavigationWorld> _world;
};

}  // namespace engine
