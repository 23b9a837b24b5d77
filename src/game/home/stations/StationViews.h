#pragma once

#include "game/home/stations/StationModel.h"
#include "game/ui/skips/TimerSkip.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class InteractiveNotificationProxy;

/// Knows whether the hero is there. Who only runs past doesn't count.
class TriggerStationView final : public StationView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

private:
    void Enter();
    void Exit();

    Ref<BaseInteractionTrigger> _trigger;
    TimerHandle _enterDelay;

public:
    DECLARE_REFLECTION(TriggerStationView)
};

/// Where the panels of the station float.
class PanelStationView final : public StationView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _positioner.Stop(); }

private:
    void Follow();
    void Tell();

    Ref<Transform> _anchor;
    ScreenUIPositioner _positioner;

public:
    DECLARE_REFLECTION(PanelStationView)
};

/// Follows the timer of what is being made. The timer belongs to the timer service and outlives the station: it is
/// removed only here, once the station has heard that it is over.
class TimerStationView final : public StationView {
public:
    struct Services : Dependencies {
        Ref<ITimerService> Timers;
        Optional<InteractiveNotificationProxy> Notifications;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// None when nothing is being made.
    const Ptr<ITimer>& Timer() const { return _timer; }
    /// One that is over completes inside the call: the last thing that a state does when it is entered.
    void Watch(Ptr<ITimer> timer, std::string notificationId);
    void Skip(const TimerSkipRule& rule);

    void OnSubscribeEvents() override;

private:
    void Listen();
    void HandleTick();
    void HandleSkip();
    void Remind();

    Services _services;
    Ptr<ITimer> _timer;
    std::string _notificationId;

public:
    REFLECT(TimerStationView)
};

/// Moves, steams and sparkles while the station works.
class WorkStationView final : public StationView {
public:
    void OnInitializing() override;
    void OnSubscribeEvents() override;

private:
    void Start();
    void Stop();

    Optional<Animator> _animator;  // with the triggers "Start" and "Stop"
    Optional<SceneObject> _workingEffect;

public:
    DECLARE_REFLECTION(WorkStationView)
};

}  // namespace game
