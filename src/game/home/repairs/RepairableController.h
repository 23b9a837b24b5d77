#pragma once

#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairableModel.h"

namespace game {

/// Brings back what was paid and done, and takes payments and claims from the repair panel while the hero is there.
class RepairableController : public BaseController<RepairableModel, RepairableView> {
public:
    struct Services : Dependencies {
        Ref<IRepairableSaveHandler> Saves;
        Ref<ITimerService> Timers;
        Optional<::game::SoundHandler> SoundHandler;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// It was claimed now.
    Event<> OnRepaired;

    RepairableModel& Model() { return model; }
    const RepairableModel& Model() const { return model; }
    const Ptr<RepairableData>& Data() const { return model.RepairableData; }
    /// For repairs that are made up at run time, before they are activated.
    void SetData(Ptr<RepairableData> data) { model.RepairableData = std::move(data); }
    /// For developers: as if it had been claimed long ago.
    void RepairableCheat();

protected:
    void OnControllerEnable() override;
    void OnControllerStart() override;

private:
    void Restore();
    void RememberClaimed();
    void ImmediatelyRepair();
    void HandlePayment(const FixableEvents::OnFixPayment& payment);
    void HandleClaim(const FixableEvents::OnFixCompleted& claim);

    Services _services;

public:
    REFLECT_DERIVED(RepairableController, ControllerBase)
};

}  // namespace game
