#pragma once

#include "game/gacha/ApeRescueCageInfo.h"

namespace game {

class ApeResourceGenerator;
class ApeRescueZoneSaveHandler;
class CageTimerPlate;
class ChancesService;
class RescueCageView;
class SquadGachaController;

/// A place where people in cages turn up, one after the other, some hours apart. A fence stands there in between.
///
/// Stored records and the publisher's tables call whoever sits in a cage an ape, and so does the code around them.
class ApeRescueZone final : public Component {
public:
    struct Services : Dependencies {
        Ref<ApeRescueZoneSaveHandler> Saves;
        Ref<ApeResourceGenerator> Prices;
        Ref<ChancesService> Chances;
        Ref<SquadGachaController> Calls;
        Ref<SquadService> Squad;
        Ref<ITaskProvider> Tasks;
        Ref<ITimerService> Timers;
        Ref<IRepairableSaveHandler> Repairs;
        Ref<ISOLoader> Loader;
    };
    void Construct(Services services, Container& container) {
        _services = std::move(services);
        _container = &container;
    }
    void OnStart() override { GoOn(); }
    DECLARE_REFLECTION(ApeRescueZone)

private:
    /// Does whatever is due here: everything that happens comes back to it.
    void GoOn();
    bool IsOpenYet() const;
    bool IsRetired() const;
    std::string TimerName() const;
    Ptr<ITimer> Delivery() const;
    void WaitFor(const Ptr<ITimer>& delivery);
    ApeRescueCageInfo NewCage() const;
    void Place(const ApeRescueCageInfo& cage);
    void HandleRescued();

    int _id = 0;                       // in saves: never changed
    Ptr<TaskData> _activateAfterTask;  // none: with the first of all places
    Ptr<RescueCageView> _repairablePrefab;
    Ref<SceneObject> _fence;
    Ref<SceneObject> _waitInfo;  // until anybody comes here at all
    Ref<CageTimerPlate> _timerPlate;

    Services _services;
    Container* _container = nullptr;
    Subscriptions _tasks;
    Ref<SceneObject> _cage;
};

}  // namespace game
