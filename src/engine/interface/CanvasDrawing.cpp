/*
 * Keeps a picture of quads for a canvas in its own coordinates and puts it on the screen or into
 * the scene. Both drawing handlers first choose and sort the canvases that are shown, then give
 * each one's picture and place to the batch. The place is worked out for every drawing, while the
 * picture is painted again only when NeedsPicture finds a change. So moving a canvas or its camera
 * costs no new picture.
 */
#include "engine/drawing/Camera.h"
#include "engine/drawing/QuadBatch.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

// How canvases come to the screen: their order, their pictures and their places.

namespace engine {

void Canvas::MarkForRedraw() {
    Canvas* drawn = this;
    // A canvas without its own sorting is part of the picture of the one around it, so the mark
    // climbs to the first that overrides the sorting, or to the root.
    while (!drawn->_overrideSorting) {
        Canvas* outer = drawn->Outer();
        if (!outer) break;
        drawn = outer;
    }
    drawn->_isStale = true;
}

void Canvas::Watch(const Transform& transform) {
    // Keeps the state as it was painted; NeedsPicture compares it with the present one.
    _watched.push_back({&transform, transform.LocalMatrix(), transform.Owner().ChildCount()});
}

bool Canvas::IsShown() const {
    if (!IsActiveAndEnabled()) return false;
    // Starts at the canvas's own rectangle and climbs to the top: one parked rectangle or one
    // disabled canvas on the way hides it.
    for (const RectTransform* rect = &Element(); rect; rect = rect->RectAbove()) {
        if (rect->IsParked()) return false;
        const Canvas* canvas = rect->Parts().Canvas;
        if (canvas && !canvas->Enabled()) return false;
    }
    return true;
}

float Canvas::AlphaFromAbove() const {
    float alpha = 1;
    // Starts above the canvas, so a group on its own object isn't counted here. Two enabled groups
    // of 0.5 above it give 0.25.
    for (const RectTransform* rect = Element().RectAbove(); rect; rect = rect->RectAbove()) {
        const CanvasGroup* group = rect->Parts().Group;
        if (group && group->Enabled()) alpha *= group->Alpha();
    }
    return alpha;
}

bool Canvas::NeedsPicture(float alpha) const {
    const auto hasChanged = [](const Watched& seen) {
        // Whether the object still exists has to be asked first, as the rest reads from it.
        return !seen.Object || seen.Object->LocalMatrix().Values != seen.Place.Values ||
               seen.Object->Owner().ChildCount() != seen.ChildCount;
    };
    return _isStale || alpha != _drawnAlpha || std::ranges::any_of(_watched, hasChanged);
}

const CanvasPicture& Canvas::Picture() {
    const float alpha = AlphaFromAbove();
    if (NeedsPicture(alpha)) {
        // Cleared before painting, so that a mark set while painting still leads to a new picture
        // next time. The old lists go as well, or quads and watched objects would pile up.
        _isStale = false;
        _drawnAlpha = alpha;
        _picture.Quads.clear();
        _picture.HitAreas.clear();
        _watched.clear();
        Painter(*this, alpha, _picture).PaintAll();
    }
    return _picture;
}

std::vector<Ref<Canvas>> Canvas::Stack() {
    std::vector<Ref<Canvas>> stack;
    for (Canvas* canvas : Living()) {
        // Only a World root stands in the scene. A canvas inside it that overrides the sorting
        // joins the stack.
        const bool isInScene = !canvas->Outer() && canvas->_mode == CanvasMode::World;
        if (!isInScene && canvas->IsSorted() && canvas->IsShown()) stack.emplace_back(canvas);
    }
    // Has to be stable: equal orders keep the sequence of Living, by which the one shown last lies
    // on top.
    std::ranges::stable_sort(stack, {}, [](const Ref<Canvas>& canvas) { return canvas->SortingOrder(); });
    return stack;
}

std::vector<Ref<Canvas>> Canvas::InScene(Vector3 viewpoint) {
    std::vector<Ref<Canvas>> canvases;
    for (Canvas* canvas : Living()) {
        const bool isInScene = !canvas->Outer() && canvas->_mode == CanvasMode::World;
        if (isInScene && canvas->IsShown()) canvases.emplace_back(canvas);
    }
    const auto distance = [&](const Ref<Canvas>& canvas) { return Distance(canvas->Element().Position(), viewpoint); };
    std::ranges::sort(canvases, [&](const Ref<Canvas>& a, const Ref<Canvas>& b) {
        if (a->SortingOrder() != b->SortingOrder()) return a->SortingOrder() < b->SortingOrder();
        // The minus puts the farther one first: of distances 10 and 4, -10 comes before -4, and
        // the nearer is drawn over it. The id settles ties, so that equal distances don't flicker.
        return std::pair(-distance(a), a->InstanceId()) < std::pair(-distance(b), b->InstanceId());
    });
    return canvases;
}

Matrix4 Canvas::ToPixels() const {
    const Matrix4& toWorld = Element().LocalToWorld();
    const Ref<::engine::Camera> camera = CameraInUse();
    const Canvas& root = Root();
    if (!camera && root._mode == CanvasMode::Camera) {
        // Between two cameras it goes on filling the screen.
        const Vector2 center = ScreenSize() / 2;
        // Puts the root's centre in the middle of the screen at its resting scale; PlaceIn then
        // adds where this canvas lies within the root.
        const Matrix4 fill =
            Matrix4::From({center.X, center.Y, 0}, Quaternion::Identity, Vector3::One * PixelsPerUnit());
        return fill * Element().PlaceIn(root.Element());
    }
    if (!camera) return toWorld;
    // Of a plane that the camera sees straight on, a point and two directions say everything.
    constexpr float Far = 100;
    const auto pixelOf = [&](Vector3 point) {
        const Vector3 seen = camera->WorldToScreen(toWorld.Point(point));
        // A point behind the camera has no usable pixel, so it is sent far off the screen.
        return seen.Z > 0 ? seen.XY() : Vector2{-1e6f, -1e6f};
    };
    const Vector2 origin = pixelOf({0, 0, 0});
    // Pixels for one unit to the right: if the point 100 units away lies 150 pixels further, the
    // column gets 1.5.
    const Vector2 right = (pixelOf({Far, 0, 0}) - origin) / Far;
    const Vector2 up = (pixelOf({0, Far, 0}) - origin) / Far;
    Matrix4 toPixels;
    // Columns 0 and 1 hold the two directions, column 3 the shift to the origin.
    for (const auto& [column, part] : {std::pair(0, right), std::pair(1, up), std::pair(3, origin)}) {
        toPixels.At(0, column) = part.X;
        toPixels.At(1, column) = part.Y;
    }
    return toPixels;
}

void Canvas::DrawOn(QuadBatch& batch, const Matrix4& place) {
    batch.SetPlace(place);
    for (const Quad& quad : Picture().Quads) {
        batch.SetClip(quad.Clip);
        batch.SetMaterial(quad.Material.Get());
        const Vector2 low = quad.Uv.Min;
        const Vector2 high = quad.Uv.Max();
        // Corners run from the low one up, across and down again, and the texture coordinates
        // follow the same round. Each quad needs a texture, since it is dereferenced here.
        batch.Add(*quad.Texture, {{{quad.Corners[0], low, quad.Tint},
                                   {quad.Corners[1], {low.X, high.Y}, quad.Tint},
                                   {quad.Corners[2], high, quad.Tint},
                                   {quad.Corners[3], {high.X, low.Y}, quad.Tint}}});
    }
}

void Canvas::DrawStack(QuadBatch& batch) {
    for (const Ref<Canvas>& canvas : Stack()) canvas->DrawOn(batch, canvas->ToPixels());
}

void Canvas::DrawInScene(const ::engine::Camera& camera, QuadBatch& batch) {
    for (const Ref<Canvas>& canvas : InScene(camera.Owner().Transform().Position())) {
        // A camera draws only canvases on its layers. Several cameras share one picture, as
        // nothing in it depends on the viewer.
        if (camera.Layers().Has(canvas->Owner().Layer())) canvas->DrawOn(batch, canvas->Element().LocalToWorld());
    }
}

}  // namespace engine
