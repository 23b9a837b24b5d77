/*
 * Draws a sprite as one textured quad in its object's plane. Draw asks the DrawList for four
 * corners under a material, the sprite's picture and the sorting order, then fills them with the
 * sprite's bounds carried into the world.
 */
#include "engine/drawing/SpriteRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(SpriteRenderer, Renderer, _sprite, _color, _sortingOrder)
REGISTER_TYPE(SpriteRenderer);

Bounds SpriteRenderer::WorldBounds() const { return ToWorld(_sprite ? _sprite->LocalBounds() : Bounds{}); }

void SpriteRenderer::Draw(DrawList& list) const {
    if (!_sprite || !_sprite->Texture()) return;
    const Material* own = MaterialInUse(0);
    const std::span<DrawVertex> corners = list.AddQuads(*this, 1,
                                                        {.Material = own ? own : Material::Plain("Transparent"),
                                                         .Picture = _sprite->Texture().Get(),
                                                         .SortingOrder = _sortingOrder});
    if (corners.empty()) return;
    const Matrix4& place = Owner().Transform().LocalToWorld();
    const Bounds bounds = _sprite->LocalBounds();
    // Bottom left, top left, top right, bottom right.
    constexpr std::array<Vector2, 4> Uvs{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
    for (size_t i = 0; i < Uvs.size(); ++i) {
        // Shares from 0 to 1 become -1 to 1, so (0, 1) lands at the left and the top, and each
        // corner's place follows from its part of the picture.
        const Vector3 off{bounds.Extents.X * (Uvs[i].X * 2 - 1), bounds.Extents.Y * (Uvs[i].Y * 2 - 1), 0};
        corners[i] = {place.Point(bounds.Center + off), Uvs[i], _color};
    }
}

}  // namespace engine
