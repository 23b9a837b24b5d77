#pragma once

#include "game/tasks/ActiveAfterTaskHelper.h"

namespace game {

class IRaidMapService;
class IRaidMapTutorialFlowService;
class SceneCurtainHoldGate;

/// Opens the raid map, from a certain task on. The first time it announces itself. When she comes home from a raid, the
/// curtain rises on the open map.
class RaidMapOpenButton final : public Component {
public:
    struct Services : Dependencies {
        Ref<IRaidMapService> Map;
        Ref<IRaidMapTutorialFlowService> Lessons;
        Ref<RaidSessionController> Raids;
        Ref<SceneCurtainHoldGate> Curtain;
        Ref<IMessagingService> Messages;
        Optional<ITaskProvider> Tasks;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(RaidMapOpenButton)

private:
    void ShowButton();
    Task<> Reopen();
    void ReleaseCurtain();

    Services _services;
    Ref<BaseButton> _button;
    ActiveAfterTaskHelper _activeAfterTask;
    Subscriptions _return;
    bool _holdsCurtain = false;
};

}  // namespace game
