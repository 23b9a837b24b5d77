/*
 * Finds the zones that a camera looks at or stands in, at a fixed interval, and tells them so.
 * Refresh gathers them through See from a long ray and a small sphere round the camera, then
 * compares them with the previous round to tell those that dropped out.
 */
#include "game/guidance/worldhints/TimerHintZoneCameraDetector.h"

#include "game/guidance/worldhints/WorldTimerHintZone.h"

namespace game {

DEFINE_REFLECTION(TimerHintZoneCameraDetector, NoBase, _totalRayLength, _overlapRadius, _layers, _refreshInterval)
REGISTER_TYPE(TimerHintZoneCameraDetector);

void TimerHintZoneCameraDetector::OnEnable() {
    // Unscaled time keeps this going while the game's time is slowed or stopped.
    _refresh = Every(_refreshInterval, Bind<&TimerHintZoneCameraDetector::Refresh>(this), ClockKind::Unscaled);
}
void TimerHintZoneCameraDetector::OnDisable() {
    _refresh.Cancel();
    // No refresh follows to take the mark from these zones, so it is done here.
    for (const auto& zone : std::exchange(_seen, {})) {
        if (zone) zone->SetIsVisibleByCamera(false);
    }
}

// A ray doesn't hit what it starts in.
void TimerHintZoneCameraDetector::Refresh() {
    Physics* physics = Physics::Current();
    if (!physics) return;
    std::swap(_seen, _seenBefore);
    _seen.clear();
    const Transform& eye = Owner().Transform();
    const int hits = physics->RaycastAll(eye.Position(), eye.Forward(), _totalRayLength, _layers, _hits);
    for (int i = 0; i < hits; ++i) See(*_hits[i].Target);
    const int found = physics->OverlapSphere(eye.Position(), _overlapRadius, _layers, _colliders);
    for (int i = 0; i < found; ++i) See(*_colliders[i]);

    for (const auto& zone : _seen) zone->SetIsVisibleByCamera(true);
    // With A and B before and B and C now, B and C hear true and A hears false. A zone may be gone
    // since the last round, hence the null check.
    for (const auto& zone : _seenBefore) {
        if (zone && std::ranges::find(_seen, zone) == _seen.end()) zone->SetIsVisibleByCamera(false);
    }
}

void TimerHintZoneCameraDetector::See(const Collider& collider) {
    const auto zone = collider.Owner().Get<WorldTimerHintZone>();
    // The ray and the sphere can both meet the same zone.
    if (zone && std::ranges::find(_seen, zone) == _seen.end()) _seen.push_back(zone);
}

}  // namespace game
