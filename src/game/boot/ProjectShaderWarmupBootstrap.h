#pragma once

#include "engine/device/ApplicationInfo.h"

namespace game {

/// Compiles the shaders of the game during the start, a few each frame, so that nothing stutters when it first comes
/// into view. The driver keeps them, so each version of the game does it once.
class ProjectShaderWarmupBootstrap final : public InstallerComponent {
public:
    static constexpr int VariantsPerFrame = 10;

    void Install(Container& container) override;
    void Construct(IMilestonesService& milestonesService, const ApplicationInfo& application);

    void Initialize();
    /// At once when there is nothing to do.
    Task<> WarmupEnd();

private:
    Task<> Warmup();

    Ptr<ShaderVariants> _shaderVariants;
    IMilestonesService* _milestonesService = nullptr;
    std::string _milestone;
    bool _isWarmingUp = false;

public:
    DECLARE_REFLECTION(ProjectShaderWarmupBootstrap)
};

/// Does the same for the materials of what hangs below it, when they appear.
class RendererShaderWarmup final : public Component {
public:
    void OnWake() override { Warmup().Forget(); }
    DECLARE_REFLECTION(RendererShaderWarmup)

private:
    Task<> Warmup();
};

}  // namespace game
