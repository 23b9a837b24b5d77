#pragma once

namespace game {

struct CharacterMotionConfig;

/// Keeps the walking animation in step with how fast the body really moves. The animation view owns it.
class MotionAnimationHelper : public Object {
public:
    /// Without an own full speed, that of the configuration counts.
    MotionAnimationHelper(Ref<Animator> animator, Ref<RigidBody> rb, Ref<CharacterModel> model,
                          std::optional<float> overrideMaxSpeed = {});

    /// "Motion" was written, with that value.
    Event<bool> OnMotionChanged;

    virtual void Initialize();
    virtual void Subscribe();
    virtual void Unsubscribe() { subscriptions.Clear(); }
    void SetAnimator(Ref<Animator> animator);
    /// Every fixed step.
    virtual void SampleSpeed();
    void ClearSmoothedVelocity();

    void SetMotionState(bool state);
    virtual void SetMotionFastEnter();
    virtual void ResetMotionEnters();
    void ResetMotionTrigger();
    void CurrentSpeedSet();

protected:
    virtual void OnStartMove();
    virtual void OnStopMove() { SetMotionState(false); }
    const CharacterMotionConfig& Config() const;
    /// The speed that the legs show, as a share of the full one.
    float ShownVelocity() const { return _lastCoef; }
    void WriteVelocity(float coef);

    Ref<::engine::Animator> Animator;
    Ref<RigidBody> Rb;
    Ref<CharacterModel> Model;
    Subscriptions subscriptions;

private:
    void OnMoveTo(float pressForce);
    void OnRightLegFront(bool isRight);
    void OnObstacleAhead();
    void OnObstacleDisappear();
    /// What "Velocity" should be.
    float GetCharacterMoveVelocityAffect(float pressForce) const;

    std::optional<float> _overrideMaxSpeed;
    Vector3 _lastSamplePosition;
    float _smoothedSpeed = 0;  // m/s along the ground
    float _lastCoef = 0;
};

}  // namespace game
