#include "engine/drawing/SpriteRenderer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(SpriteRenderer, Renderer, AS(_sprite, "Sprite"), AS(_color, "Color"),
                  AS(_sortingOrder, "SortingOrder"))
REGISTER_TYPE(SpriteRenderer);

Bounds SpriteRenderer::WorldBounds() const { return ToWorld(_sprite ? _sprite->LocalBounds() : Bounds{}); }

void SpriteRenderer::Draw(DrawList& list) const {}

}  // namespace engine
