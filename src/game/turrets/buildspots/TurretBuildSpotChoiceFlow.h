#pragma once

#include "game/turrets/TurretPreviewObject.h"

namespace game {

class BuildSpotContext;
class IChoiceService;
class TurretBuildSpotConfig;
class TurretBuildSpotTurretHandler;

/// She chooses at a build spot: a turret for an empty one, or what the next level of its turret brings. The camera
/// looks there meanwhile, and each option that she looks at stands on the spot.
class TurretBuildSpotChoiceFlow final : public Object {
public:
    TurretBuildSpotChoiceFlow(Ptr<TurretBuildSpotConfig> config, Ref<TurretBuildSpotTurretHandler> place,
                              Ref<Transform> cameraTarget, Ref<IChoiceService> choices)
        : _config(std::move(config)),
          _place(std::move(place)),
          _cameraTarget(std::move(cameraTarget)),
          _choices(std::move(choices)) {}

    bool IsOpen() const { return _isOpen; }
    /// The place of the option that she took; -1 for none. What she looked at last still stands there.
    Task<int> RunAsync(Ptr<BuildSpotContext> context, TurretPreviewObject::PreviewMode mode);

private:
    void Open();
    void Close();

    Ptr<TurretBuildSpotConfig> _config;
    Ref<TurretBuildSpotTurretHandler> _place;
    Ref<Transform> _cameraTarget;
    Ref<IChoiceService> _choices;
    bool _isOpen = false;
};

}  // namespace game
