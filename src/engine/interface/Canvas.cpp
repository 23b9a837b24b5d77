/*
 * Fits root canvases to the screen or to their camera and converts between pixels, the world and a
 * rectangle's plane. Place does the fitting: it derives how many pixels a canvas unit covers, sets
 * the size from that and then the pose. It runs after the setters that affect it, when a canvas is
 * enabled, and for all enabled canvases when the screen or the cameras change. These are kept in
 * Living, whose order also decides who lies above within a layer.
 */
#include "engine/interface/Canvas.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/screen/Screen.h"

namespace engine {

DEFINE_REFLECTION(Canvas, NoBase, _mode, _camera, _planeDistance, _referenceSize, _match, _leastWidth, _overrideSorting,
                  _sortingOrder)
REGISTER_TYPE(Canvas);

namespace {

// A field of view of 60 degrees shows about 11.55 units at distance 10: 2 * tan(30°) * 10.
float HeightOfView(const Camera& camera, float distance) {
    return 2 * std::tan(camera.FieldOfView() * DegreesToRadians / 2) * distance;
}

}  // namespace

std::vector<Canvas*>& Canvas::Living() {
    static auto& canvases = *new std::vector<Canvas*>;  // canvases may die after all static objects have gone
    return canvases;
}

Vector2 Canvas::ScreenSize() {
    const Screen* screen = Screen::Current();
    // Without a screen the default reference size stands in, which makes a unit one pixel.
    return screen ? static_cast<Vector2>(screen->Size()) : Vector2{1920, 1080};
}

Canvas::Canvas() = default;
// Covers a canvas that dies while still listed; FollowCameras would otherwise call a dead one.
Canvas::~Canvas() { std::erase(Living(), this); }

void Canvas::SetMode(CanvasMode mode) {
    _mode = mode;
    Place();
}

void Canvas::SetCamera(const Ref<::engine::Camera>& camera) {
    _camera = camera;
    Place();
}

void Canvas::SetPlaneDistance(float distance) {
    _planeDistance = distance;
    Place();
}

void Canvas::SetReferenceSize(Vector2 size) {
    _referenceSize = size;
    Place();
}

void Canvas::SetMatch(float match) {
    _match = match;
    Place();
}

void Canvas::SetOverrideSorting(bool override) {
    if (_overrideSorting == override) return;
    MarkForRedraw();  // the canvas around it, on one side of the change or the other
    _overrideSorting = override;
    MarkForRedraw();
}

Canvas* Canvas::Outer() const {
    const RectTransform* above = Element().RectAbove();
    return above ? above->Canvas() : nullptr;
}

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    while (const Canvas* outer = root->Outer()) root = outer;
    return *root;
}

Ref<Camera> Canvas::CameraInUse() const {
    // Mode and camera come from the root, so an inner canvas's own settings for them have no
    // effect here.
    const Canvas& root = Root();
    if (root._mode == CanvasMode::Overlay) return {};
    return root._camera.Or(Camera::Main());
}

float Canvas::PlaneDistance() const {
    if (_planeDistance > 0) return _planeDistance;
    const Ref<::engine::Camera> camera = CameraInUse();
    return (camera ? camera->NearClip() : 0) + 1;
}

void Canvas::Place() const {
    // What isn't in a scene yet may still get a canvas around it.
    if (_mode == CanvasMode::World || !Owner().IsInScene() || Outer()) return;
    const Vector2 screen = ScreenSize();
    // Pixels per unit. An upright screen of 1080x1920 with the defaults gets 1920 / 1080 = 1.78,
    // so the canvas is 607.5 units wide and 1080 high. With a _leastWidth of 900 the next line
    // lowers that to 1080 / 900 = 1.2, and it becomes 900x1600.
    float unit = std::pow(screen.X / _referenceSize.X, 1 - _match) * std::pow(screen.Y / _referenceSize.Y, _match);
    if (_leastWidth > 0) unit = std::min(unit, screen.X / _leastWidth);
    // Zero in the screen's or the reference size can lead to 0, infinity or NaN; the canvas then
    // keeps its last size and pose.
    if (!std::isfinite(unit) || unit <= 0) return;

    RectTransform& rect = Element();
    const Vector2 middle{0.5f, 0.5f};
    rect.SetAnchors(middle, middle);
    rect.SetPivot(middle);
    rect.SetSize(screen / unit);

    // The Overlay pose: the centre in the middle of the screen and a unit as large as its pixels,
    // which makes world positions pixels.
    WorldPose pose{{screen.X / 2, screen.Y / 2, 0}, Quaternion::Identity, Vector3::One * unit};
    if (_mode == CanvasMode::Camera) {
        const Ref<::engine::Camera> camera = CameraInUse();
        if (!camera) return;  // it keeps its last pose
        const Transform& eye = camera->Owner().Transform();
        const float distance = PlaneDistance();
        pose.Rotation = eye.Rotation();
        pose.Position = eye.Position() + pose.Rotation * (Vector3::Forward * distance);
        // Stretches the canvas to the height of the view at that distance. It divides by the size
        // set above, so the size has to come first.
        pose.Scale = Vector3::One * (HeightOfView(*camera, distance) / rect.Size().Y);
    }
    const WorldPose present = rect.KeepPose();
    // FollowCameras comes through here for every enabled canvas; a pose that already fits isn't
    // written again.
    if (present.Position == pose.Position && Angle(present.Rotation, pose.Rotation) == 0 && present.Scale == pose.Scale)
        return;
    rect.RestorePose(pose);
}

