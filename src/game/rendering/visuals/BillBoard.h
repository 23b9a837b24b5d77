#pragma once

#include "game/rendering/visuals/VisibilityChecker.h"

namespace game {

/// Turned as the main camera is, so that what it shows is always seen flat.
class BillBoard final : public RunsWhileVisible {
public:
    void OnLateUpdate() override;
    REFLECT(BillBoard)

private:
    Ref<Transform> _cameraTransform;
};

/// Scales its sprite so that the longer side has a set length.
class SpriteRendererSizeNormalizer final : public Component {
public:
    void NormalizeSize();

    void OnStart() override { NormalizeSize(); }

private:
    float _targetSize = 100;

public:
    REFLECT(SpriteRendererSizeNormalizer, _targetSize)
};

}  // namespace game
