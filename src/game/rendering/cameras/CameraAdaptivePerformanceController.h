#pragma once

namespace game {

class AdaptivePerformanceController;
class CameraDepthDebugOptions;

/// Beside a camera: leaves out what the quality in force can't afford.
class CameraAdaptivePerformanceController final : public Component {
public:
    struct QualitySettings {
        bool IsDepthRender = true;
        bool IsAmbientOcclusion = true;
        bool IsBloom = true;
        bool IsVignette = true;
        REFLECT(QualitySettings, IsDepthRender, IsAmbientOcclusion, IsBloom, IsVignette)
    };

    void Construct(AdaptivePerformanceController& adapter, ICheatService& cheats);

    // For testers.
    void ToggleDepthCheat();
    void ToggleAOCheat();
    void ToggleBloomCheat();

    void FillUnset() override;
    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(CameraAdaptivePerformanceController)

private:
    void QualityGraphicChanged(int qualityLevel);

    Ref<Camera> _camera;
    Ref<PostLayer> _layer;
    std::vector<QualitySettings> _settings;  // by quality level; the last one holds for higher levels, too

    Ref<AdaptivePerformanceController> _adapter;
    Ref<ICheatService> _cheatService;
    Ptr<CameraDepthDebugOptions> _cheats;
    Subscriptions _subscriptions;
};

}  // namespace game
