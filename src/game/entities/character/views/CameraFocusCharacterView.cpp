/*
 * Moves the point that the camera follows. Events only change the inputs: the speed, the
 * joystick's push, the list of zones and whether she was just placed. Each late update turns these
 * into a wanted offset from the hero, smooths it, and lets the point chase her position plus that
 * offset. A zone goes before enemies, and enemies before the plain lead ahead of her. Without a
 * camera container the point stays empty and the late update does nothing, but requests for the
 * joystick's direction are still answered.
 */
#include "game/entities/character/views/CameraFocusCharacterView.h"

#include "engine/physics/RigidBody.h"
#include "game/config/GameConfig.h"
#include "game/core/MathHelpers.h"
#include "game/entities/character/CameraConfig.h"
#include "game/entities/character/views/FightCameraDistance.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/enemies/IEnemyRegistry.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/cameras/CameraFocus.h"

namespace game {

DEFINE_REFLECTION(CameraFocusCharacterView, NoBase, _characterRb, _leadDistance, _obstacleStretchDistance, _offsetPace,
                  _stuckVelocityThreshold)
REGISTER_TYPE(CameraFocusCharacterView);

namespace {

const CameraConfig& Config() { return *GameConfig::Instance->Camera; }

/// The joystick's direction on the ground, as the camera sees it.
Vector3 CameraRelativeDirection(Vector3 direction) {
    // Without a camera the direction is returned as it came.
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return direction;
    const Transform& view = camera->Owner().Transform();
    // Flattened first, then brought back to length 1: a camera that looks 60 degrees down has a
    // flat forward of only 0.5, and a stick pushed forward would otherwise count half as much as
    // one pushed sideways.
    return WithY(view.Forward(), 0).Normalized() * direction.Z + WithY(view.Right(), 0).Normalized() * direction.X;
}

/// Follows a target that moved evenly meanwhile, with a speed that grows with the distance. Exact for any length of the
/// frame: a long one would otherwise shift the picture against what it shows.
Vector3 Follow(Vector3 position, Vector3 targetBefore, Vector3 target, float pace) {
    const float passed = pace * Clock::Delta();
    // With a pace or a frame time near zero the division below would blow up, and the point would
    // hardly move anyway.
    if (passed < 1e-4f) return position;
    // How far the point trails behind a steadily moving target in the long run: the target's speed
    // divided by the pace. It is zero for a target that stands.
    const Vector3 lag = (target - targetBefore) / passed;
    // The difference from that steady trail fades exponentially. With a target going from 0 to 1,
    // passed = 1 and the position at 0, the lag is 1 and the result is 1 - 1 + 1 * 0.37 = 0.37.
    return target - lag + (position - targetBefore + lag) * std::exp(-passed);
}

/// An upright picture ends soon beside her. How far the camera stands: in times of the usual distance.
Vector3 KeepHerInPicture(Vector3 lean, float distance) {
    if (const Ref<Camera> camera = Camera::Main()) {
        // With an aspect of 0.5 and the usual distance of 1 the limit is 2 to either side. Only X
        // is limited here.
        const float beside = 4 * distance * camera->Aspect();
        lean.X = std::clamp(lean.X, -beside, beside);
    }
    return lean;
}

}  // namespace

void CameraFocusCharacterView::FillUnset() {
    if (!_characterRb) _characterRb = Owner().GetAbove<RigidBody>(Inactive::Include);
}

void CameraFocusCharacterView::Construct(Optional<CameraContainer> cameraContainer, Optional<IEnemyRegistry> enemies) {
    _enemies = enemies;
    if (!cameraContainer) return;
    _cameraContainer = *cameraContainer;
    // The point is found through the camera that already follows it, so that camera needs its
    // follow target before Construct runs.
    _cameraFocusPoint = _cameraContainer.FollowingCamera->Camera()->Follow()->Owner().Get<CameraFocusPoint>();
}

void CameraFocusCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStartMove, Bind<&CameraFocusCharacterView::OnMove>(this));
    // Motion during an attack sets the same speeds as walking.
    subscriptions.Add(Model->OnStartAttackMotion, Bind<&CameraFocusCharacterView::OnMove>(this));
    subscriptions.Add(Model->OnStopMove, Bind<&CameraFocusCharacterView::OnStand>(this));
    subscriptions.Add(Model->OnStopAttackMotion, Bind<&CameraFocusCharacterView::OnStand>(this));
    subscriptions.Answer(Model->OnCameraRelativeDirectionRequest, Bind<&CameraRelativeDirection>());
    subscriptions.Add(Model->OnSetTo, Bind<&CameraFocusCharacterView::OnPlaced>(this));
    subscriptions.Add(Model->OnRotateTo, Bind<&CameraFocusCharacterView::OnRotateTo>(this));
    subscriptions.Add(Model->OnPlayerInputOver, Bind<&CameraFocusCharacterView::OnPlayerInputOver>(this));
    subscriptions.Add(Model->OnRestore, Bind<&CameraFocusCharacterView::HandleRestore>(this));
    subscriptions.Hear<CharacterEvents::OnEnteredInCameraFocusZone>(
        Bind<&CameraFocusCharacterView::OnEnteredZone>(this));
    subscriptions.Hear<CharacterEvents::OnExitCameraFocusZone>(Bind<&CameraFocusCharacterView::OnExitZone>(this));
    // Starts with the standing speed, and with _isPlaced cleared, so the first late update cuts to
    // her instead of gliding over from wherever the point was.
    OnStand();
    _isFollowing = true;
    _isPlaced = false;
}

