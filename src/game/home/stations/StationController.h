#pragma once

#include "game/home/stations/StationViews.h"

namespace game {

/// What a station is doing.
enum class StationPhase {
    None,        // closed
    Await,       // she is away
    Offer,       // she is here and may order
    Progress,    // it works
    Claim,       // done, and she is here
    AwaitClaim,  // done, and she is away
    Result       // taken, and shown to her
};

/// What the phases, which all stations share, need of a certain kind of station: its rules, and how its panels hear of
/// it. A phase tells them everything before its timer is watched, which may end the phase at once.
class StationController : public BaseController<StationModel, StationView> {
public:
    StationModel& Model() { return model; }
    /// None while nothing is being made.
    Ptr<ITimer> Timer() const { return GetView<TimerStationView>()->Timer(); }

    /// Of what it makes, or can make next. None when there is nothing more.
    virtual Ptr<Sprite> ProductIcon() const = 0;
    /// Of what was ordered. One that got lost begins anew.
    virtual Ptr<ITimer> GetOrStartTimer() = 0;
    virtual std::string NotificationId() const = 0;
    /// The timer is over: what was ordered waits to be taken.
    virtual void FinishOrder() = 0;
    virtual bool HasResult() const { return false; }

    // To the panels

    virtual void TellPanelShown(bool isShown) = 0;
    virtual void TellPhase(StationPhase phase) = 0;
    /// Anew after each skip.
    virtual void TellTimer() = 0;
    virtual void TellSkipOffered(bool isOffered) = 0;
    virtual void TellPanelPosition(Vector3 position) = 0;

protected:
    void OnControllerEnable() override {
        subscriptions.Add(model.OnTimerSkipped, Bind<&StationController::TellTimer>(this));
        subscriptions.Add(model.OnPanelMoved, Bind<&StationController::TellPanelPosition>(this));
    }
    REFLECT_DERIVED(StationController, ControllerBase)
};

}  // namespace game
