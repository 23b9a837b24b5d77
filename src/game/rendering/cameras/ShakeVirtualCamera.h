#pragma once

#include "game/core/Throttle.h"
#include "game/entities/character/CameraEvents.h"

namespace game {

/// Lets its camera tremble when something happens, by the presets in CameraConfig.
class ShakeVirtualCamera final : public Component {
public:
    /// The last shake counts.
    void Shake(float intensity, float time);
    void ResetAmplitudeGain();

    void OnWake() override { ResetAmplitudeGain(); }
    void OnEnable() override;
    void OnDisable() override;
    void FillUnset() override;
    DECLARE_REFLECTION(ShakeVirtualCamera)

private:
    void OnShakeAsked(const CameraEvents::OnShakeAsked& event);

    Ref<CameraNoise> _perlin;
    std::vector<ShakeType> _only;  // empty: whatever happens
    Tween _shakeTween;
    Throttle _volley;
    Subscriptions _subscriptions;
};

}  // namespace game
