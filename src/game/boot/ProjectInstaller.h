#pragma once

namespace game {

class AdaptivePerformanceController;

/// The services of the whole run that are no components. Those that are stand beside it on the project object
/// (content/project/Project.json) with installers of their own.
class ProjectInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    void FillUnset() override;
    DECLARE_REFLECTION(ProjectInstaller)

private:
    Ref<AdaptivePerformanceController> _adaptivePerformance;
    Ref<HapticController> _hapticController;
    Ref<SoundHandler> _soundHandler;
};

}  // namespace game
