#pragma once

#include "game/entities/squad/SquadTypes.h"
#include "game/interaction/inform/InformTriggerObjectController.h"

namespace game {

class IRepairableSaveHandler;
class RepairedObject;

/// So many of the crew, of one kind and at least that good.
struct SquadRaceRequest {
    SquadUnitRace Race = SquadUnitRace::Lunari;
    int MinLevel = 0;
    int Count = 1;
    REFLECT(SquadRaceRequest, Race, MinLevel, Count)
};

/// A machine that wants the right crew instead of materials. Lists who is missing, and comes to life for good once all
/// are there and the player says so.
class InformTriggerByUnitRequest final : public InformTriggerObjectController {
public:
    void Construct(Ref<SquadService> squadService, IRepairableSaveHandler& repairableSaveHandler) {
        _squadService = std::move(squadService);
        _repairableSaveHandler = &repairableSaveHandler;
    }

    const std::string& RequestId() const { return _unitRequestId; }
    Ptr<InformTriggerData> GetInformData() override;

    void OnStart() override;
    DECLARE_REFLECTION(InformTriggerByUnitRequest, InformTriggerObjectController)

private:
    void EnterAction() override;
    void ExitAction() override;
    void ButtonClickAction() override;
    void OnSquadChanged();
    bool IsMet(const SquadRaceRequest& request) const;
    bool IsAllSatisfied() const;
    std::string Description() const;

    std::string _unitRequestId;  // stands in saves
    std::vector<SquadRaceRequest> _requests;
    Ref<RepairedObject> _repairedObject;
    Ref<SquadService> _squadService;
    IRepairableSaveHandler* _repairableSaveHandler = nullptr;
    Subscriptions _squad;
    TimerHandle _refresh;
};

}  // namespace game
