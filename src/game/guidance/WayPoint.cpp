/*
 * Places and turns a single mark and plays its short life as one sequence of scales: up from zero,
 * a pause, and back to zero.
 */
#include "game/guidance/WayPoint.h"

#include "game/config/GameConfig.h"
#include "game/guidance/WayPointerConfig.h"

namespace game {

REGISTER_TYPE(WayPoint);
REGISTER_TYPE(WaypointPoolData);

void WayPoint::SetAt(Vector3 position) { Owner().Transform().SetPosition(position); }
void WayPoint::LookAt(Vector3 point) { Owner().Transform().LookAt(point); }
Quaternion WayPoint::Rotation() const { return Owner().Transform().Rotation(); }
void WayPoint::SetRotation(Quaternion rotation) { Owner().Transform().SetRotation(rotation); }

Tween WayPoint::PlayShowAnimation() {
    const WayPointerConfig& config = *GameConfig::Instance->WayPointer;
    // Ends a former run before the scale is reset, or two sequences would pull at the same
    // transform.
    KillAnimation();
    Transform& transform = Owner().Transform();
    transform.SetLocalScale(Vector3::Zero);
    _seq = NewSequence()
               .Append(Tween::Scale(transform, config.ShowScaleCoef, config.ShowInDuration).SetEase(config.ShowInCurve))
               .AppendInterval(config.ShowPauseDelay)
               .Append(Tween::Scale(transform, 0, config.ShowOutDuration).SetEase(config.ShowOutCurve));
    // The caller can wait for its end, while the kept handle lets KillAnimation stop it.
    return _seq;
}

}  // namespace game
