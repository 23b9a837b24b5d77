#pragma once

#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/interface/ElementPart.h"
#include "engine/interface/Quad.h"
#include "engine/interface/ScreenLayer.h"
#include "engine/math/Matrix4.h"

namespace engine {

class Camera;
class QuadBatch;
class Transform;

enum class CanvasMode : uint8_t {
    Overlay,  // positions in the world are pixels of the screen
    Camera,   // a plane in the scene that fills its camera's view
    World     // placed like any object
};
REFLECT_ENUM(CanvasMode, Overlay, Camera, World)

/// What interface elements are drawn on. The size of an Overlay or Camera canvas, in its own units, follows the screen;
/// with the defaults every screen is 1080 units high. Its local origin is the centre.
///
/// Overlay and Camera canvases form one stack, by their layers; of one layer, whoever was shown last lies above. World
/// canvases stand in the scene. A canvas inside another one is drawn at its place there, unless it overrides the
/// sorting: then it joins the stack, from wherever it is, and its ancestors' clips don't cut it. While a canvas is
/// disabled nothing on it is drawn or hit.
///
/// Only canvases with a PointerRaycaster of their own take pointer hits.
class Canvas final : public ElementPart {
public:
    Canvas();
    ~Canvas() override;

    CanvasMode Mode() const { return _mode; }
    void SetMode(CanvasMode mode);
    /// For Camera mode; none: the main camera.
    void SetCamera(const Ref<::engine::Camera>& camera);
    /// None for an Overlay canvas, whose positions are pixels already.
    Ref<::engine::Camera> CameraInUse() const;
    /// How far in front of the camera the canvas stands.
    float PlaneDistance() const;
    void SetPlaneDistance(float distance);
    Vector2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vector2 size);
    /// 0: the reference width is kept on every screen; 1: the height.
    float Match() const { return _match; }
    void SetMatch(float match);
    bool OverrideSorting() const { return _overrideSorting; }
    void SetOverrideSorting(bool override);
    int SortingOrder() const { return _sortingOrder.Order; }
    void SetSortingOrder(int order) { _sortingOrder.Order = order; }
    /// Above the others of its layer, as if it had only now been switched on.
    void BringToFront();

    /// The point of the canvas plane under a pixel.
    Vector3 ScreenToWorld(Vector2 pixels) const;

    /// Takes the size and the pose that the mode asks for. Happens by itself while the canvas is active.
    void Place() const;
    /// Runs the layout pass now.
    static void ForceUpdateAll();
    /// After the cameras: canvases in Camera mode take their camera's new pose.
    static void FollowCameras();

    // What drawing, hits and tests read.

    /// The canvas that decides mode, camera and size: this one, or the outermost around it.
    const Canvas& Root() const;
    /// The canvas around this one; null for a root.
    Canvas* Outer() const;
    /// Has a place of its own in the drawing order.
    bool IsSorted() const { return _overrideSorting || !Outer(); }
    /// Neither it nor anything above keeps it from being seen.
    bool IsShown() const;
    /// All that is on it, in its own coordinates. Made anew only after a change.
    const CanvasPicture& Picture();
    /// The stack, back to front.
    static std::vector<Ref<Canvas>> Stack();
    /// Those that stand in the scene, in the order in which they are drawn.
    static std::vector<Ref<Canvas>> InScene(Vector3 viewpoint);
    /// From its coordinates to pixels of the screen.
    Matrix4 ToPixels() const;

    /// Of the screen, while the canvas is at rest.
    float PixelsPerUnit() const;
    /// An object without a rectangle tells nobody when it changes, so the canvas looks after it.
    void Watch(const Transform& transform);

    void MarkForRedraw();
    void Join(ElementParts& parts) override { parts.Canvas = this; }
    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(Canvas)

private:
    /// Those that are enabled; who was shown last is the last one.
    static std::vector<Canvas*>& Living();
    static Vector2 ScreenSize();
    static void FollowScreen();
    static void DrawStack(QuadBatch& batch);
    static void DrawInScene(const ::engine::Camera& camera, QuadBatch& batch);
    void DrawOn(QuadBatch& batch, const Matrix4& place);
    float AlphaFromAbove() const;
    bool NeedsPicture(float alpha) const;

    CanvasMode _mode = CanvasMode::Overlay;
    Optional<::engine::Camera> _camera;
    float _planeDistance = 0;  // 0: one metre behind the camera's near plane
    Vector2 _referenceSize{1920, 1080};
    float _match = 1;
    float _leastWidth = 0;  // upright screens show all smaller, until so many units fit from side to side
    bool _overrideSorting = false;
    ScreenLayer _sortingOrder;

    CanvasPicture _picture;
    struct Watched {
        Ref<const Transform> Object;
        Matrix4 Place;
        int ChildCount;
    };
    std::vector<Watched> _watched;
    float _drawnAlpha = 1;
    bool _isStale = true;
};

// The camera of these is the canvas's CameraInUse().

/// Without a camera x and y unchanged.
Vector2 ToScreen(const Ref<Camera>& camera, Vector3 world);
/// False: no point of the rectangle's plane is under the pixel, or it is behind the camera. Callers skip their step
/// then.
bool ToLocal(const RectTransform& rect, Vector2 pixels, const Ref<Camera>& camera, Vector2& local);
/// The left and bottom edges are inside, the right and top ones outside.
bool Contains(const RectTransform& rect, Vector2 pixels, const Ref<Camera>& camera);

}  // namespace engine
