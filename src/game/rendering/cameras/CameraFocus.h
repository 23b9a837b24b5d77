#pragma once

namespace game {

/// What the following camera looks at instead of the hero herself. CameraFocusCharacterView moves it.
class CameraFocusPoint final : public Component {
public:
    Vector3 GetWorldPosition() const;
    /// Goes there, or with a low speed only part of the way.
    void SetPosition(Vector3 position);

private:
    float _positionSpeed = 50;  // times the length of a fixed step: the share of the way that one call covers

public:
    REFLECT(CameraFocusPoint, _positionSpeed)
};

/// While the hero stands in it, the camera leans towards something worth seeing.
class CameraFocusTrigger final : public Component {
public:
    const Ref<Transform>& FocusTarget() const { return _focusTarget; }

    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(CameraFocusTrigger)

private:
    void Enter();
    void Exit();

    Ref<BaseInteractionTrigger> _interactionTrigger;
    Ref<Transform> _focusTarget;
    bool _isEntered = false;
    Subscriptions _subscriptions;
};

}  // namespace game
