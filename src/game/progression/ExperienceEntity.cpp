/*
 * Moves an experience orb from its drop to the hero and hands its experience to the level system.
 * InitializeAndDrop starts a run, and OnUpdate leads it through Dropping, Lying and Flying to
 * Over, with _time counting from the start of each of the first three. End hides the orb and
 * returns it to the pool, so InitializeAndDrop has to set again whatever a run has changed. The
 * spawner keeps the template after the first successful load.
 */
#include "game/progression/ExperienceEntity.h"

#include "engine/objects/Pool.h"
#include "game/assets/SOLoader.h"
#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/interaction/PlayerInteractionTrigger.h"
#include "game/progression/ICharacterLevelSystem.h"

#include <numbers>

namespace game {

DEFINE_REFLECTION(ExperienceEntity, NoBase, _visual, _triggerInteraction, _trail, _collectAudio, _jumpPower,
                  _jumpDirectionForce, _pickUpSpeed, _jumpDuration, _triggerEnableDelay, _lifeCycleDurationAfterDrop,
                  _pickUpDuration, _pickUpOffset)
REGISTER_TYPE(ExperienceEntity);

void ExperienceEntity::OnWake() {
    // Drop adds the hop to this place, so the visual comes back to it on landing.
    _restingPlace = _visual->LocalPosition();
    _triggerInteraction->OnEnter.Add(Bind<&ExperienceEntity::PickUp>(this));
}

void ExperienceEntity::InitializeAndDrop(int experience, ICharacterLevelSystem& levels, Ref<SoundHandler> sounds) {
    _experience = experience;
    _levels = &levels;
    _sounds = std::move(sounds);
    _phase = Phase::Dropping;
    _time = 0;
    _triggerInteraction->DisableTrigger();
    _visual->Owner().SetActive(true);

    const float angle = Random::Shared().Range(0.f, 2 * std::numbers::pi_v<float>);
    const float distance = Random::Shared().Range(_jumpDirectionForce.X, _jumpDirectionForce.Y);
    _height = Random::Shared().Range(_jumpPower.X, _jumpPower.Y);
    _from = Owner().Transform().Position();
    _to = _from + Vector3{std::cos(angle), 0, std::sin(angle)} * distance;
}

void ExperienceEntity::OnUpdate() {
    const float before = _time;
    _time += Clock::Delta();
    switch (_phase) {
        case Phase::Dropping:
            return Drop(before);
        case Phase::Lying:
            // An orb that nobody fetched in time ends here, and its experience is not credited.
            if (_time >= _lifeCycleDurationAfterDrop) End();
            return;
        case Phase::Flying:
            return Fly(Clock::Delta());
        case Phase::Over:
            return;
    }
}

void ExperienceEntity::Drop(float before) {
    const float share = Clamp01(_time / _jumpDuration);
    Owner().Transform().SetPosition(Lerp(_from, _to, share));
    // A parabola, 0 at both ends and _height in the middle. With a height of 1.2, a quarter of the
    // way gives 4 * 1.2 * 0.25 * 0.75 = 0.9.
    _visual->SetLocalPosition(_restingPlace + Vector3{0, 4 * _height * share * (1 - share), 0});
    // True only in the frame that crosses the delay. Movement stops with this phase, so the delay
    // must not be shorter than the jump; by default the orb lands after 0.5 s and can be taken
    // from 0.75 s.
    if (before < _triggerEnableDelay && _time >= _triggerEnableDelay) {
        _phase = Phase::Lying;
        _time = 0;
        // The phase has to be Lying by now, since PickUp ignores an entry in any other phase.
        _triggerInteraction->EnableTrigger();
        _triggerInteraction->TryEnter();
    }
}

void ExperienceEntity::PickUp() {
    if (_phase != Phase::Lying) return;
    _phase = Phase::Flying;
    _time = 0;
    _target = _triggerInteraction->TriggeredObjectTransform();
    _triggerInteraction->DisableTrigger();
    if (_trail) _trail->Play();
}

void ExperienceEntity::Fly(float seconds) {
    const float share = Clamp01(_time / _pickUpDuration);
    Transform& transform = Owner().Transform();
    if (_target) {
        const Vector3 way = _target->Position() + Vector3{0, _pickUpOffset, 0} - transform.Position();
        // The speed grows with the square of the time: halfway, 8 + 14 * 0.25 = 11.5 m/s.
        const float step = (_pickUpSpeed.X + (_pickUpSpeed.Y - _pickUpSpeed.X) * share * share) * seconds;
        const float distance = way.Length();
        // Stopping within one step and 10 cm keeps the orb from overshooting and the divisor above
        // zero. Once the time is up or the target is gone, it is collected wherever it is.
        if (distance > step + 0.1f && share < 1)
            return transform.SetPosition(transform.Position() + way * (step / distance));
    }
    // Emptied first, so OnDestroy has nothing left to credit a second time.
    const int experience = std::exchange(_experience, 0);
    if (_sounds) _sounds->PlayGeneral(_collectAudio);
    End();
    _levels->AddExperience(experience);
}

void ExperienceEntity::End() {
    constexpr float TimeForTheTrail = 1;
    _phase = Phase::Over;
    _triggerInteraction->DisableTrigger();
    _visual->Owner().SetActive(false);
    if (_trail) _trail->Stop();
    Pool::Return(Ref<Object>(this), TimeForTheTrail);
}

void ExperienceEntity::OnDestroy() {
    // CreditExperience raises no events, so no listener of the level system is called during
    // destruction. Orbs still dropping or lying give nothing.
    if (_phase == Phase::Flying) _levels->CreditExperience(std::exchange(_experience, 0));
}

void ExperienceEntitySpawner::SpawnAt(Vector3 position, int experience, ICharacterLevelSystem& levels) {
    if (!_template) _template = _loader.Load<SceneObject>("Effects/ExperienceOrb");
    // Without a template there is no orb, but the experience still counts.
    if (!_template) return levels.AddExperience(experience);
    Pool::Take(*_template, position)->Get<ExperienceEntity>()->InitializeAndDrop(experience, levels, _sounds);
}

}  // namespace game
