#pragma once

#include "game/economy/resources/ResourceData.h"
#include "game/home/stations/StationController.h"

namespace game {

/// Makes the next level of the hero's tool. Closed until she has a tool.
class ToolWorkshopController final : public StationController {
public:
    struct Services : Dependencies {
        Ref<IToolProgressService> ToolProgress;
        Ref<IResourcesService> Resources;
        Ref<ITimerService> Timers;
        Ref<::game::PerksBonusProvider> PerksBonusProvider;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// None when there is nothing better.
    Ptr<ToolData> NextLevel() const;
    std::vector<ResourceCapacity> Price() const;
    bool CanBuy() const;
    /// The price is taken when its icons have arrived on the bench. Whoever has spent it by then buys nothing.
    void Buy();

    Ptr<Sprite> ProductIcon() const override;
    Ptr<ITimer> GetOrStartTimer() override;
    std::string NotificationId() const override { return "ToolUpgrade"; }
    void FinishOrder() override;
    bool HasResult() const override { return true; }
    void TellPanelShown(bool isShown) override;
    void TellPhase(StationPhase phase) override;
    void TellTimer() override;
    void TellSkipOffered(bool isOffered) override;
    void TellPanelPosition(Vector3 position) override;

private:
    void OnControllerEnable() override;
    void OnControllerStart() override;
    Task<> Restore();
    void Pay();
    void HandleSkip();
    void HandleLevelChanged();

    Services _services;
    TimerHandle _payment;
    REFLECT_DERIVED(ToolWorkshopController, StationController)
};

}  // namespace game
