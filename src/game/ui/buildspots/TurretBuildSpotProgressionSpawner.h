#pragma once

#include "game/turrets/buildspots/IBuildSpotProgressionSpawner.h"

namespace game {

class BuildSpotProgressionPanelController;

/// Gives each build spot of the scene a panel while something is under way there.
class TurretBuildSpotProgressionSpawner final : public InstallerComponent, public IBuildSpotProgressionSpawner {
public:
    void Install(Container& container) override;

    void Register(IBuildSpotProgressionOwner& spot) override;
    /// Its panel stays until the job has ended.
    void Unregister(IBuildSpotProgressionOwner& spot) override;
    DECLARE_REFLECTION(TurretBuildSpotProgressionSpawner)

private:
    void Spawn(IBuildSpotProgressionOwner& spot);

    Ref<BuildSpotProgressionPanelController> _template;  // switched off, where its copies shall be
    Ref<Container> _container;
    std::map<std::string, Subscriptions> _spots;
    std::map<std::string, Ref<BuildSpotProgressionPanelController>> _panels;  // none once they have gone
};

}  // namespace game
