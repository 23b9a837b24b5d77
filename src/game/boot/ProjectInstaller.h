#pragma once

#include "engine/container/InstallerComponent.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace game {

class AdaptivePerformanceController;
class HapticController;
class SoundHandler;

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