void Canvas::FollowCameras() {
    for (Canvas* canvas : Living()) canvas->Place();
}

void Canvas::FollowScreen() {
    for (Canvas* canvas : Living()) {
        canvas->Place();
        canvas->MarkForRedraw();  // texts are drawn for the new size
    }
}

float Canvas::PixelsPerUnit() const {
    const Canvas& root = Root();
    constexpr float CloseUp = 2;  // fine enough for somebody who stands in front of it
    // For a root 1080 units high on a screen of 1440 pixels this is 1.33. World canvases have no
    // fixed size on the screen and use the constant.
    return root._mode == CanvasMode::World ? CloseUp : ScreenSize().Y / root.Element().Size().Y;
}

void Canvas::ForceUpdateAll() { LayoutPass::Run(); }

void Canvas::OnEnable() {
    // The handlers serve all canvases together, so only the first one enabled connects them.
    // Connected once for each canvas, they would draw the whole stack several times.
    static const bool isConnected = [] {
        Screen::OnResized.Add(Bind<&Canvas::FollowScreen>());
        Drawing::OnDrawOverlay.Add(Bind<&Canvas::DrawStack>());
        Drawing::OnDrawInScene.Add(Bind<&Canvas::DrawInScene>());
        return true;
    }();
    static_cast<void>(isConnected);
    Living().push_back(this);
    Place();
}

void Canvas::OnDisable() { std::erase(Living(), this); }

void Canvas::BringToFront() {
    // Only a canvas that was listed goes back in, so a disabled one isn't switched on by this.
    if (std::erase(Living(), this) > 0) Living().push_back(this);
}

Vector3 Canvas::ScreenToWorld(Vector2 pixels) const {
    const Ref<::engine::Camera> camera = CameraInUse();
    if (!camera) return {pixels.X, pixels.Y, 0};
    const RectTransform& root = Root().Element();
    Vector2 local;
    // Where the pixel's ray misses the root's plane, a point at the plane's distance from the
    // camera has to do.
    if (ToLocal(root, pixels, camera, local)) return root.ToWorldPoint({local.X, local.Y, 0});
    return camera->ScreenToWorld({pixels.X, pixels.Y, PlaneDistance()});
}

// Conversions

Vector2 ToScreen(const Ref<Camera>& camera, Vector3 world) {
    return camera ? camera->WorldToScreen(world).XY() : world.XY();
}

// Lays a line through the pixel, moves it into the rectangle's own space, where its plane is Z =
// 0, and cuts the two. From Z = -10 with a way of 2 that takes 5 steps. The result is written only
// on success.
bool ToLocal(const RectTransform& rect, Vector2 pixels, const Ref<Camera>& camera, Vector2& local) {
    Vector3 from{pixels.X, pixels.Y, 0};
    Vector3 to{pixels.X, pixels.Y, 1};
    if (camera) {
        from = camera->Owner().Transform().Position();
        to = camera->ScreenToWorld(to);
    }
    const Matrix4 toLocal = rect.WorldToLocal();
    from = toLocal.Point(from);
    const Vector3 way = toLocal.Point(to) - from;
    if (way.Z == 0) return false;
    const float steps = -from.Z / way.Z;
    // With a camera the line starts at the eye, so 0 or fewer steps lie behind it. Without one it
    // has no start, and the plane may lie on either side.
    if (!std::isfinite(steps) || (camera && steps <= 0)) return false;
    local = (from + way * steps).XY();
    return true;
}

bool Contains(const RectTransform& rect, Vector2 pixels, const Ref<Camera>& camera) {
    Vector2 local;
    return ToLocal(rect, pixels, camera, local) && rect.LocalRect().Contains(local);
}

}  // namespace engine
