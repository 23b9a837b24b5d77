#pragma once

// How things that wait to be taken or looked at move by themselves.

namespace game {

/// Hovers, turns and breathes. Neighbours don't do it in step.
class ShardIdleAnimation final : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    float _bobAmplitude = 0.1f;
    float _bobFrequency = 1.5f;        // radians/s, as the other one
    Vector3 _rotationSpeed{0, 20, 0};  // degrees/s
    float _pulseAmplitude = 0.05f;
    float _pulseFrequency = 1;

    Vector3 _startPosition;
    Vector3 _startScale;
    float _time = 0;

public:
    REFLECT(ShardIdleAnimation, _bobAmplitude, _bobFrequency, _rotationSpeed, _pulseAmplitude, _pulseFrequency)
};

/// Turns about its own z axis.
class ObjectRotator final : public Component {
public:
    void OnUpdate() override;

private:
    float _rotationSpeed = 100;  // degrees/s

public:
    REFLECT(ObjectRotator, _rotationSpeed)
};

/// Turns about its own y axis, in a pause too.
class PickUpObjectRotator final : public Component {
public:
    void OnUpdate() override;

private:
    float _speed = 0;  // degrees a frame

public:
    REFLECT(PickUpObjectRotator, _speed)
};

}  // namespace game
