/*
 * Turns an object with the main camera, looked up when none is held yet, and scales sprites to a
 * set size.
 */
#include "game/rendering/visuals/BillBoard.h"

#include "engine/drawing/SpriteRenderer.h"

namespace game {

REGISTER_TYPE(BillBoard);
REGISTER_TYPE(SpriteRendererSizeNormalizer);

void BillBoard::OnLateUpdate() {
    if (!_cameraTransform) {
        const Ref<Camera> camera = Camera::Main();
        if (!camera) return;
        _cameraTransform = camera->Owner().Transform();
    }
    Owner().Transform().SetRotation(_cameraTransform->Rotation());
}

void SpriteRendererSizeNormalizer::NormalizeSize() {
    const Ref<SpriteRenderer> renderer = Owner().Get<SpriteRenderer>();
    if (!renderer || !renderer->Sprite()) return;
    const Vector3 size = renderer->Sprite()->LocalBounds().Extents * 2;
    const float longer = std::max(size.X, size.Y);
    if (longer <= 0) return;
    // A sprite of 2 by 4 with a target of 100 gets 25 and becomes 50 by 100.
    const float scale = _targetSize / longer;
    Owner().Transform().SetLocalScale({scale, scale, 1});
}

}  // namespace game
