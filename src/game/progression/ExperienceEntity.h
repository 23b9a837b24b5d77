#pragma once

#include "game/progression/IExperienceSpawner.h"

namespace game {

/// Experience that lies on the ground: it hops away from whoever dropped it, and flies into the hero who comes near.
class ExperienceEntity final : public Component {
public:
    void InitializeAndDrop(int experience, ICharacterLevelSystem& levels, Ref<SoundHandler> sounds);

    void OnWake() override;
    void OnUpdate() override;
    /// What was on its way to her is hers, also when the scene goes.
    void OnDestroy() override;
    DECLARE_REFLECTION(ExperienceEntity)

private:
    enum class Phase { Dropping, Lying, Flying, Over };

    void Drop(float before);
    void Fly(float seconds);
    void PickUp();
    void End();

    Ref<Transform> _visual;
    Ref<PlayerInteractionTrigger> _triggerInteraction;
    Ref<ParticleSystem> _trail;
    Ptr<AudioData> _collectAudio;
    // From, to
    Vector2 _jumpPower{0.8f, 1.4f};
    Vector2 _jumpDirectionForce{0.9f, 1.7f};
    Vector2 _pickUpSpeed{8, 22};  // m/s
    // Seconds
    float _jumpDuration = 0.5f;
    float _triggerEnableDelay = 0.75f;
    float _lifeCycleDurationAfterDrop = 90;
    float _pickUpDuration = 0.8f;
    float _pickUpOffset = 1;  // height of where it flies to

    Phase _phase = Phase::Over;
    float _time = 0;  // in this phase
    Vector3 _from;
    Vector3 _to;
    Vector3 _restingPlace;  // of the visual
    float _height = 0;
    Ref<Transform> _target;
    int _experience = 0;
    ICharacterLevelSystem* _levels = nullptr;
    Ref<SoundHandler> _sounds;
};

class ExperienceEntitySpawner final : public Object, public IExperienceSpawner {
public:
    ExperienceEntitySpawner(ISOLoader& loader, SoundHandler& sounds) : _loader(loader), _sounds(sounds) {}
    void SpawnAt(Vector3 position, int experience, ICharacterLevelSystem& levels) override;

private:
    ISOLoader& _loader;
    SoundHandler& _sounds;
    Ptr<SceneObject> _template;
};

}  // namespace game
