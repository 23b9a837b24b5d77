#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

/// Keeps the ears near the hero, not at the camera far above her.
class GameListener final : public Component {
public:
    void Construct(Optional<PlayerCharacterController> player) {
        if (!_player) _player = player;
    }
    void OnLateUpdate() override {
        if (_player) Owner().Transform().SetPosition(_player->GetPosition() + _localOffset);
    }

private:
    Optional<BaseCharacterController> _player;
    Vector3 _localOffset;

public:
    REFLECT(GameListener, _player, _localOffset)
};
REGISTER_TYPE(GameListener);

}  // namespace game
