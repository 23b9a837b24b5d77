/*
 * Fits a camera and the post effects of its scene to the quality level in force. OnStart listens
 * for changes and applies the present level; both ways lead to QualityGraphicChanged, which picks
 * one entry of _settings and spreads it over effects, camera and layer. The cheats reach the same
 * switches through a debug object, past _settings, so the next change of quality overwrites what
 * they did.
 */
#include "game/rendering/cameras/CameraAdaptivePerformanceController.h"

#include "engine/drawing/PostVolume.h"
#include "game/core/ICheatService.h"
#include "game/device/quality/AdaptivePerformanceController.h"

namespace game {

DEFINE_REFLECTION(CameraAdaptivePerformanceController, NoBase, _camera, _layer, _settings)
REGISTER_TYPE(CameraAdaptivePerformanceController);

namespace {

/// The scene's effect of a kind; scenes without it have nothing to switch.
template <class T>
Ref<T> Effect() {
    // Asked for at each use instead of being kept, so callers get the effect of the volume that is
    // in use at that moment.
    const Ref<PostVolume> volume = PostVolume::InUse();
    return volume ? volume->Get<T>() : Ref<T>{};
}

template <class T>
void SetActive(bool isActive) {
    if (const Ref<T> effect = Effect<T>()) effect->SetActive(isActive);
}

// Flips the effect alone; camera and layer stay as they are.
template <class T>
void Toggle(std::string_view name, std::string_view shortName) {
    const Ref<T> effect = Effect<T>();
    if (!effect) return Log::Warning(Format("[CameraAdaptivePerf] {0} not found in profile", name));
    effect->SetActive(!effect->Active());
    Log::Info(Format("[CameraAdaptivePerf] {0} active -> {1}", shortName, effect->Active()));
}

}  // namespace

// What the cheat service gets to hold: it passes each call on to the controller.
class CameraDepthDebugOptions final : public Object {
public:
    explicit CameraDepthDebugOptions(CameraAdaptivePerformanceController& controller) : _controller(&controller) {}

    void ToggleDepth() { _controller->ToggleDepthCheat(); }
    void ToggleAO() { _controller->ToggleAOCheat(); }
    void ToggleBloom() { _controller->ToggleBloomCheat(); }

private:
    Ref<CameraAdaptivePerformanceController> _controller;

public:
    REFLECT(CameraDepthDebugOptions)
};
CALLABLE(CameraDepthDebugOptions, ToggleDepth, ToggleAO, ToggleBloom);

void CameraAdaptivePerformanceController::FillUnset() {
    if (!_camera) _camera = Owner().Get<Camera>();
    if (!_layer) _layer = Owner().Get<PostLayer>();
}

void CameraAdaptivePerformanceController::Construct(AdaptivePerformanceController& adapter, ICheatService& cheats) {
    _adapter = adapter;
    _cheatService = cheats;
}

void CameraAdaptivePerformanceController::OnStart() {
    _subscriptions.Add(_adapter->OnQualityChangeEvent,
                       Bind<&CameraAdaptivePerformanceController::QualityGraphicChanged>(this));
    // Applied once by hand, so the camera fits the present level without waiting for a change.
    QualityGraphicChanged(_adapter->CurrentQualityLevel());
    _cheats = New<CameraDepthDebugOptions>(*this);
    _cheatService->RegisterDebugObject(_cheats);
}

void CameraAdaptivePerformanceController::OnDestroy() {
    // _cheats is made in OnStart, so it is still null if the object goes before that.
    if (_cheats && _cheatService) _cheatService->UnregisterDebugObject(_cheats);
}

void CameraAdaptivePerformanceController::QualityGraphicChanged(int qualityLevel) {
    // Without entries everything stays as it was set up. The clamp below needs this check, too:
    // its upper bound would be -1, under the lower one.
    if (_settings.empty()) return;
    const int last = static_cast<int>(_settings.size()) - 1;
    // With three entries, level 5 takes the last one, index 2, and level -1 takes index 0.
    const QualitySettings& wanted = _settings[static_cast<size_t>(std::clamp(qualityLevel, 0, last))];
    SetActive<AmbientOcclusion>(wanted.IsAmbientOcclusion);
    SetActive<Bloom>(wanted.IsBloom);
    SetActive<Vignette>(wanted.IsVignette);
    if (_camera) {
        _camera->SetDepthTexture(wanted.IsDepthRender);
        // HDR has no setting of its own; it goes with bloom, which feeds on brightness beyond the
        // normal range.
        _camera->SetAllowHdr(wanted.IsBloom);
    }
    if (_layer) {
        // One wanted feature is enough to keep the layer on, even depth by itself.
        _layer->SetEnabled(wanted.IsDepthRender || wanted.IsAmbientOcclusion || wanted.IsBloom || wanted.IsVignette);
    }
}

void CameraAdaptivePerformanceController::ToggleDepthCheat() {
    if (!_camera) return Log::Warning("[CameraAdaptivePerf] Camera is null", *this);
    // The depth texture decides for all: layer, ambient occlusion and bloom take its new state
    // instead of each flipping its own. With depth on and bloom off, both are off afterwards.
    // Vignette and HDR keep their state.
    const bool isOn = !_camera->DepthTexture();
    _camera->SetDepthTexture(isOn);
    if (_layer) _layer->SetEnabled(isOn);
    SetActive<AmbientOcclusion>(isOn);
    SetActive<Bloom>(isOn);
    // For an effect that the scene doesn't have, the log shows an empty value instead of a state.
    Log::Info(Format("[CameraAdaptivePerf] DepthTextureMode -> {0} | AO -> {1} | Bloom -> {2}", isOn ? "Depth" : "None",
                     Effect<AmbientOcclusion>() ? Format("{0}", isOn) : "",
                     Effect<Bloom>() ? Format("{0}", isOn) : ""));
}

void CameraAdaptivePerformanceController::ToggleAOCheat() { Toggle<AmbientOcclusion>("AmbientOcclusion", "AO"); }
void CameraAdaptivePerformanceController::ToggleBloomCheat() { Toggle<Bloom>("Bloom", "Bloom"); }

}  // namespace game
