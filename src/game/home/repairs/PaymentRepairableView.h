#pragma once

#include "game/home/repairs/RepairableModel.h"
#include "game/home/repairs/RepairableProgression.h"

namespace game {

class ICounterToWorldMotionPlayer;

/// Takes what the player pays, and decides what comes when all is paid.
class PaymentRepairableView final : public RepairableView {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<IRepairableSaveHandler> Saves;
        Ref<IMessagingService> Messages;
        Optional<ICounterToWorldMotionPlayer> Icons;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnInitializing() override { Restore(nullptr); }
    void OnSubscribeEvents() override;
    void OnUnsubscribeEvents() override { _landing.Cancel(); }

private:
    void Restore(const std::vector<ResourceLeftEntry>* left);
    void Pay(const Ptr<ResourceData>& resource, Vector3 place);
    void EndPayment();
    void Proceed();

    bool IsPaid() const;
    std::vector<ResourceLeftEntry> Left() const;
    void TellPanel(bool isFirst) const;
    void TellPanelOf(int resourceId) const;

    Services _services;
    std::vector<RepairableProgression> _progressions;  // in the order of the price
    TimerHandle _landing;                              // of the icons
    REFLECT(PaymentRepairableView)
};

}  // namespace game
