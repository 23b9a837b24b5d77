#pragma once

#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class IBuildSpotProgressionOwner;
class JobPanel;
class StationPlace;

/// The panel over one thing that is being built or improved, from its countdown to the claim. It goes by itself.
class BuildSpotProgressionPanelController final : public Component {
public:
    void Construct(Ref<ITimerService> timers) { _timers = timers; }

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

    Ref<ITimerService> _timers;
    Ref<StationPlace> _place;
    Ref<JobPanel> _job;

    Ref<IBuildSpotProgressionOwner> _owner;
    ScreenUIPositioner _positioner;
    Subscriptions _subscriptions;
};

}  // namespace game
