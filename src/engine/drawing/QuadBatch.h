#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/math/Rect.h"

namespace engine {

struct QuadCorner {
    Vector2 Position;
    Vector2 Uv;
    Color Tint;
};

/// Draws flat pictures in the order given; neighbours with the same texture and material go to the graphics card
/// together. Handed out by Drawing's events. What it is given must live until the end of the frame.
class QuadBatch {
public:
    /// From the coordinates of the following quads to window pixels, or to the world for a batch that is drawn with the
    /// scene.
    void SetPlace(const Matrix4& place) { _place = place; }
    /// Cuts the following quads; in their coordinates, like them.
    void SetClip(const std::optional<Rect>& clip) { _clip = clip; }
    /// None: the texture with its tint. Other materials find the texture as `_MainTex`.
    void SetMaterial(const Material* material) { _material = material; }

    void Add(const Texture& texture, const Rect& place, const Rect& uv, Color tint);
    /// Bottom left, top left, top right, bottom right. Any four corners without a hollow will do.
    void Add(const Texture& texture, const std::array<QuadCorner, 4>& corners);

    const DrawList& List() const { return _list; }

private:
    void AddWhole(const Texture& texture, std::span<const QuadCorner> corners);
    void AddCut(const Texture& texture, const std::array<QuadCorner, 4>& corners);

    Matrix4 _place;
    std::optional<Rect> _clip;
    const Material* _material = nullptr;
    DrawList _list;
};

}  // namespace engine
