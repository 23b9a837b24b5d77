/*
 * A shake sets the noise to a preset's intensity and lets a tween bring it down to 0 over the
 * preset's time. Requests arrive as events and pass the filter, the preset lookup and the throttle
 * before they reach Shake.
 */
#include "game/rendering/cameras/ShakeVirtualCamera.h"

#include "engine/cameras/VirtualCamera.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraConfig.h"

namespace game {

DEFINE_REFLECTION(ShakeVirtualCamera, NoBase, AS(_perlin, "Noise"), _only)
REGISTER_TYPE(ShakeVirtualCamera);

void ShakeVirtualCamera::FillUnset() {
    if (!_perlin) _perlin = Owner().Get<CameraNoise>();
}
void ShakeVirtualCamera::OnEnable() {
    _subscriptions.Hear<CameraEvents::OnShakeAsked>(Bind<&ShakeVirtualCamera::OnShakeAsked>(this));
}
void ShakeVirtualCamera::OnDisable() {
    _subscriptions.Clear();
    // Killed before the reset, or a tween still running would write its own value over the 0.
    _shakeTween.Kill();
    ResetAmplitudeGain();
}

void ShakeVirtualCamera::OnShakeAsked(const CameraEvents::OnShakeAsked& event) {
    constexpr float MinDelay = 0.2f;
    if (!_only.empty() && std::ranges::find(_only, event.ShakeType) == _only.end()) return;
    const ShakeInfo* preset = GameConfig::Instance->Camera->ShakeInfo.GetShakeByType(event.ShakeType);
    // The throttle is asked last, so a kind without a preset never gets that far.
    if (preset && _volley.MayRepeat(MinDelay)) Shake(preset->Intensity, preset->Time);
}

void ShakeVirtualCamera::Shake(float intensity, float time) {
    if (!_perlin) return;
    _shakeTween.Kill();
    _perlin->SetAmplitudeGain(intensity);
    _shakeTween = Tween::Animate(_perlin, &CameraNoise::AmplitudeGain, &CameraNoise::SetAmplitudeGain, 0, time);
}
void ShakeVirtualCamera::ResetAmplitudeGain() {
    if (_perlin) _perlin->SetAmplitudeGain(0);
}

}  // namespace game
