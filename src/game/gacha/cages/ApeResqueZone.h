#pragma once

#include "game/gacha/ApeResqueCageInfo.h"

namespace game {

class ApeResourceGenerator;
class ApeResqueZoneSaveHandler;
class CageTimerPlate;
class ChancesService;
class RescueCageView;
class SquadGachaController;

/// A place where people in cages turn up, one after the other, some hours apart. A fence stands there in between.
class ApeResqueZone final : public Component {
public:
    struct Services : Dependencies {
        Ref<ApeResqueZoneSaveHandler> Saves;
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
    DECLARE_REFLECTION(ApeResqueZone)

private:
    /// Does whatever is due here: everything that happens comes back to it.
    void GoOn();
    bool IsOpenYet() const;
    bool IsRetired() const;
    std::string TimerName() const;
    Ptr<ITimer> Delivery() const;
    void WaitFor(const Ptr<ITimer>& delivery);
    ApeResqueCageInfo NewCage() const;
    void Place(const ApeResqueCageInfo& cage);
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
