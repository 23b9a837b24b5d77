#pragma once

#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class IBuildSpotProgressionOwner;
class JobPanel;
class StationPlace;

/// The panel over one thing that is being built or improved, from its countdown to the claim. It goes by itself.
class BuildSpotProgressionPanelController final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITimerService> Timers;
        Optional<IAdSkipStateService> AdSkips;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// Once.
    void Show(IBuildSpotProgressionOwner& owner);

    void OnWake() override;
    DECLARE_REFLECTION(BuildSpotProgressionPanelController)

private:
    void ShowJob();
    void SetNear(bool isNear);
    void Skip();
    void Claim();
    void Follow();

    Services _services;
    Ref<StationPlace> _place;
    Ref<JobPanel> _job;

    Ref<IBuildSpotProgressionOwner> _owner;
    ScreenUIPositioner _positioner;
    Subscriptions _subscriptions;
};

}  // namespace game
