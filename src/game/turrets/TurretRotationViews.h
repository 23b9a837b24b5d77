#pragma once

#include "game/turrets/TurretViews.h"

namespace game {

/// Leads a moving target, and follows it without a jerk.
class AimingRotationView : public TurretRotationView {
public:
    bool IsAimed() const override { return _isAimed; }
    void BeginAiming() override;

protected:
    /// To be called once a frame.
    Vector3 SmoothAimPoint(const ITurretTarget& target, Vector3 place);
    /// Turns it about the world's vertical axis, and says whether it points there by now. Straight above or below,
    /// where no side is right, it says what was so before.
    bool TurnTowards(Transform& part, Vector3 point, float forwardAngleOffset) const;
    float Step() const;  // degrees in this frame

    bool _isAimed = false;

private:
    Vector3 _smoothedAimPoint;
    bool _hasAimSample = false;
};

/// A base that turns, and barrels on it that rise.
class CombinedRotationView final : public AimingRotationView {
public:
    void RotateTo(const ITurretTarget& target) override;
    void BeginAiming() override;
    void RotateToDefault() override;

    void OnInitializing() override;
    void OnUnsubscribeEvents() override { StopReturn(); }
    DECLARE_REFLECTION(CombinedRotationView)

private:
    bool Raise(Vector3 point);
    void SetCurrentPitch(float pitch);
    void StopReturn();

    Ref<Transform> _horizontalPart;
    Ref<Transform> _verticalPart;   // below the other one
    float _forwardAngleOffset = 0;  // of models that look elsewhere than along z
    bool _invertPitch = false;
    bool _useCustomDefaultRotation = false;  // else it rests as it was made
    Vector3 _defaultHorizontalLocalEulerAngles;
    float _defaultVerticalPitch = 0;
    float _rotateToDefaultDuration = 0.2f;

    Quaternion _defaultHorizontalRotation;
    Quaternion _defaultVerticalLocalRotation;
    float _currentPitch = 0;
    Tween _horizontalReturn;
    Tween _verticalReturn;
};

class HorizontalRotationView final : public AimingRotationView {
public:
    void RotateTo(const ITurretTarget& target) override;
    void BeginAiming() override;
    void RotateToDefault() override;

    void OnUnsubscribeEvents() override { _return.Kill(); }
    DECLARE_REFLECTION(HorizontalRotationView)

private:
    Ref<Transform> _rotatingPart;
    float _forwardAngleOffset = 0;
    Vector3 _defaultLocalEulerAngles;
    float _rotateToDefaultDuration = 0.2f;
    Tween _return;
};

/// Reaches to all sides, but takes a moment to get ready.
class NoOpRotationView final : public TurretRotationView {
public:
    bool IsAimed() const override { return true; }
    void BeginAiming() override {}
    void RotateTo(const ITurretTarget&) override {}
    void RotateToDefault() override {}
    REFLECT(NoOpRotationView)
};

}  // namespace game
