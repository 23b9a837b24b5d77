#pragma once

#include "game/tasks/ActiveAfterTaskHelper.h"

namespace game {

class ITransportUpgradeUiService;

/// Opens the transport's panel, from a certain task on. The first time it announces itself.
class TransportOpenButton final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITransportService> Transport;
        Ref<ITransportUpgradeUiService> Panel;
        Ref<IMessagingService> Messages;
        Optional<ITaskProvider> Tasks;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override { _activeAfterTask.Dispose(); }
    DECLARE_REFLECTION(TransportOpenButton)

private:
    void ShowButton();

    Services _services;
    Ref<BaseButton> _button;
    ActiveAfterTaskHelper _activeAfterTask;
};

}  // namespace game
