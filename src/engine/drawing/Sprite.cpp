#include "engine/drawing/Sprite.h"

#include "engine/drawing/Texture.h"

namespace engine {

Bounds Sprite::LocalBounds() const {
    const Vector2 size = _size / _pixelsPerUnit;
    const Vector2 center{(0.5f - _pivot.X) * size.X, (0.5f - _pivot.Y) * size.Y};
    return {{center.X, center.Y, 0}, {size.X / 2, size.Y / 2, 0}};
}

Ptr<Sprite> MakeSprite(const Ptr<Texture>& texture) {
    if (!texture) return {};
    auto sprite = New<Sprite>();
    sprite->SetTexture(texture);
    sprite->SetSize({static_cast<float>(texture->Width()), static_cast<float>(texture->Height())});
    return sprite;
}

}  // namespace engine
