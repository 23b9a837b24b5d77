#pragma once

#include "engine/objects/Component.h"
#include "game/audio/SoundsConfig.h"
#include "game/core/Subscriptions.h"

namespace game {

class PlayerInteractionTrigger;
class SoundHandler;

/// Where the hero hears other surroundings from: doors and edges of rooms.
class AmbientTrigger final : public Component {
public:
    void Construct(Ref<SoundHandler> soundHandler) { _soundHandler = std::move(soundHandler); }
    void FillUnset() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }

private:
    void HandleEnter();

    AmbientType _ambientType = AmbientType::IndoorDefault;
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ref<SoundHandler> _soundHandler;
    Subscriptions _subscriptions;
    DECLARE_REFLECTION(AmbientTrigger)
};

}  // namespace game
