/*
 * Writes a raid's config over the global render settings, the far plane of the scene's cameras,
 * the clear color of the output camera and the lights. Apply keeps the earlier render settings,
 * and Dispose puts them back. A config without a sky or a light preset leaves those of the scene
 * alone.
 */
#include "game/raids/RaidEnvironmentApplier.h"

#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/drawing/Material.h"
#include "game/raids/RaidEnvironmentConfig.h"
#include "game/rendering/cameras/CameraController.h"
#include "game/rendering/lighting/ILightingService.h"

namespace game {

DEFINE_REFLECTION(RaidEnvironmentConfig, NoBase, LightPreset, FogEnabled, FogMode, FogColor, FogStartDistance,
                  FogEndDistance, FogDensity, CameraFarClipPlane, BackgroundColor, Sky)
REGISTER_TYPE(RaidEnvironmentConfig);
REGISTER_TYPE(RaidEnvironmentSceneInstaller);

void RaidEnvironmentApplier::Apply(const RaidEnvironmentConfig& config) {
    RenderSettings& settings = RenderSettings::Current();
    // Only the first Apply may store this: a second one would keep the fog of the first config,
    // and Dispose would then restore that.
    if (!_before) _before = settings;
    settings.Fog = config.FogEnabled;
    settings.Mode = config.FogMode;
    settings.FogColor = config.FogColor;
    settings.FogStart = config.FogStartDistance;
    settings.FogEnd = config.FogEndDistance;
    settings.FogDensity = config.FogDensity;
    if (config.Sky) settings.Sky = config.Sky;

    for (const Ref<CameraController>& rig : {_cameras.FollowingCamera, _cameras.AttackCamera,
                                             _cameras.TutorialObserveCamera, _cameras.TurretChoiceCamera}) {
        // A scene needn't have all of these rigs.
        if (!rig || !rig->Camera()) continue;
        // The lens is a copy, so it has to be set again; its other values stay as they were.
        CameraLens lens = rig->Camera()->Lens();
        lens.FarClip = config.CameraFarClipPlane;
        rig->Camera()->SetLens(lens);
    }
    if (const Ref<Camera> camera = _cameras.CameraBrain ? _cameras.CameraBrain->OutputCamera() : nullptr) {
        camera->SetClear(ClearMode::SolidColor);
        camera->SetBackground(config.BackgroundColor);
    }
    if (config.LightPreset) _lighting.ApplyPreset(config.LightPreset);
}

void RaidEnvironmentApplier::Dispose() {
    // Without an Apply there is nothing to restore.
    if (_before) RenderSettings::Current() = *_before;
}

void RaidEnvironmentSceneInstaller::Install(Container& container) {
    container.Bind<IRaidEnvironmentApplier>().To<RaidEnvironmentApplier>().Single();
}

}  // namespace game
