#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "game/Engine.h"

namespace game {

class BaseCharacterController;
class PlayerCharacterController;

/// Its object survives changes of scenes.
class PersistentSceneObject final : public Component {
public:
    void OnEnable() override;
    DECLARE_REFLECTION(PersistentSceneObject)
};

/// Keeps the ears near the hero, not at the camera far above her.
class GameListener final : public Component {
public:
    void Construct(Optional<PlayerCharacterController> player);
    void OnLateUpdate() override;

private:
    Ref<BaseCharacterController> _player;
    Vector3 _localOffset;

public:
    DECLARE_REFLECTION(GameListener)
};

}  // namespace game
