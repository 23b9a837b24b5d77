#pragma once

#include "game/tasks/ActiveAfterTaskHelper.h"

namespace game {

class RedDot;

/// Opens the squad panel, from a certain task on: the squad is a feature of the game from then on. A dot on it tells
/// that something can be done there.
class SquadPanelOpenButtonController final : public Component {
public:
    struct Services : Dependencies {
        SquadService& Squad;
        IMessagingService& Messages;
        Optional<ITaskProvider> Tasks;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void ShowButton();

    void OnWake() override;
    void OnStart() override;
    void OnDestroy() override { _activeAfterTaskHelper.Dispose(); }

private:
    void RefreshDot();

    Ref<BaseButton> _openPanelButton;
    Ref<RedDot> _squadOpenDot;
    ActiveAfterTaskHelper _activeAfterTaskHelper;
    std::optional<Services> _services;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadPanelOpenButtonController)
};

}  // namespace game
