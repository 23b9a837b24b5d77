#pragma once

#include "game/guidance/WayPoint.h"
#include "game/guidance/WayPointerController.h"

namespace game {

/// Finds the way from the hero to the target, again whenever a trail is over.
class SeekerWayPointerView final : public WayPointerView {
public:
    void Construct(Ref<PlayerCharacterController> character) { _character = std::move(character); }

    void OnSubscribeEvents() override;
    void FillUnset() override;
    DECLARE_REFLECTION(SeekerWayPointerView)

private:
    void StartLoop(const Ref<Transform>& target);
    void SeekPath();
    void OnPathFound(const Path& path);

    Ref<PathSeeker> _seeker;
    Ref<PlayerCharacterController> _character;
    Ref<Transform> _pathTarget;
};

/// Lays the marks along the way and lets them pop up one after the other.
class PointsWayPointerView final : public WayPointerView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

private:
    void OnPathCompleted(const Path& path);
    Routine ShowPath();
    void RemoveTrail();

    std::vector<Ref<WayPoint>> _points;
    RoutineHandle _pathShowAnimation;
};

/// Keeps the marks that aren't in use.
class PointsContainerWayPointerView final : public WayPointerView {
public:
    void OnInitializing() override;
    DECLARE_REFLECTION(PointsContainerWayPointerView)

private:
    Ref<WayPoint> TakePoint() { return _pool->GetPooledObject(); }
    void ReturnPoint(const Ref<WayPoint>& point) { _pool->SetPooledObject(point); }

    Ptr<WaypointPoolData> _data;
    Ref<PoolParent> _parent;
    Ptr<WaypointsPoolObject> _pool;
};

}  // namespace game
