#pragma once

#include "game/home/repairs/FixableEvents.h"
#include "game/ui/stations/StationCanvas.h"

namespace game {

class RequestWindowController;
class ResourcePileRequester;

/// The panels of all repairs, over the one that told last: they ask for each resource of its price, then show the work.
/// While she is away only a countdown, or what waits to be claimed, stays as an icon.
class FixPanelController final : public StationCanvas {
public:
    void Construct(ITimerService& timers, Optional<ResourcePileRequester> piles) {
        _timers = &timers;
        _piles = std::move(piles);
    }

    void OnEnable() override;
    DECLARE_REFLECTION(FixPanelController, StationCanvas)

private:
    void Claim() override { EventHolder<FixableEvents::OnFixCompleted>::CallEvent({_data}); }
    void Skip() override { EventHolder<FixableEvents::OnTimerSkipClick>::CallEvent({_data}); }

    /// What names a repair, if it is the one that this panel shows.
    template <class T>
    void HearOwn(void (FixPanelController::*handle)());
    void Appear(const FixableEvents::OnActivation& event);
    void Disappear();
    void Enter() { SetNear(true); }
    void Leave();
    void HandleProgress(const FixableEvents::OnRefreshProgressUIInfo& progress);
    void HandlePayment(const FixableEvents::OnUpdateSingleProgression& payment);

    /// None before all was paid, and once it was claimed.
    Ptr<ITimer> Timer() const;
    void ShowRequests(const std::vector<RepairableProgression>& progressions, bool isFirst);
    void ShowWork();
    void HandleDone();

    ITimerService* _timers = nullptr;
    Ref<ResourcePileRequester> _piles;
    Ptr<RepairableData> _data;
    Ref<Label> _header;
    std::vector<Ref<RequestWindowController>> _windows;
};

}  // namespace game
