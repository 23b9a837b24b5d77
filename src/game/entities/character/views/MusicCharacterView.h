#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// The music tells that she fights, and lets her catch her breath before it calms down.
class MusicCharacterView final : public CharacterView {
public:
    void Construct(Optional<SoundHandler> soundHandler) { _soundHandler = soundHandler; }
    void OnUpdate() override;
    void OnInitedDisable() override;

private:
    void Tell(bool isFight);

    float _secondsToCalm = 4;
    Ref<SoundHandler> _soundHandler;
    float _lastFight = 0;  // in game time
    bool _isFight = false;

public:
    DECLARE_REFLECTION(MusicCharacterView)
};

}  // namespace game
