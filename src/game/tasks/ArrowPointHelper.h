#pragma once

namespace game {

class ArrowPointer;
class IArrowTaskConfigProvider;
class IWaypointTarget;

/// The arrow over one thing, which pulses meanwhile if it is given as highlight target. Both end by themselves when the
/// thing can't be pointed at any longer.
class ArrowPointHelper final : public Object {
public:
    ArrowPointHelper(Ref<IWaypointTarget> waypointTarget, Ref<Transform> arrowPoint,
                     Ref<IArrowTaskConfigProvider> configProvider, Ref<Transform> highlightTarget = {});
    ~ArrowPointHelper() override { HidePointer(); }

    /// Does nothing while the target isn't available: ask again later.
    void ShowPointer();
    void HidePointer();

private:
    void StartPulse();

    Ref<IWaypointTarget> _waypointTarget;
    Ref<Transform> _arrowPoint;
    Ref<IArrowTaskConfigProvider> _configProvider;
    Ref<Transform> _highlightTarget;
    Vector3 _highlightBaseScale;
    // From before a shake
    Vector3 _highlightBasePosition;
    Quaternion _highlightBaseRotation;
    Ref<ArrowPointer> _arrowPointer;
    Tween _highlightPulse;
    Subscriptions _deactivation;
    bool _isShown = false;
};

}  // namespace game
