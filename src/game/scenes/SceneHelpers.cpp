/*
 * Two small components: one keeps its object alive across scene loads, the other moves its object
 * along with the player, at a fixed offset.
 */
#include "game/scenes/SceneHelpers.h"

#include "engine/scene/Scenes.h"
#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

DEFINE_REFLECTION(PersistentSceneObject, NoBase)
REGISTER_TYPE(PersistentSceneObject);
DEFINE_REFLECTION(GameListener, NoBase, _player, _localOffset)
REGISTER_TYPE(GameListener);

void PersistentSceneObject::OnEnable() { Scenes::KeepAcrossLoads(Owner()); }

void GameListener::Construct(Optional<PlayerCharacterController> player) {
    // A player already set on the component wins over the injected one.
    if (!_player) _player = player;
}

void GameListener::OnLateUpdate() {
    if (_player) Owner().Transform().SetPosition(_player->GetPosition() + _localOffset);
}

}  // namespace game
