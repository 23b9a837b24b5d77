#pragma once

#include "game/rendering/lighting/LightingConfig.h"

namespace game {

class DirectionalLightView;

/// Decides how a scene is lit. What a place asked for comes first, then what a raid brought with it, then the default.
class ILightingService {
public:
    virtual ~ILightingService() = default;

    /// The light follows the preset from now on, beginning with the present one.
    virtual void Register(DirectionalLightView& view) = 0;
    virtual void Unregister(DirectionalLightView& view) = 0;

    /// Holds until another is asked for or this one is released.
    virtual void RequestPreset(LightPresetType type) = 0;
    /// Does nothing if another one was asked for meanwhile.
    virtual void ReleasePreset(LightPresetType type) = 0;
    /// Takes the place of the default for as long as the scene lasts.
    virtual void ApplyPreset(Ptr<const LightPreset> preset) = 0;
    /// None without any that fits: the lights stay as they are.
    virtual Ptr<const LightPreset> GetCurrentPreset() const = 0;
};

}  // namespace game
