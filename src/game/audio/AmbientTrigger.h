#pragma once

#include "game/audio/SoundsConfig.h"

namespace game {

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
    Ptr<AudioClip> _sound;  // in place of that type's
    Ref<PlayerInteractionTrigger> _playerTrigger;
    Ref<SoundHandler> _soundHandler;
    Subscriptions _subscriptions;
    DECLARE_REFLECTION(AmbientTrigger)
};

}  // namespace game
