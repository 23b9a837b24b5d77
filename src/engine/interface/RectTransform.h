#pragma once

#include "engine/data/Enum.h"
#include "engine/interface/ElementPart.h"
#include "engine/math/Rect.h"
#include "engine/objects/Transform.h"

namespace engine {

enum class Axis : uint8_t { X, Y };
REFLECT_ENUM(Axis, X, Y)

/// Common ways to tie a rectangle to its parent's: to a point of it, along an edge or a middle line, or to all of it.
enum class RectPlace : uint8_t {
    // clang-format off
    TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight,  // in the order of Alignment
    FillTop, FillMiddle, FillBottom,   // the parent's width
    FillLeft, FillCenter, FillRight,   // its height
    Fill
    // clang-format on
};
REFLECT_ENUM(RectPlace, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight, FillTop,
             FillMiddle, FillBottom, FillLeft, FillCenter, FillRight, Fill)

/// The transform of every interface element: a rectangle that is tied to that of its parent. The anchors are points of
/// the parent's rectangle, from (0, 0) bottom left to (1, 1) top right; where they differ the element stretches with
/// it.
///
/// All values are right at once after any write. Only what layout groups arrange waits for the layout pass.
class RectTransform final : public Transform {
public:
    /// Panels that follow something in the world wait here while it is out of sight: they are neither drawn nor hit.
    static constexpr Vector2 ParkingPlace{-100000, -100000};

    /// Anchors and pivot at once.
    void SetPlace(RectPlace place);
    Vector2 AnchorMin() const { return _anchorMin; }
    void SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, _anchorMax); }
    Vector2 AnchorMax() const { return _anchorMax; }
    void SetAnchorMax(Vector2 anchor) { SetAnchors(_anchorMin, anchor); }
    void SetAnchors(Vector2 min, Vector2 max);
    /// The point of the own rectangle that the position speaks of. Writing it moves the element.
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 pivot);

    /// Of the pivot, from the same point between the anchors.
    Vector2 AnchoredPosition() const { return _anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);
    /// The size, less that of the box between the anchors.
    Vector2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    /// From the lower left anchor to the lower left corner, and from the upper right anchor to the upper right corner.
    Vector2 OffsetMin() const { return _anchoredPosition - _sizeDelta * _pivot; }
    void SetOffsetMin(Vector2 offset);
    Vector2 OffsetMax() const { return _anchoredPosition + _sizeDelta * (Vector2::One - _pivot); }
    void SetOffsetMax(Vector2 offset);

    Vector2 Size() const;
    /// With the anchors as they are.
    void SetSize(Axis axis, float size);
    void SetSize(Vector2 size);
    /// Fills the parent, at scale 1.
    void Stretch();

    /// The pivot is at (0, 0).
    Rect LocalRect() const;
    /// Bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;
    /// The smallest upright rectangle around this one, in the other's coordinates.
    Rect BoundsIn(const RectTransform& other) const;
    /// Where the pivot is on the screen, in pixels, whatever the mode of the canvas.
    Vector2 ScreenPoint() const;
    bool IsParked() const { return _anchoredPosition == ParkingPlace; }

    // For the interface itself.

    /// From the own coordinates to those of the other.
    Matrix4 PlaceIn(const RectTransform& other) const;
    /// At this distance from the parent's left or top edge, which the anchors move to.
    void Place(Axis axis, float distance, float size);
    const ElementParts& Parts() const;
    /// The nearest canvas at or above the element that isn't destroyed; null when there is none.
    class Canvas* Canvas() const;
    /// The parent's; null when it has none.
    RectTransform* ParentRect() const;
    /// The nearest one above, past objects without.
    RectTransform* RectAbove() const;
    void MarkForRedraw() const;

    void ParentChanged() override;
    void ChildOrderChanged() override;
    void ComponentChanged(Component& component) override;
    void OnEnable() override;
    void OnDisable() override;
    void OnChildrenChanged() override;
    void OnLoaded() override;

    DECLARE_REFLECTION(RectTransform, Transform)

private:
    friend class LayoutPass;

    Vector3 CurrentLocalPosition() const override;
    void WriteLocalPosition(Vector3 position) override;
    void OnMoved() override;
    /// In the parent's coordinates, where the pivot lies without an anchored position.
    Vector2 AnchorPoint() const;
    /// Its size may have changed, and with it that of everything that stretches.
    void MarkResized();

    Vector2 _anchorMin{0.5f, 0.5f};
    Vector2 _anchorMax{0.5f, 0.5f};
    Vector2 _pivot{0.5f, 0.5f};
    Vector2 _anchoredPosition;
    Vector2 _sizeDelta{100, 100};

    mutable Vector2 _size;
    mutable bool _isSizeStale = true;
    mutable bool _arePartsKnown = false;
    mutable ElementParts _parts;
    mutable class Canvas* _canvas = nullptr;
    mutable uint32_t _canvasVersion = 0;  // of the hierarchy, when the canvas was looked up

    // What the layout pass keeps here.
    bool _isMarkedForLayout = false;
    bool _isMarkedAsResized = false;
    Vector2 _reportedSize{-1, -1};
    Vector2 _laidOutSize{-1, -1};
};

/// The rectangle of a scene object; null for other objects.
RectTransform* RectOf(const SceneObject& object);
inline RectTransform* RectOf(const Component& component) { return RectOf(component.Owner()); }

}  // namespace engine
