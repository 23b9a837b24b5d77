/*
 * Flies between three virtual cameras by priority: the one to show gets the active priority, the
 * others the inactive one, and the camera brain blends between them. Opening and closing set the
 * length of that blend and wait as long. Going to a point's details and back only switches
 * priorities, so it uses the blend that was set last.
 */
#include "game/raids/map/planet/RaidMapTransitionController.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/screen/Screen.h"

namespace game {

DEFINE_REFLECTION(RaidMapTransitionController, NoBase, _entryVirtualCamera, _overviewVirtualCamera,
                  _detailsVirtualCamera, _activePriority, _inactivePriority, _openBlendDuration, _closeBlendDuration)
REGISTER_TYPE(RaidMapTransitionController);

namespace {

void Aim(VirtualCamera& camera, const Ref<Transform>& target) {
    camera.SetFollow(target);
    camera.SetLookAt(target);
}

}  // namespace

// Noted before OnUpdate writes to the same camera. Read back later, the angle would be widened
// again with each frame.
void RaidMapTransitionController::OnWake() { _overviewAngle = _overviewVirtualCamera->FieldOfView(); }

/// A narrow screen sees as much across as one of 4:3: else a raid to which a hand leads could lie beyond its edge.
void RaidMapTransitionController::OnUpdate() {
    const Vector2 size(Screen::Current()->Size());
    // At 4:3 or wider this is 1 and the angle stays. At 1000 by 1500 it is 4 * 1500 / (3 * 1000) =
    // 2. The tangent of the half angle is scaled, not the angle, so 60 degrees become about 98.
    const float narrow = std::max(1.f, 4 * size.Y / (3 * size.X));
    const float half = std::atan(std::tan(_overviewAngle / 2 * DegreesToRadians) * narrow);
    _overviewVirtualCamera->SetFieldOfView(2 * half * RadiansToDegrees);
}

void RaidMapTransitionController::SetBlend(float seconds) {
    const Ref<CameraBrain> brain = CameraBrain::For(*_entryVirtualCamera);
    if (!brain) return;
    brain->SetUnscaled(true);  // the game waits behind the map
    brain->SetDefaultBlend({seconds > 0 ? BlendStyle::EaseInOut : BlendStyle::Cut, seconds});
}

void RaidMapTransitionController::Activate(const Ref<VirtualCamera>& camera) {
    for (const Ref<VirtualCamera>& each : {_entryVirtualCamera, _overviewVirtualCamera, _detailsVirtualCamera}) {
        each->SetPriority(each == camera ? _activePriority : _inactivePriority);
    }
}

Task<> RaidMapTransitionController::FlyTo(Ref<VirtualCamera> camera, float seconds, CancelToken token) {
    // Before the switch, so that the flight begins with the right blend. At 0 seconds it is a cut
    // and the task ends without waiting.
    SetBlend(seconds);
    Activate(camera);
    if (seconds > 0) co_await Seconds(seconds, ClockKind::Unscaled).With(token);
}

void RaidMapTransitionController::PrepareOpenPose(const Ref<Transform>& raidAnchor) {
    if (raidAnchor) Aim(*_entryVirtualCamera, raidAnchor);
    SetBlend(0);
    Activate(_entryVirtualCamera);
}

Task<> RaidMapTransitionController::PlayOpenAsync(CancelToken token) {
    return FlyTo(_overviewVirtualCamera, _openBlendDuration, std::move(token));
}
Task<> RaidMapTransitionController::PlayCloseAsync(CancelToken token) {
    return FlyTo(_entryVirtualCamera, _closeBlendDuration, std::move(token));
}

void RaidMapTransitionController::EnterPointDetails(const Ref<Transform>& pointAnchor) {
    Aim(*_detailsVirtualCamera, pointAnchor);
    Activate(_detailsVirtualCamera);
}

void RaidMapTransitionController::ExitPointDetails() {
    Aim(*_detailsVirtualCamera, {});
    Activate(_overviewVirtualCamera);
}

}  // namespace game
