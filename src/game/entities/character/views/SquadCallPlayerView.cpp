/*
 * Answers the squad service's call event with a sound, a particle effect, an arm animation and a
 * slightly delayed camera shake. Without the service it subscribes to nothing.
 */
#include "game/entities/character/views/SquadCallPlayerView.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/model/BaseCharacterController.h"
#include "game/entities/character/views/AnimationCharacterView.h"
#include "game/entities/squad/SquadService.h"

namespace game {

DEFINE_REFLECTION(SquadCallPlayerView, NoBase, _callParticle, _callSound)
REGISTER_TYPE(SquadCallPlayerView);

void SquadCallPlayerView::Construct(Optional<SquadService> squadService, Optional<SoundHandler> soundHandler) {
    _squadService = squadService;
    _soundHandler = soundHandler;
}

void SquadCallPlayerView::OnSubscribeEvents() {
    if (!_squadService) return;
    subscriptions.Add(_squadService->CallHelper->OnSquadCalledEvent, Bind<&SquadCallPlayerView::SquadCallAction>(this));
}

void SquadCallPlayerView::SquadCallAction() {
    constexpr double ArmIsUp = 0.15;  // seconds
    // Waits for the arm to rise. The unscaled clock keeps the delay the same when game time is
    // slowed or stopped.
    After(ArmIsUp, Bind(this, [] { EventHolder<CameraEvents::OnShakeAsked>::CallEvent({ShakeType::SquadCall}); }),
          ClockKind::Unscaled);
    if (_soundHandler) _soundHandler->PlayGeneral(_callSound);
    // A fight holds back only the arm animation; the sound, the particles and the shake still
    // come.
    if (!Model->IsInAttackArea) Model->Character->AnimationCharacterView()->PlaySquadCall();
    if (_callParticle) _callParticle->Play();
}

}  // namespace game
