#pragma once

#include "game/interaction/inform/InformTriggerObjectController.h"

namespace game {

/// A notice board: tells what is to be done now.
class InformTriggerByActualTask final : public InformTriggerObjectController {
public:
    Ptr<InformTriggerData> GetInformData() override;
    DECLARE_REFLECTION(InformTriggerByActualTask, InformTriggerObjectController)

private:
    void EnterAction() override;
    void ExitAction() override;
    void UpdateInfo();

    Subscriptions _tasks;
    TimerHandle _update;
};

}  // namespace game
