#pragma once

#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/StationController.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/loot/SourceInterfaces.h"

namespace game {

class IConvertedPickupMotionPlayer;
struct ResourceCapacity;

/// A station that turns one resource into another. It works on one order at a time, also while she is away and while
/// the game is closed, and keeps what it has made until she takes it.
class CraftController final : public StationController, public IObserveable {
public:
    struct Services : Dependencies {
        Ref<ICraftSaveHandler> Orders;
        Ref<IResourcesService> Resources;
        Ref<IResourceCounterRefreshService> Counters;
        Ref<ITimerService> Timers;
        Ref<IMessagingService> MessagingService;
        Ref<::game::PerksBonusProvider> PerksBonusProvider;
        Optional<IConvertedPickupMotionPlayer> Flights;
        Optional<::game::ResourcesHandler> ResourcesHandler;
        Optional<::game::SoundHandler> SoundHandler;
    };
    void Construct(Services services) { _services = std::move(services); }

    const std::string& ID() const;
    const Ptr<CraftData>& Data() const { return _craft; }
    const ResourceCapacity& GetRequiredResource() const;
    const Ptr<ResourceData>& GetResultResource() const;
    /// It works on an order, or has finished one that nobody took yet.
    bool IsInProgress() const { return _services.Orders->TryGetData(ID()).has_value(); }
    bool CanOrder(int count) const;
    /// Takes the whole price at once. False if she can't.
    bool Order(int count);
    /// Perks count at the time of the order; what is set from afar counts instead of them.
    TimeSpan GetDuration(int count) const;
    /// The goods are hers at once, and fly from there to their counter. False when nothing is done.
    bool Collect(std::optional<Vector3> from = {});

    void Observe() override;
    Ref<Transform> GetTransform() const override { return Ref<Transform>(Owner().Transform()); }

    Ptr<Sprite> ProductIcon() const override;
    Ptr<ITimer> GetOrStartTimer() override;
    int OrderedCount() const;
    std::string NotificationId() const override;
    void FinishOrder() override;
    void TellPanelShown(bool isShown) override;
    void TellPhase(StationPhase phase) override;
    void TellTimer() override;
    void TellSkipOffered(bool isOffered) override;
    void TellPanelPosition(Vector3 position) override;

private:
    void OnControllerEnable() override;
    void OnControllerStart() override;
    Task<> Restore();
    void HandleOrder(const CraftEvent::OnResourcesSwapApply& order);
    void HandleClaim(const CraftEvent::OnClaimClick& click);
    void HandleSkip(const CraftEvent::OnTimerSkip& skip);
    Ptr<ITimer> StartTimer(int count);
    template <class T>
    void Tell(T event = {}) const;

    Ptr<CraftData> _craft;
    Services _services;

public:
    DECLARE_REFLECTION(CraftController, StationController)
};

}  // namespace game
