/*
 * Walks the tree of one canvas, parents before children, and collects quads and hit areas in
 * canvas coordinates. Place, opacity and clip go down by value, so what an element changes reaches
 * those below it and not its siblings. Before a graphic draws, its surroundings, material and tint
 * are put into members, and Add reads them when the graphic calls back. The order of the lists is
 * the order of the walk.
 */
#include "engine/interface/graphics/Painter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Effects.h"
#include "engine/interface/graphics/Graphic.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// Without an overlap the size is zero instead of negative: 0..10 and 20..30 give a minimum of 20
// and a width of 0.
Rect Intersect(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.Min.X, b.Min.X), std::max(a.Min.Y, b.Min.Y)};
    const Vector2 max{std::min(a.Max().X, b.Max().X), std::min(a.Max().Y, b.Max().Y)};
    return {min, {std::max(max.X - min.X, 0.f), std::max(max.Y - min.Y, 0.f)}};
}

// The upright box around the corners; for a turned element it is larger than the element itself.
Rect BoundsOf(const std::array<Vector2, 4>& corners) {
    Vector2 min = corners[0];
    Vector2 max = corners[0];
    for (const Vector2 corner : corners) {
        min = {std::min(min.X, corner.X), std::min(min.Y, corner.Y)};
        max = {std::max(max.X, corner.X), std::max(max.Y, corner.Y)};
    }
    return {min, max - min};
}

// Rectangles that merely share an edge don't touch.
bool Touch(const Rect& a, const Rect& b) {
    return a.Min.X < b.Max().X && b.Min.X < a.Max().X && a.Min.Y < b.Max().Y && b.Min.Y < a.Max().Y;
}

// In the order that Add expects.
std::array<Vector2, 4> CornersOf(const Rect& rect) {
    const Vector2 max = rect.Max();
    return {rect.Min, {rect.Min.X, max.Y}, max, {max.X, rect.Min.Y}};
}

bool IsOn(const Component* part) { return part && part->Enabled(); }

}  // namespace

// Outside the camera mode, or without a camera, the eye stays unset and ToCanvas ignores depth.
Painter::Painter(Canvas& canvas, float alpha, CanvasPicture& picture)
    : _canvas(canvas), _picture(picture), _pixelsPerUnit(canvas.PixelsPerUnit()) {
    _around.Alpha = alpha;
    const bool isSeenStraightOn = canvas.Root().Mode() == CanvasMode::Camera;
    if (const Ref<Camera> camera = canvas.CameraInUse(); camera && isSeenStraightOn) {
        _eye = canvas.Element().ToLocalPoint(camera->Owner().Transform().Position());
    }
}

void Painter::PaintAll() { Paint(_canvas.Element(), _around); }

void Painter::PaintBelow(const SceneObject& object, const Surroundings& around) {
    object.ForEachChild([&](const SceneObject& child) {
        if (child.IsDoomed() || !child.IsActiveSelf()) return;
        const Transform& transform = child.Transform();
        Surroundings inner = around;
        // The child's own matrix is applied first, then that of its parents.
        inner.Place = around.Place * transform.LocalMatrix();
        if (const auto* rect = dynamic_cast<const RectTransform*>(&transform)) {
            Paint(*rect, inner);
        } else {
            _canvas.Watch(transform);
            PaintBelow(child, inner);
        }
    });
}

void Painter::Paint(const RectTransform& rect, Surroundings around) {
    const ElementParts& parts = rect.Parts();
    // Also true without any canvas; the painted canvas's own element skips the checks below.
    const bool isInner = parts.Canvas != &_canvas;
    // Returns before the children are visited, so everything below such a canvas is left out too.
    if (isInner && parts.Canvas && (!parts.Canvas->Enabled() || parts.Canvas->OverrideSorting())) return;
    if (isInner && rect.IsParked()) return;
    // Nested groups multiply: 0.5 within 0.5 gives 0.25.
    if (IsOn(parts.Group)) around.Alpha *= parts.Group->Alpha();

    // Done before the graphic, so that the element's own picture is clipped too. Further down a
    // clip can only shrink.
    if (IsOn(parts.Clip)) {
        const Rect clip = BoundsOf(CornersOnCanvas(rect, around.Place));
        around.Clip = around.Clip ? Intersect(*around.Clip, clip) : clip;
    }
    if (IsOn(parts.Graphic)) {
        // Added before opacity is looked at: a fully transparent graphic still has its hit area.
        _picture.HitAreas.push_back(
            {.Target = parts.Graphic, .Corners = CornersOnCanvas(rect, around.Place), .Clip = around.Clip});
        _around = around;
        if (around.Alpha > 0) PaintGraphic(parts);
    }
    PaintBelow(rect.Owner(), around);
}

