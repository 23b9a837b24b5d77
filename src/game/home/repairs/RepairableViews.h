#pragma once

#include "game/home/repairs/RepairableModel.h"
#include "game/rendering/PulseAnimator.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class IInteractionPlateService;
class InteractiveNotificationProxy;
class RepairedObject;

/// Knows whether the hero is there. Who only runs past doesn't count. Where the places of two repairs overlap, she is
/// at the one that she came to last, and back at the other when she leaves it.
class TriggerRepairableView final : public RepairableView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

private:
    void Enter();
    void Exit();
    void StepBack();

    Ref<BaseInteractionTrigger> _trigger;
    TimerHandle _enterDelay;

public:
    DECLARE_REFLECTION(TriggerRepairableView)
};

/// Where the panel floats: while the hero is there, and from the start of the work until it is claimed, as long as no
/// other repair has it.
class PanelRepairableView final : public RepairableView {
public:
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override;

private:
    void Show();
    void Hide();
    void ShowWork();
    void GiveBack();
    void TellPosition();
    /// Begun, and not claimed yet.
    bool HasWork() const;

    Ref<Transform> _anchor;
    ScreenUIPositioner _positioner;
    bool _isTaken = false;  // another repair has the panel

public:
    DECLARE_REFLECTION(PanelRepairableView)
};

/// The icon above it, while it asks for something.
class PlateRepairableView final : public RepairableView {
public:
    void Construct(Optional<IInteractionPlateService> plates) { _plates = std::move(plates); }
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { Hide(); }

private:
    void Show();
    void Hide();

    Ref<Transform> _anchor;
    Optional<IInteractionPlateService> _plates;

public:
    DECLARE_REFLECTION(PlateRepairableView)
};

/// The timer belongs to the timer service and outlives the scene. It is removed when the repair is claimed.
class TimerRepairableView final : public RepairableView {
public:
    struct Services : Dependencies {
        Ref<ITimerService> Timers;
        Optional<InteractiveNotificationProxy> Notifications;
        Optional<::game::SoundHandler> SoundHandler;
    };
    void Construct(Services services) { _services = std::move(services); }
    void OnInitializing() override;
    void OnSubscribeEvents() override;

private:
    void Start();
    void Finish();
    void Remind();
    void Skip();

    Ref<SceneObject> _work;  // sparks and noise, there while the timer runs
    Services _services;

public:
    DECLARE_REFLECTION(TimerRepairableView)
};

/// Puts what was repaired in the place of what was broken.
class ReplacerRepairableView final : public RepairableView {
public:
    void Construct(Container& container) { _container = &container; }
    void OnSubscribeEvents() override;

private:
    using Call = void (RepairedObject::*)();
    void Replace(Call call);
    void Repair();

    Optional<SceneObject> _broken;
    std::vector<Ref<RepairedObject>> _alsoRepaired;  // other things of the scene that this brings to life
    Ref<ParticleSystem> _effect;
    PulseAnimator _pulse;
    Ref<SceneObject> _repaired;
    Container* _container = nullptr;

public:
    DECLARE_REFLECTION(ReplacerRepairableView)
};

}  // namespace game
