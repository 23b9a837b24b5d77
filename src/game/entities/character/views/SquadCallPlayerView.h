#pragma once

#include "game/entities/character/model/CharacterView.h"

namespace game {

/// The hero calls her crew: she raises her arm and shouts, unless she is fighting, and everybody sees it.
class SquadCallPlayerView final : public CharacterView {
public:
    void Construct(Optional<SquadService> squadService, Optional<SoundHandler> soundHandler);

    void OnSubscribeEvents() override;

    DECLARE_REFLECTION(SquadCallPlayerView)

private:
    void SquadCallAction();

    Ref<ParticleSystem> _callParticle;
    Ptr<AudioData> _callSound;
    Ref<SquadService> _squadService;
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