void CameraFocusCharacterView::OnUnsubscribeEvents() { _isFollowing = false; }

void CameraFocusCharacterView::OnMove() { _speed = Config().MoveCameraConfig.FollowingSpeed; }
void CameraFocusCharacterView::OnStand() { _speed = Config().StayCameraConfig.FollowTargetSpeed; }
void CameraFocusCharacterView::OnRotateTo(Vector3 direction, float pressForce) {
    _push = direction.Normalized() * pressForce;
}
// Zones and push from before would go on pulling the picture, so both are dropped, and the next
// late update cuts.
void CameraFocusCharacterView::HandleRestore() {
    _zones.clear();
    _push = Vector3::Zero;
    OnStand();
    OnPlaced();
}
void CameraFocusCharacterView::OnExitZone(const CharacterEvents::OnExitCameraFocusZone& event) {
    // Removes every entry of that zone, so one exit ends it even if it was entered twice.
    std::erase(_zones, event.Zone);
}

Ref<Transform> CameraFocusCharacterView::ZoneTarget() {
    // Zones that are gone or have lost their target are removed first, so the last entry can be
    // used unchecked. Whoever enters A, then B, and leaves B sees A's target again.
    std::erase_if(_zones, [](const Ref<CameraFocusTrigger>& zone) { return !zone || !zone->FocusTarget(); });
    return _zones.empty() ? nullptr : _zones.back()->FocusTarget();
}

// Their middle, so that it stays with her when they come from all sides. Whoever only stands guard is no fight, and
// whoever falls is seen until he is gone: the end of a boss would lie behind the counters.
std::optional<Vector3> CameraFocusCharacterView::TowardsEnemies() const {
    constexpr float Sight = 20;  // they aren't in the picture yet
    if (!_enemies) return {};
    const bool isFighting = Model->IsFighting();
    Vector3 sum;
    int count = 0;
    for (const Ref<IEnemyDamageable>& enemy : _enemies->Enemies()) {
        if (!enemy || !enemy->IsActivated()) continue;
        // Measured flat on the ground, so height counts neither for the sight nor for the lean.
        const Vector3 way = WithY(enemy->GetPosition() - Owner().Transform().Position(), 0);
        // A living enemy counts as a guard while he aims slower than 1 and she isn't fighting;
        // once she fights, everyone active within sight counts.
        const bool isGuard = !isFighting && !enemy->IsDead() && enemy->GetAimVelocity().Length() < 1;
        if (way.Length() > Sight || isGuard) continue;
        sum += way;
        ++count;
    }
    if (count == 0) return {};
    // Half of the mean way, which is the middle between her and them: ways of (4, 0, 0) and (0, 0,
    // 8) add up to (4, 0, 8), and divided by 4 that gives (1, 0, 2).
    const Vector3 half = sum / static_cast<float>(2 * count);
    const float distance = FightCameraDistance::InFights();
    const float farthest = distance * (half.Z < 0 ? 4.5f : 3);  // the picture ends sooner below her
    // Shortens the lean without turning it: a half of (0, 0, 6) with a limit of 3 is scaled by
    // 0.5. The 0.01 avoids a division by zero when enemies on opposite sides cancel out.
    return KeepHerInPicture(half * std::min(1.f, farthest / std::max(half.Length(), 0.01f)), distance);
}

