/*
 * Offers one call that gives a scene the look of a raid, behind an interface that its installer
 * binds to a single applier. The applier holds the cameras and the lighting service it changes,
 * and the render settings it found.
 */
#pragma once

#include "engine/drawing/RenderSettings.h"
#include "game/rendering/cameras/CameraContainer.h"

namespace game {

class ILightingService;
class RaidEnvironmentConfig;

class IRaidEnvironmentApplier {
public:
    virtual ~IRaidEnvironmentApplier() = default;
    virtual void Apply(const RaidEnvironmentConfig& config) = 0;
};

/// The fog goes with the raid's scene.
class RaidEnvironmentApplier final : public Object, public IRaidEnvironmentApplier, public IDisposable {
public:
    RaidEnvironmentApplier(CameraContainer cameras, ILightingService& lighting)
        : _cameras(std::move(cameras)), _lighting(lighting) {}

    void Apply(const RaidEnvironmentConfig& config) override;
    void Dispose() override;

private:
    CameraContainer _cameras;
    ILightingService& _lighting;
    // Empty until the first Apply, which is how Dispose knows whether anything was changed.
    std::optional<RenderSettings> _before;
};

class RaidEnvironmentSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(RaidEnvironmentSceneInstaller)
};

}  // namespace game
