#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/math/Color.h"

namespace engine {

class Sprite;

/// A picture in the scene, in the object's plane of x and y.
class SpriteRenderer final : public Renderer {
public:
    const Ptr<::engine::Sprite>& Sprite() const { return _sprite; }
    void SetSprite(Ptr<::engine::Sprite> sprite) { _sprite = std::move(sprite); }
    ::engine::Color Color() const { return _color; }
    void SetColor(::engine::Color color) { _color = color; }
    /// Higher ones are drawn later, whatever their distance.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    Bounds WorldBounds() const override;
    void Draw(DrawList& list) const override;

    DECLARE_REFLECTION(SpriteRenderer, Renderer)

private:
    Ptr<::engine::Sprite> _sprite;
    ::engine::Color _color;
    int _sortingOrder = 0;
};

}  // namespace engine
