#pragma once

#include "game/shop/IRWButtonsSaveService.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

class IInternetStatusService;
class INoInternetConnectionCanvas;
class RedDot;

/// Gives something so many times: some for nothing, others for a video, and they come back with time. Whoever sells
/// listens to OnSucceeded, as with every button that takes a payment.
class CountableRWButton final : public AdsButton {
public:
    void Construct(Ref<IRWButtonsSaveService> charges, Ref<IInternetStatusService> internet,
                   Optional<INoInternetConnectionCanvas> complaint);

    /// `saveIndex` tells its charges from those of others.
    void Initialize(std::string saveIndex, std::string placement, const RwRemoteSettings& settings);
    /// One is left, and the network is there if that takes a video.
    bool IsEnabled() const;
    /// Zero when none is missing.
    TimeSpan GetNextRestoreTime() const { return Left().NextIn; }
    Event<bool> OnEnableChanged;

    DECLARE_REFLECTION(CountableRWButton, AdsButton)

protected:
    void OnSubscribeMore() override;
    void OnUnsubscribeMore() override;
    void OnPressEvent() override;
    void OnPaid() override;
    bool IsFree() const override;

private:
    RwCharges Left() const;
    void Refresh();

    Optional<Label> _countLeft;
    Optional<Label> _resetTimer;  // until the next one, while some are missing
    Optional<RedDot> _redDot;
    std::string _saveIndex;
    RwRemoteSettings _settings;
    bool _wasEnabled = false;
    TimerHandle _everySecond;
    Ref<IRWButtonsSaveService> _charges;
    Ref<IInternetStatusService> _internet;
    Ref<INoInternetConnectionCanvas> _complaint;
};

}  // namespace game
