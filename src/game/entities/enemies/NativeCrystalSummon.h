#pragma once

namespace game {

/// A crystal that draws breath, trembles and shoots off. Started by the events of a scene.
class NativeCrystalSummon final : public Component {
public:
    enum class SummonState { Waiting, Anticipation, Launch, Finished };

    /// From the beginning, whatever it was doing.
    void TriggerSummon();
    void ResetCrystal();
    /// At once, from where it lay at its last reset.
    void PrepareLaunch();
    SummonState State() const { return _currentState; }

    void OnUpdate() override;
    DECLARE_REFLECTION(NativeCrystalSummon)

private:
    void Begin(SummonState state);
    void ResetToHardcodedDefaults();
    void Anticipate();
    void Launch();
    /// Of a phase of that length; 1 at its end.
    float Progress(float duration);

    SummonState _currentState = SummonState::Waiting;
    Curve _anticipationCurve = Curve::EaseInOut(0, 1, 1, 0.8f);
    float _anticipationDuration = 1;  // seconds
    float _shakeIntensity = 0.15f;    // metres, at its end
    Vector3 _moveDirection = Vector3::Forward;
    Curve _launchScaleCurve{{{0, 0.8f}, {1, 10}}};
    Curve _launchMoveCurve{{{0, 0}, {1, 20}}};
    float _launchDuration = 0.5f;
    float _totalRotationZ = 720;  // degrees
    Curve _rotationCurve = Curve::EaseInOut(0, 0, 1, 1);

    float _timer = 0;
    Vector3 _startPosition;
    Vector3 _startScale = Vector3::One;
    Quaternion _startRotation;
};

}  // namespace game
