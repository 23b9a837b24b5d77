/*
 * Works out where an interface element lies from five stored values: two anchors, pivot, anchored
 * position and size delta. Their setters pass through Write and, only if something changed, mark
 * what depends on it, such as the sizes of stretched children, world places or the layout pass.
 * Size, parts and canvas are computed on first demand and then cached; the marks, ComponentChanged
 * and the hierarchy version make them stale. The callbacks at the end cover changes that come from
 * the scene instead of a setter.
 */
#include "engine/interface/RectTransform.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/Alignment.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"

namespace engine {

DEFINE_REFLECTION(RectTransform, Transform, _anchorMin, _anchorMax, _pivot, _anchoredPosition, _sizeDelta)
REGISTER_TYPE(RectTransform);
PROPERTY(RectTransform, AnchoredPosition, SetAnchoredPosition);
PROPERTY(RectTransform, SizeDelta, SetSizeDelta);

namespace {

Vector2 Between(Vector2 min, Vector2 max, Vector2 t) { return min + (max - min) * t; }
float& Part(Vector2& v, Axis axis) { return axis == Axis::X ? v.X : v.Y; }
bool IsSame(Vector2 a, Vector2 b) { return a.X == b.X && a.Y == b.Y; }

/// Writes a value that is finite and new.
bool Write(Vector2& field, Vector2 value, RectTransform& rect) {
    // A NaN is never equal to anything, so it gets past this line and is refused below; the field
    // then keeps its old value.
    if (IsSame(field, value)) return false;
    if (!std::isfinite(value.X) || !std::isfinite(value.Y)) {
        Log::Error("A rectangle that isn't finite was refused", Ref<Object>(rect));
        return false;
    }
    field = value;
    return true;
}

}  // namespace

RectTransform* RectOf(const SceneObject& object) { return dynamic_cast<RectTransform*>(&object.Transform()); }

void RectTransform::SetPlace(RectPlace place) {
    Vector2 min;
    Vector2 max = Vector2::One;
    if (place < RectPlace::FillTop) {
        // Works only while RectPlace begins with the nine points in the order of Alignment.
        min = max = PointOf(static_cast<Alignment>(place));
    } else if (place < RectPlace::FillLeft) {
        // Counts down from the top: FillTop gives 1, FillMiddle 0.5, FillBottom 0. X keeps 0 to 1,
        // the parent's whole width.
        min.Y = max.Y = 1 - 0.5f * static_cast<float>(static_cast<int>(place) - static_cast<int>(RectPlace::FillTop));
    } else if (place < RectPlace::Fill) {
        min.X = max.X = 0.5f * static_cast<float>(static_cast<int>(place) - static_cast<int>(RectPlace::FillLeft));
    }
    SetAnchors(min, max);
    // Halfway between the anchors: FillTop, with (0, 1) and (1, 1), gets the pivot (0.5, 1) and so
    // hangs from the top edge.
    SetPivot((min + max) / 2);
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    // Both are written before the test, since a short-circuiting "or" would leave the second
    // anchor unwritten whenever the first is new.
    const bool isMinNew = Write(_anchorMin, min, *this);
    const bool isMaxNew = Write(_anchorMax, max, *this);
    if (!isMinNew && !isMaxNew) return;
    MarkResized();
    MarkMoved();
    LayoutPass::Mark(*this);
}

void RectTransform::SetPivot(Vector2 pivot) {
    if (!Write(_pivot, pivot, *this)) return;
    // What lies inside is tied to the rectangle, which has moved against its own pivot.
    MarkMoved();
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    if (Write(_anchoredPosition, position, *this)) MarkMoved();
}

void RectTransform::SetSizeDelta(Vector2 delta) {
    if (!Write(_sizeDelta, delta, *this)) return;
    MarkResized();
    MarkMoved();
    LayoutPass::Mark(*this);
}

void RectTransform::SetOffsetMin(Vector2 offset) {
    // Moves the lower left corner and leaves the upper right one. With size 100, pivot 0.5 and
    // position 0 the offset is -50; setting -30 makes a step of 20, so size 80 and position 10,
    // and the upper offset stays 50.
    const Vector2 step = offset - OffsetMin();
    const Vector2 position = _anchoredPosition + step * (Vector2::One - _pivot);
    SetSizeDelta(_sizeDelta - step);
    SetAnchoredPosition(position);
}

void RectTransform::SetOffsetMax(Vector2 offset) {
    const Vector2 step = offset - OffsetMax();
    const Vector2 position = _anchoredPosition + step * _pivot;
    SetSizeDelta(_sizeDelta + step);
    SetAnchoredPosition(position);
}

RectTransform* RectTransform::ParentRect() const { return dynamic_cast<RectTransform*>(ParentTransform()); }

RectTransform* RectTransform::RectAbove() const {
    for (Ref<SceneObject> object = Owner().Parent(); object; object = object->Parent()) {
        if (RectTransform* rect = RectOf(*object)) return rect;
    }
    return nullptr;
}

Vector2 RectTransform::Size() const {
    if (_isSizeStale) {
        _size = _sizeDelta;
        if (!IsSame(_anchorMin, _anchorMax)) {
            // With anchors 0 and 1, a parent 300 wide and a delta of -40 this gives 260. Asking
            // the parent refreshes its size too, so a fresh stretched element has a fresh parent,
            // which MarkResized relies on. Under a parent without a rectangle the delta is the
            // whole size.
            if (const RectTransform* parent = ParentRect()) _size += parent->Size() * (_anchorMax - _anchorMin);
        }
        _isSizeStale = false;
    }
    return _size;
}

void RectTransform::SetSize(Axis axis, float size) {
    Vector2 delta = _sizeDelta;
    Vector2 present = Size();
    // Only the difference goes into the delta, so the anchors' share stays in: at a size of 260
    // with delta -40, asking for 200 gives -100.
    Part(delta, axis) += size - Part(present, axis);
    SetSizeDelta(delta);
}

void RectTransform::SetSize(Vector2 size) { SetSizeDelta(_sizeDelta + size - Size()); }

void RectTransform::Stretch() {
    SetAnchors(Vector2::Zero, Vector2::One);
    SetSizeDelta(Vector2::Zero);
    SetAnchoredPosition(Vector2::Zero);
    SetLocalScale(Vector3::One);
}

Rect RectTransform::LocalRect() const {
    const Vector2 size = Size();
    // Size (100, 50) and pivot (0.5, 1) give a minimum of (-50, -50): the rectangle hangs below
    // its pivot.
    return {-(size * _pivot), size};
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    const Rect rect = LocalRect();
    const Vector2 min = rect.Min;
    const Vector2 max = rect.Max();
    const Matrix4& place = LocalToWorld();
    return {place.Point({min.X, min.Y, 0}), place.Point({min.X, max.Y, 0}), place.Point({max.X, max.Y, 0}),
            place.Point({max.X, min.Y, 0})};
}

Matrix4 RectTransform::PlaceIn(const RectTransform& other) const {
    // By local values where that is possible: on its way through the world a canvas in front of a distant camera would
    // lose what a scroll view compares.
    Matrix4 place;
    const SceneObject* object = &Owner();
    for (; object && object != &other.Owner(); object = object->Parent().Get()) {
        place = object->Transform().LocalMatrix() * place;
    }
    // A null object means that the walk went past the topmost object without meeting the other,
    // which isn't an ancestor then.
    return object ? place : other.WorldToLocal() * LocalToWorld();
}

Rect RectTransform::BoundsIn(const RectTransform& other) const {
    const Matrix4 place = PlaceIn(other);
    const Rect rect = LocalRect();
    Vector2 min{INFINITY, INFINITY};
    Vector2 max{-INFINITY, -INFINITY};
    // All four corners count, because a turned rectangle can have any of them outermost.
    for (const Vector2 corner :
         {rect.Min, Vector2{rect.Min.X, rect.Max().Y}, rect.Max(), Vector2{rect.Max().X, rect.Min.Y}}) {
        const Vector3 point = place.Point({corner.X, corner.Y, 0});
        min = {std::min(min.X, point.X), std::min(min.Y, point.Y)};
        max = {std::max(max.X, point.X), std::max(max.Y, point.Y)};
    }
    return {min, max - min};
}

Vector2 RectTransform::ScreenPoint() const {
    const class Canvas* canvas = Canvas();
    if (canvas) canvas->Root().Place();  // one that is hidden hasn't followed its camera
    return ToScreen(canvas ? canvas->CameraInUse() : Ref<Camera>(), Position());
}

void RectTransform::Place(Axis axis, float distance, float size) {
    const bool isX = axis == Axis::X;
    Vector2 min = _anchorMin;
    Vector2 max = _anchorMax;
    Part(min, axis) = Part(max, axis) = isX ? 0 : 1;
    Vector2 delta = _sizeDelta;
    Part(delta, axis) = size;
    Vector2 position = _anchoredPosition;
    // Positions speak of the pivot, so its share of the size is added. For distance 20, size 100
    // and pivot 0.5, X becomes 70 and Y -70, as Y points up and is measured from the top anchor.
    Part(position, axis) = isX ? distance + size * _pivot.X : -distance - size * (1 - _pivot.Y);
    SetAnchors(min, max);
    SetSizeDelta(delta);
    SetAnchoredPosition(position);
}

Vector2 RectTransform::AnchorPoint() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return Vector2::Zero;
    const Rect around = parent->LocalRect();
    return around.Min + around.Size * Between(_anchorMin, _anchorMax, _pivot);
}

