#pragma once

#include "engine/interface/Quad.h"
#include "engine/math/Matrix4.h"

namespace engine {

class Canvas;
class Graphic;
class RectTransform;
class SceneObject;
struct ElementParts;

/// Makes the picture of one canvas. Graphics hand over their quads in their element's own coordinates; place, clip and
/// the opacity of groups come on top of that.
class Painter {
public:
    Painter(Canvas& canvas, float alpha, CanvasPicture& picture);
    void PaintAll();

    void Add(const Rect& place, const Rect& uv, const Color& tint, const Ptr<Texture>& texture);
    /// Bottom left, top left, top right, bottom right.
    void Add(const std::array<Vector2, 4>& corners, const Rect& uv, const Color& tint, const Ptr<Texture>& texture);
    /// How many pixels of the screen a unit of the element covers; roughly, so that it seldom changes while something
    /// grows or shrinks.
    float PixelsPerUnit() const;

private:
    struct Surroundings {
        Matrix4 Place;  // from the element to the canvas
        float Alpha = 1;
        std::optional<Rect> Clip;
    };
    void PaintBelow(const SceneObject& object, const Surroundings& around);
    void Paint(const RectTransform& rect, Surroundings around);
    void PaintGraphic(const ElementParts& parts);
    Vector2 ToCanvas(const Matrix4& place, Vector2 point) const;
    std::array<Vector2, 4> CornersOnCanvas(const RectTransform& rect, const Matrix4& place) const;

    Canvas& _canvas;
    CanvasPicture& _picture;
    float _pixelsPerUnit;         // of the canvas
    std::optional<Vector3> _eye;  // of the camera, in the canvas's coordinates

    // Of the element that is being painted.
    Surroundings _around;
    Ptr<Material> _material;
    Color _stateTint;
    Vector2 _shadowOffset;
    std::optional<Color> _shadowColor;
};

}  // namespace engine