// With a shadow the graphic draws twice, the shadow first so that it lies behind. The colour must
// be reset in between, since Add takes its presence as the sign that a shadow is being drawn.
void Painter::PaintGraphic(const ElementParts& parts) {
    const Graphic& graphic = *parts.Graphic;
    _stateTint = graphic.StateTint();
    _material = IsOn(parts.Effect) ? parts.Effect->MaterialInUse() : graphic.Material();
    if (IsOn(parts.Shadow)) {
        _shadowColor = parts.Shadow->Color();
        _shadowOffset = parts.Shadow->Offset();
        graphic.Draw(*this);
        _shadowColor.reset();
    }
    graphic.Draw(*this);
}

std::array<Vector2, 4> Painter::CornersOnCanvas(const RectTransform& rect, const Matrix4& place) const {
    std::array<Vector2, 4> corners = CornersOf(rect.LocalRect());
    for (Vector2& corner : corners) corner = ToCanvas(place, corner);
    return corners;
}

Vector2 Painter::ToCanvas(const Matrix4& place, Vector2 point) const {
    // Written out, since this is done for every corner of every letter.
    const auto part = [&](int row) {
        return place.At(row, 0) * point.X + place.At(row, 1) * point.Y + place.At(row, 3);
    };
    const Vector2 onCanvas{part(0), part(1)};
    // Without an eye the depth counts as 0, so the lines below may rely on the eye being set.
    const float depth = _eye ? part(2) : 0;
    if (depth == 0) return onCanvas;
    // What is turned out of the plane is seen in perspective: it is drawn where the eye sees it on the plane.
    const float share = _eye->Z / (_eye->Z - depth);
    // With the eye at Z -10, a point at depth 10 has a share of 0.5 and moves halfway towards the
    // eye's X and Y. At the eye's own depth the share is infinite, behind it negative; such points
    // stay where they are.
    return std::isfinite(share) && share > 0 ? _eye->XY() + (onCanvas - _eye->XY()) * share : onCanvas;
}

void Painter::Add(const Rect& place, const Rect& uv, const Color& tint, const Ptr<Texture>& texture) {
    Add(CornersOf(place), uv, tint, texture);
}

void Painter::Add(const std::array<Vector2, 4>& corners, const Rect& uv, const Color& tint,
                  const Ptr<Texture>& texture) {
    const Vector2 offset = _shadowColor ? _shadowOffset : Vector2::Zero;
    Quad quad{.Corners = {},
              .Uv = uv,
              .Tint = tint * _stateTint,
              .Clip = _around.Clip,
              .Texture = texture,
              .Material = _material};
    // The offset is added in the element's coordinates, so the shadow turns and grows with the
    // element.
    for (size_t i = 0; i < corners.size(); ++i) quad.Corners[i] = ToCanvas(_around.Place, corners[i] + offset);
    // The shadow's colour replaces the tint but keeps its opacity: 0.5 on a half transparent quad
    // gives 0.25.
    if (_shadowColor) quad.Tint = _shadowColor->WithAlpha(_shadowColor->A * quad.Tint.A);
    quad.Tint.A *= _around.Alpha;
    if (quad.Tint.A <= 0 || (quad.Clip && !Touch(*quad.Clip, BoundsOf(quad.Corners)))) return;
    _picture.Quads.push_back(std::move(quad));
}

// Doubles in steps up to 8 and never goes below 1. A scale of 3 gives 4, since 2 * 1.25 is still
// less than 3; a scale of 1.2 stays at 1.
float Painter::PixelsPerUnit() const {
    const Matrix4& place = _around.Place;
    const float scale = std::max(place.Direction(Vector3::Right).Length(), place.Direction(Vector3::Up).Length());
    constexpr float Tolerance = 1.25f;
    float factor = 1;
    while (factor * Tolerance < scale && factor < 8) factor *= 2;
    return _pixelsPerUnit * factor;
}

}  // namespace engine