Vector3 RectTransform::CurrentLocalPosition() const {
    const Vector2 position = AnchorPoint() + _anchoredPosition;
    return {position.X, position.Y, _localPosition.Z};
}

void RectTransform::WriteLocalPosition(Vector3 position) {
    _localPosition.Z = position.Z;
    // The inverse of CurrentLocalPosition: X and Y live in the anchored position, only Z in the
    // local one.
    _anchoredPosition = position.XY() - AnchorPoint();
}

void RectTransform::OnMoved() {
    // The picture of a canvas is in its own coordinates: it moves as a whole.
    const class Canvas* own = Parts().Canvas;
    if (!own || !own->IsSorted()) MarkForRedraw();
}

void RectTransform::MarkResized() {
    if (_isSizeStale) return;  // then everything that depends on it is too
    _isSizeStale = true;
    LayoutPass::AddResized(*this);
    Owner().ForEachChild([](SceneObject& child) {
        RectTransform* rect = RectOf(child);
        // Equal anchors make the size independent of the parent, so the mark needn't go further
        // there.
        if (rect && !IsSame(rect->_anchorMin, rect->_anchorMax)) rect->MarkResized();
    });
}

const ElementParts& RectTransform::Parts() const {
    if (!_arePartsKnown) {
        _parts = {};
        _arePartsKnown = true;
        // Backwards, so that the first of a kind counts.
        const auto& components = Owner().Components();
        for (auto component = components.rbegin(); component != components.rend(); ++component) {
            if ((*component)->IsDoomed()) continue;
            if (auto* part = dynamic_cast<ElementPart*>(component->Get())) part->Join(_parts);
        }
    }
    return _parts;
}

