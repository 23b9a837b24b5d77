#pragma once

namespace game {

/// One piece of something that burst: it flies, falls, sinks into the ground and is gone.
class VisualDestroyPice final : public Component {
public:
    void ResetView();
    /// The spin in radians a second.
    void StartDestroyAction(Vector3 startForce, float angularSpeed);

    void OnWake() override;
    void OnFixedStep() override;
    void FillUnset() override;

private:
    void Disappear();

    Ref<RigidBody> _rigidbody;
    Vector2 _disappearOffsetMinMax{0, 1};  // seconds that it lies longer than the others
    float _disappearYOffset = 1;           // how far it sinks
    float _disappearOffset = 0;
    float _flightLeft = 0;
    Tween _sinking;
    Tween _shrinking;

public:
    DECLARE_REFLECTION(VisualDestroyPice)
};

/// What is left of a thing that breaks: pieces that fly apart. Taken from the engine's pool at the place of the thing;
/// it goes back there by itself.
class VisualDestroyPieceController final : public Component {
public:
    /// Away from whoever broke it. Beginning anew puts all pieces back first.
    void VisualizeDestroy(Vector3 destroyer);

    void OnWake() override;
    void FillUnset() override;

private:
    struct RestPose {
        Vector3 Position;
        Quaternion Rotation;
    };
    float NextForce();

    std::vector<Ref<VisualDestroyPice>> _pieces;
    float _forceStrength = 140;
    float _yDirection = 0.25f;  // upwards, beside the push
    Vector2 _forceRandomMinMax{1, 1.2f};
    Vector2 _angularSpeedMinMax{2, 6};

    std::vector<float> _randomForce;  // drawn once, used in turn
    size_t _currentRandomForceId = 0;
    std::vector<RestPose> _restPoses;

public:
    DECLARE_REFLECTION(VisualDestroyPieceController)
};

}  // namespace game
