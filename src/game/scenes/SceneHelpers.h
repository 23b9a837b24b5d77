#pragma once

namespace game {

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
    Optional<BaseCharacterController> _player;
    Vector3 _localOffset;

public:
    DECLARE_REFLECTION(GameListener)
};

}  // namespace game
