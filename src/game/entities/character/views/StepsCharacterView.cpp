/*
 * Plays a footstep sound for the model's step events, at most one per 0.2 game seconds. The sound
 * follows the ground tag last found by a downward ray, which has a slower clock of its own than
 * the steps.
 */
#include "game/entities/character/views/StepsCharacterView.h"

#include "engine/physics/Physics.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"

namespace game {

DEFINE_REFLECTION(StepsCharacterView, NoBase, _raycastDistance, _raycastDelay, _surfaceMask)
REGISTER_TYPE(StepsCharacterView);

void StepsCharacterView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStep, Bind<&StepsCharacterView::OnStep>(this));
}

void StepsCharacterView::OnStep() {
    constexpr double ShortestTime = 0.2;
    const double now = Clock::Now(ClockKind::Game);
    if (!_soundHandler || now - _lastStep < ShortestTime) return;
    _lastStep = now;
    FeelGround();
    _soundHandler->PlayCharacterStep(GameConfig::Instance->Sounds->StepsSounds.GetStepByGroundType(_currentGroundType),
                                     Owner().Transform().Position(), Model->IsPlayerCharacter);
}

void StepsCharacterView::FeelGround() {
    const double now = Clock::Now(ClockKind::Game);
    // Steps that come sooner reuse the last tag, so a change of ground may be heard up to
    // _raycastDelay late.
    if (now - _lastRaycast < _raycastDelay) return;
    _lastRaycast = now;
    // Half a unit up, so a distance of 1.2 reaches 0.7 below the character's position.
    const Vector3 origin = Owner().Transform().Position() + Vector3::Up * 0.5f;
    const auto hit = Physics::Current()->Raycast(origin, Vector3::Up * -1, _raycastDistance, _surfaceMask);
    Ref<SceneObject> ground = hit ? Ref(hit->Target->Owner()) : nullptr;
    while (ground && ground->Tag() == "Untagged") ground = ground->Parent();
    // With no hit, or no tagged object up the parents, the previous ground type stays.
    if (ground) _currentGroundType = ground->Tag();
}

}  // namespace game
