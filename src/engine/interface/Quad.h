#pragma once

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/objects/Object.h"

namespace engine {

class Graphic;
class Material;
class Texture;

/// One flat picture of a canvas, in the canvas's coordinates.
struct Quad {
    std::array<Vector2, 4> Corners;  // bottom left, top left, top right, bottom right
    Rect Uv;
    Color Tint;  // with the opacity of all groups above
    std::optional<Rect> Clip;
    Ptr<engine::Texture> Texture;
    Ptr<engine::Material> Material;  // none: the texture with its tint
};

/// Where a graphic can be hit, whether there is something to see or not.
struct HitArea {
    Ref<Graphic> Target;
    std::array<Vector2, 4> Corners;
    std::optional<Rect> Clip;

    /// The left and bottom edges are inside, the right and top ones outside.
    bool Contains(Vector2 point) const;
};

/// What a canvas shows, back to front.
struct CanvasPicture {
    std::vector<Quad> Quads;
    std::vector<HitArea> HitAreas;
};

}  // namespace engine