Vector3 CameraFocusCharacterView::WantedOffset() {
    // Standing still is slow as well, but then the push is zero once the input is over, so nothing
    // is stretched.
    const bool isStuck = _characterRb && _characterRb->Velocity().Length() < _stuckVelocityThreshold;
    const Vector3 stretch = isStuck ? _push * _obstacleStretchDistance : Vector3::Zero;
    const Transform& hero = Owner().Transform();
    if (const Ref<Transform> sight = ZoneTarget()) {
        // 0 would keep the picture on her, 1 would put it on the zone's target.
        const float share = Clamp01(Config().MoveCameraConfig.CameraTriggerFocusLerping);
        return KeepHerInPicture((sight->Position() - hero.Position()) * share, 1) + stretch;
    }
    if (const std::optional<Vector3> enemies = TowardsEnemies()) return *enemies + stretch;
    Vector3 lead = hero.Forward() * _leadDistance;
    // In an upright picture with an aspect of 0.5 a sideways lead of 1.2 shrinks to 0.6; a wide
    // picture keeps all of it.
    if (const Ref<Camera> camera = Camera::Main()) lead.X *= std::min(1.f, camera->Aspect());  // her crew is beside her
    return lead + stretch;
}

/// In the late update: she stands where this frame shows her, and the cameras move next.
void CameraFocusCharacterView::OnLateUpdate() {
    if (!_isFollowing || !_cameraFocusPoint) return;
    const Vector3 wanted = WantedOffset();
    // True once after subscribing, placing or restoring. Offset and speed are set at once as well,
    // or they would still glide from their old values after the cut.
    if (!std::exchange(_isPlaced, true)) {
        _offset = wanted;
        _presentSpeed = _speed;
        return CutTo(Owner().Transform().Position() + wanted);
    }
    // The wanted offset is given as its own former value because it jumps rather than moves
    // evenly. At a pace of 3 about 5 % of a difference is left after one second.
    _offset = Follow(_offset, wanted, wanted, _offsetPace);
    const Vector3 target = Owner().Transform().Position() + _offset;
    const Vector3 position = _cameraFocusPoint->GetWorldPosition();
    const float farthest = 2 * std::abs(_leadDistance);
    // The distance as a share of twice the lead, which is the input of the curve: 1.2 behind with
    // a lead of 1.2 gives 0.5. Without a lead the share is 0, so nothing is divided by zero.
    const float share = farthest > 0 ? Distance(position, target) / farthest : 0;
    constexpr float SpeedChange = 5;  // 1/s
    // After 0.2 s about 37 % of the difference from the new speed is left, whatever the frame
    // rate.
    _presentSpeed = Lerp(_speed, _presentSpeed, std::exp(-SpeedChange * Clock::Delta()));
    const float pace = Config().MoveCameraConfig.Curve.Evaluate(share) * _presentSpeed;
    _cameraFocusPoint->SetPosition(Follow(position, _lastTarget, target, pace));
    // Kept for the next frame, where Follow takes it as the start of the target's way.
    _lastTarget = target;
}

void CameraFocusCharacterView::CutTo(Vector3 target) {
    _cameraFocusPoint->Owner().Transform().SetPosition(target);
    // Otherwise the next Follow would take the jump for a very fast movement of the target.
    _lastTarget = target;
    for (const Ref<CameraController>& rig : {_cameraContainer.FollowingCamera, _cameraContainer.AttackCamera}) {
        // The rigs drop what they remember from before the cut, so they don't glide after the
        // point. Either may be missing.
        if (rig) rig->Camera()->InvalidatePreviousState();
    }
}

}  // namespace game
