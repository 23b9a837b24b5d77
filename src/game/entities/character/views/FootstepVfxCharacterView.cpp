/*
 * Answers each step event of the model with a particle effect at the front foot, a short delay
 * later. Zones enter and leave through the receiver interface, and the newest one still listed
 * chooses the effect for that foot. The resolver knows this receiver by its body collider, so
 * registering and unregistering must name the same one.
 */
#include "game/entities/character/views/FootstepVfxCharacterView.h"

#include "game/entities/character/views/MotionCharacterView.h"
#include "game/rendering/FXPoolProvider.h"

namespace game {

DEFINE_REFLECTION(FootstepVfxCharacterView, NoBase, _leftFootPoint, _rightFootPoint, _bodyCollider, _motion,
                  _leftFootRotationYOffset, _rightFootRotationYOffset, _spawnDelayAtMaxSpeed)
REGISTER_TYPE(FootstepVfxCharacterView);

void FootstepVfxCharacterView::FillUnset() {
    const auto foot = [this](const char* name) {
        const Ref<SceneObject> node = Owner().FindBelow(name, Inactive::Include);
        return node ? Ref<Transform>(node->Transform()) : nullptr;
    };
    if (!_leftFootPoint) _leftFootPoint = foot("Foot.L");
    if (!_rightFootPoint) _rightFootPoint = foot("Foot.R");
    if (!_bodyCollider) _bodyCollider = Owner().Get<Collider>();
    if (!_motion) _motion = Owner().Get<MotionCharacterView>();
}

void FootstepVfxCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStep, Bind<&FootstepVfxCharacterView::HandleStep>(this));
    if (_zoneResolver) _zoneResolver->Register(Ref<IFootstepVfxReceiver>(this), _bodyCollider);
}
void FootstepVfxCharacterView::OnUnsubscribeEvents() {
    if (_zoneResolver) _zoneResolver->Unregister(_bodyCollider);
    _zones.clear();
    _spawn.Cancel();
}

void FootstepVfxCharacterView::ExitZone(const Ref<IFootstepVfxZone>& zone) {
    // One entry goes per call, so a zone entered twice still counts after one exit. An unknown
    // zone changes nothing.
    const auto left = std::ranges::find(_zones, zone);
    if (left != _zones.end()) _zones.erase(left);
}

void FootstepVfxCharacterView::HandleStep() {
    // Empty references must go before back() is dereferenced below.
    std::erase(_zones, nullptr);
    if (_zones.empty() || _spawn.IsPending()) return;
    const bool isRight = Model->IsRightLegFront;
    const Ptr<ParticleSystem> vfx = _zones.back()->GetFootstepVfx(isRight);
    const Ref<Transform>& foot = isRight ? _rightFootPoint : _leftFootPoint;
    if (!vfx || !foot) return;

    const float turn = isRight ? _rightFootRotationYOffset : _leftFootRotationYOffset;
    // Just the yaw is kept, so the print lies level however the foot is tilted.
    const Quaternion flat = Euler(0, (foot->Rotation() * Euler(0, turn, 0)).Yaw(), 0);
    // The floor of 0.1 avoids dividing by zero and caps the wait: a delay of 0.1 s becomes 0.2 s
    // at half speed and 1 s at rest.
    const float slowness = 1 / Clamp(_motion ? _motion->SpeedCoef() : 1, 0.1f, 1.f);
    // Place and turn are taken now, so the effect stays where the foot was at the step, even if
    // she has moved on.
    _spawn = After(_spawnDelayAtMaxSpeed * slowness,
                   Bind(this, [vfx, place = foot->Position(), flat] { PooledVfxSpawner::Play(vfx, place, flat); }));
}

}  // namespace game
