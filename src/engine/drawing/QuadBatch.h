#pragma once

#include "engine/math/Color.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Rect.h"
#include "engine/objects/Object.h"

#include <array>
#include <optional>

namespace engine {

class Material;
class Texture;

struct QuadCorner {
    Vector2 Position;
    Vector2 Uv;
    Color Tint;
};

/// Draws flat pictures in the order given; neighbours with the same texture and material go to the graphics card
/// together. Handed out by Drawing's events, for the length of the call. Textures and materials must live until the end
/// of it.
class QuadBatch {
public:
    /// From the coordinates of the following quads to window pixels, or to the world for a batch that is drawn with the
    /// scene.
    void SetPlace(const Matrix4& place);
    /// Cuts the following quads; in their coordinates, like them.
    void SetClip(const std::optional<Rect>& clip);
    /// None: the texture with its tint. Other materials find the texture as `_MainTex`.
    void SetMaterial(const Material* material);

    void Add(const Texture& texture, const Rect& place, const Rect& uv, Color tint);
    /// Bottom left, top left, top right, bottom right.
    void Add(const Texture& texture, const std::array<QuadCorner, 4>& corners);
};

}  // namespace engine