Canvas* RectTransform::Canvas() const {
    // Holds until the hierarchy version changes; a null answer is kept as well. The recursion
    // fills the caches of the elements above on its way.
    if (_canvasVersion != HierarchyVersion()) {
        _canvas = Parts().Canvas;
        const RectTransform* above = _canvas ? nullptr : RectAbove();
        if (above) _canvas = above->Canvas();
        _canvasVersion = HierarchyVersion();
    }
    return _canvas;
}

void RectTransform::MarkForRedraw() const {
    if (!Owner().IsActive()) return;
    if (class Canvas* canvas = Canvas()) canvas->MarkForRedraw();
}

void RectTransform::ParentChanged() {
    Transform::ParentChanged();
    MarkResized();
    LayoutPass::Mark(*this);
}

void RectTransform::ChildOrderChanged() {
    LayoutPass::Mark(*this);
    MarkForRedraw();
}

void RectTransform::ComponentChanged(Component& component) {
    auto* part = dynamic_cast<ElementPart*>(&component);
    if (!part) return;
    _arePartsKnown = false;
    ElementParts changed;
    part->Join(changed);
    if (changed.Canvas) {
        // The picture changes in the canvas that was above so far, and in the one that is there from now on.
        MarkForRedraw();
        // Without this, elements below would go on using the canvas they have cached.
        MarkHierarchyChanged();
    }
    MarkForRedraw();
    LayoutPass::Mark(*this);
}

void RectTransform::OnEnable() {
    LayoutPass::AddResized(*this);
    LayoutPass::Mark(*this);
    MarkForRedraw();
}

void RectTransform::OnDisable() {
    // Told through the element above, since MarkForRedraw does nothing on an inactive object.
    if (RectTransform* above = RectAbove()) {
        LayoutPass::Mark(*above);
        above->MarkForRedraw();
    }
}

void RectTransform::OnChildrenChanged() {
    LayoutPass::Mark(*this);
    MarkForRedraw();
}

void RectTransform::OnLoaded() {
    // MarkResized returns at once on a stale size, and the flag starts out true. Cleared first, it
    // lets the mark reach the layout pass and the children.
    _isSizeStale = false;
    MarkResized();
    MarkMoved();
}

}  // namespace engine
