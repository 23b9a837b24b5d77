/*
 * Keeps track of the cameras and converts points between the world, the viewport and the screen.
 * Construction and destruction maintain one list, switching on and off the other; Main searches
 * the first, since it may have to return a camera that is off. View and Projection give the
 * matrices for drawing, while the point conversions work from the same angle and aspect without
 * the projection matrix.
 */
#include "engine/drawing/Camera.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/math/Numbers.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/screen/Screen.h"

namespace engine {

DEFINE_REFLECTION(Camera, NoBase, _isMain, _fieldOfView, _nearClip, _farClip, _layers, _depthTexture, _allowHdr, _clear,
                  _background, _target)
REGISTER_TYPE(Camera);

namespace {

std::vector<Camera*> cameras;  // all there are
std::vector<Camera*> active;

Vector2 ScreenSize() {
    const Screen* screen = Screen::Current();
    // Without a screen a size of 1920 by 1080 stands in, so the aspect is still defined.
    return screen ? static_cast<Vector2>(screen->Size()) : Vector2{1920, 1080};
}

/// A point in the camera's own plane has no place in the picture; it gets one far outside instead of none.
float Divisor(float depth) {
    constexpr float Smallest = 1e-4f;
    // Keeps the sign, so a point just behind stays behind: -0.00001 becomes -0.0001.
    return std::abs(depth) >= Smallest ? depth : std::copysign(Smallest, depth);
}

}  // namespace

Camera::Camera() { cameras.push_back(this); }
Camera::~Camera() { std::erase(cameras, this); }
void Camera::OnEnable() { active.push_back(this); }
void Camera::OnDisable() { std::erase(active, this); }
const std::vector<Camera*>& Camera::Active() { return active; }

// Searches in order of creation. The first active match ends the search; the first one that is off
// is only remembered. Doomed cameras and those outside a scene don't count, and without a match
// the reference is empty.
Ref<Camera> Camera::Main() {
    Camera* found = nullptr;
    for (Camera* camera : cameras) {
        if (!camera->_isMain || camera->IsDoomed() || !camera->Owner().IsInScene()) continue;
        if (camera->IsActiveAndEnabled()) return Ref<Camera>(camera);
        if (!found) found = camera;
    }
    return Ref<Camera>(found);
}

void Camera::SetTarget(Ptr<RenderTexture> target) { _target = std::move(target); }

float Camera::Aspect() const {
    if (_target) return static_cast<float>(_target->Width()) / static_cast<float>(_target->Height());
    const Vector2 size = ScreenSize();
    return size.X / size.Y;
}

Matrix4 Camera::View() const {
    const Quaternion turn = Owner().Transform().Rotation().Inverse();
    // Undoes the camera's place: moving back by the position and then turning back equals turning
    // by the inverse and adding the turned, negated position. The owner's scale is left out.
    return Matrix4::From(turn * -Owner().Transform().Position(), turn);
}

Matrix4 Camera::Projection() const {
    const float scale = 1 / std::tan(_fieldOfView * DegreesToRadians / 2);
    const float depth = _farClip - _nearClip;
    Matrix4 projection;
    projection.At(0, 0) = scale / Aspect();
    projection.At(1, 1) = scale;
    // Maps depth to -1 at the near plane and 1 at the far one after the division by w, which is
    // the depth itself. The two planes must differ.
    projection.At(2, 2) = (_farClip + _nearClip) / depth;
    projection.At(2, 3) = -2 * _farClip * _nearClip / depth;
    projection.At(3, 2) = 1;
    projection.At(3, 3) = 0;
    return projection;
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
    const Vector3 seen = View().Point(world);
    // The height of what is seen at that depth: at 60 degrees and 10 metres about 11.55, so a
    // point 5.77 above the axis lands at y = 1.
    const float height = 2 * std::tan(_fieldOfView * DegreesToRadians / 2) * Divisor(seen.Z);
    return {seen.X / (height * Aspect()) + 0.5f, seen.Y / height + 0.5f, seen.Z};
}

Vector3 Camera::ViewportToScreen(Vector3 viewport) const {
    const Vector2 size = ScreenSize();
    return {viewport.X * size.X, viewport.Y * size.Y, viewport.Z};
}

Vector3 Camera::WorldToScreen(Vector3 world) const { return ViewportToScreen(WorldToViewport(world)); }

// Undoes WorldToScreen for the same depth. At depth 0 each pixel gives the camera's own position.
Vector3 Camera::ScreenToWorld(Vector3 screen) const {
    const Vector2 size = ScreenSize();
    const float height = 2 * std::tan(_fieldOfView * DegreesToRadians / 2) * screen.Z;
    const Vector3 seen{(screen.X / size.X - 0.5f) * height * Aspect(), (screen.Y / size.Y - 0.5f) * height, screen.Z};
    const Transform& transform = Owner().Transform();
    return transform.Position() + transform.Rotation() * seen;
}

}  // namespace engine
