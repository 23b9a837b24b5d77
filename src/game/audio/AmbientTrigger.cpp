/*
 * Changes the ambient sound when the player's trigger reports an entry; it listens only between
 * OnEnable and OnDisable.
 */
#include "game/audio/AmbientTrigger.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/interaction/PlayerInteractionTrigger.h"

namespace game {

DEFINE_REFLECTION(AmbientTrigger, NoBase, _ambientType, _sound, _playerTrigger)
REGISTER_TYPE(AmbientTrigger);

void AmbientTrigger::FillUnset() {
    if (!_playerTrigger) _playerTrigger = Owner().Get<PlayerInteractionTrigger>();
}

void AmbientTrigger::OnEnable() {
    _subscriptions.Add(_playerTrigger->OnEnter, Bind<&AmbientTrigger::HandleEnter>(this));
}

void AmbientTrigger::HandleEnter() {
    // A clip of its own wins; without one the sound configuration supplies the clip for
    // _ambientType.
    _soundHandler->PlayAmbient(_sound ? _sound : _soundHandler->Config().AmbientSounds.GetAmbientSound(_ambientType));
}

}  // namespace game
