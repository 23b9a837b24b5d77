#pragma once

namespace game {

class ICraftSaveHandler;

/// Whether the button to the recipes is offered, and from which task on.
struct CraftOpenRemoteData {
    bool IsEnabled = false;
    int OpenTaskIndex = 0;  // counts through all tasks
    REFLECT(CraftOpenRemoteData, IsEnabled, OpenTaskIndex)
};

/// Opens the recipes of all stations, from a certain task on. A dot on it tells that something waits to be claimed.
class CraftOpenButton final : public Component {
public:
    struct Services : Dependencies {
        Ref<IMessagingService> Messages;
        Ref<IMilestonesService> Milestones;
        Ref<ICraftSaveHandler> Orders;
        Optional<ITaskProvider> Tasks;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnStart() override;
    DECLARE_REFLECTION(CraftOpenButton)

private:
    void TryShow(int taskIndex);
    void ShowDot();

    Services _services;
    Subscriptions _subscriptions;
    Subscriptions _tasks;
    CraftOpenRemoteData _opening;  // what the remote configuration names counts instead
    Ref<BaseButton> _button;
    Ref<SceneObject> _claimDot;
};

}  // namespace game
