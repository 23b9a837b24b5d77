#pragma once

namespace game {

class CraftSwapController;
class ICraftSaveHandler;
class IRepairableSaveHandler;
class JobPanel;

/// A recipe in the window of all stations: the same panels as over its station, which may be anywhere. Locked until
/// that was repaired.
class CraftRecipeView final : public Component {
public:
    struct Services : Dependencies {
        Ref<ICraftSaveHandler> Orders;
        Ref<IRepairableSaveHandler> Repairs;
        Ref<ITimerService> Timers;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _subscriptions.Clear(); }
    DECLARE_REFLECTION(CraftRecipeView)

private:
    bool IsLocked() const;
    Task<> FollowAsync();
    void Refresh();
    void Claim();

    Services _services;
    Subscriptions _subscriptions;
    Ptr<CraftData> _craft;
    Ptr<RepairableData> _repair;  // of its station; none: it always worked
    Ref<CraftSwapController> _offer;
    Ref<JobPanel> _job;
    Ref<SceneObject> _lock;
};

}  // namespace game
