/*
 * Keeps the enabled virtual cameras in one list, ranks them for the brains and turns each into a
 * picture. Place moves and turns the node towards its targets; Picture reads the node afterwards
 * and adds noise to the copy alone. Damping therefore builds on the node's last position and never
 * on the sway.
 */
#include "engine/cameras/VirtualCamera.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(VirtualCamera, NoBase, _priority, _channel, _lens, _follow, _lookAt)
DEFINE_REFLECTION(CameraFollowBody, NoBase, _offset, _damping)
DEFINE_REFLECTION(CameraNoise, NoBase, _amplitudeGain, _frequencyGain)
REGISTER_TYPE(VirtualCamera);
REGISTER_TYPE(CameraFollowBody);
REGISTER_TYPE(CameraNoise);

namespace {
std::vector<VirtualCamera*> enabled;
int lastRaised = 0;
}  // namespace

void VirtualCamera::OnEnable() {
    enabled.push_back(this);
    _raised = ++lastRaised;
    _isUnplaced = true;
}

void VirtualCamera::OnDisable() { std::erase(enabled, this); }

void VirtualCamera::SetPriority(int priority) {
    // Only a real increase counts. With A and B both at 10 and B enabled later, B wins; after A
    // goes to 11 and back to 10, A keeps its newer number and wins.
    if (priority > _priority) _raised = ++lastRaised;
    _priority = priority;
}

Ref<VirtualCamera> VirtualCamera::HighestOf(int channel) {
    VirtualCamera* highest = nullptr;
    for (VirtualCamera* camera : enabled) {
        if (camera->_channel != channel || camera->IsDoomed()) continue;
        // Pairs compare priority first and the raise number only among equals; as no number is
        // given twice, there is no tie.
        const auto rank = [](const VirtualCamera& c) { return std::pair(c._priority, c._raised); };
        if (!highest || rank(*camera) > rank(*highest)) highest = camera;
    }
    return Ref<VirtualCamera>(highest);
}

void VirtualCamera::PlaceAll(int channel, float seconds) {
    for (VirtualCamera* camera : enabled) {
        if (camera->_channel == channel) camera->Place(seconds);
    }
}

void VirtualCamera::Place(float seconds) {
    Transform& node = Owner().Transform();
    const Ref<CameraFollowBody> body = Owner().Get<CameraFollowBody>();
    if (_follow && body && body->Enabled()) {
        const Vector3 target = _follow->Position();
        // The first placement jumps to the goal; damping would glide in from wherever the node
        // happened to stand.
        node.SetPosition(_isUnplaced ? target + body->Offset() : body->Approach(node.Position(), target, seconds));
    }
    // Comes after the move, because the direction depends on the new position.
    if (_lookAt) node.LookAt(_lookAt->Position());
    _isUnplaced = false;
}

void VirtualCamera::ForgetInvalidations(int channel) {
    for (VirtualCamera* camera : enabled) {
        if (camera->_channel == channel) camera->_isInvalid = false;
    }
}

CameraPicture VirtualCamera::Picture() const {
    const Transform& node = Owner().Transform();
    CameraPicture picture{.Position = node.Position(), .Rotation = node.Rotation(), .Lens = _lens};
    const Ref<CameraNoise> noise = Owner().Get<CameraNoise>();
    if (noise && noise->Enabled()) noise->AddTo(picture);
    return picture;
}

Vector3 CameraFollowBody::Approach(Vector3 position, Vector3 target, float seconds) const {
    constexpr float Rest = 0.01f;
    const Vector3 goal = target + _offset;
    const auto approach = [&](float from, float to, float damping) {
        // The share of the distance that remains is 0.01 to the power of seconds / damping. From 0
        // to 10 with damping 1, half a second leaves a tenth and gives 9. Two such steps leave
        // 0.01, just like one whole second, so the frame rate doesn't matter. Zero seconds change
        // nothing unless damping is 0.
        return damping > 0 ? to + (from - to) * std::pow(Rest, seconds / damping) : to;
    };
    return {approach(position.X, goal.X, _damping.X), approach(position.Y, goal.Y, _damping.Y),
            approach(position.Z, goal.Z, _damping.Z)};
}

void CameraNoise::AddTo(CameraPicture& picture) const {
    if (_amplitudeGain == 0) return;
    // Waves whose lengths have no common measure never seem to repeat.
    const float time = Clock::Time() * _frequencyGain;
    const auto sway = [&](float pace, float phase) {
        // The weights add up to 1, so the result stays within -1 and 1, and the constants below
        // are the most that one axis gets at a gain of 1.
        return std::sin(time * pace + phase) * 0.6f + std::sin(time * pace * 2.37f + phase * 3) * 0.4f;
    };
    constexpr float Metres = 0.03f;
    constexpr float Degrees = 0.6f;
    const Vector3 shift{sway(1.3f, 0), sway(1.7f, 1), sway(0.9f, 2)};
    const Vector3 turn{sway(1.9f, 3), sway(1.1f, 4), sway(0.7f, 5)};
    // The shift is along the camera's own axes, so it needs the rotation from before the turn
    // below.
    picture.Position += picture.Rotation * shift * (Metres * _amplitudeGain);
    picture.Rotation = picture.Rotation * Euler(turn * (Degrees * _amplitudeGain));
}

}  // namespace engine
