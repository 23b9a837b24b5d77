#pragma once

namespace game {

class ILightingService;
class LightPreset;
class SceneCameraWarmupFlow;

/// Blends its light from one preset to the next. The first one is there before the curtain goes up.
class DirectionalLightView final : public Component {
public:
    void Construct(ILightingService& lightingService, IMessagingService& messagingService,
                   SceneCameraWarmupFlow& sceneCameraWarmupFlow);

    /// Without a preset the light stays as it is.
    void ApplyPreset(const Ptr<const LightPreset>& preset);

    void OnStart() override;
    void OnDestroy() override;
    void FillUnset() override;
    DECLARE_REFLECTION(DirectionalLightView)

private:
    void RegisterAfterLoading();
    void StartColorLoop();

    Ref<Light> _light;
    Ptr<const LightPreset> _preset;
    Tween _animation;
    ILightingService* _lightingService = nullptr;
    IMessagingService* _messagingService = nullptr;
    SceneCameraWarmupFlow* _sceneCameraWarmupFlow = nullptr;
};

}  // namespace game
