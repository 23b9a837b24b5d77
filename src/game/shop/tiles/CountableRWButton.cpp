/*
 * Shows and spends the charges of a button that is paid with a video or with nothing. Initialize
 * gives it the key and the settings under which the charges are kept. Refresh reads them anew and
 * updates mode, count, red dot and timer; it runs every second while subscribed, before a press is
 * judged, and after a payment was spent.
 */
#include "game/shop/tiles/CountableRWButton.h"

#include "game/device/IInternetStatusService.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/localization/LocalizationService.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

DEFINE_REFLECTION(CountableRWButton, AdsButton, _countLeft, _resetTimer, _redDot)
REGISTER_TYPE(CountableRWButton);

void CountableRWButton::Construct(Ref<IRWButtonsSaveService> charges, Ref<IInternetStatusService> internet,
                                  Optional<INoInternetConnectionCanvas> complaint) {
    _charges = charges;
    _internet = internet;
    _complaint = complaint;
}

void CountableRWButton::Initialize(std::string saveIndex, std::string placement, const RwRemoteSettings& settings) {
    _saveIndex = std::move(saveIndex);
    _settings = settings;
    AdsButton::Initialize(std::move(placement));
    Refresh();
}

RwCharges CountableRWButton::Left() const {
    // Until Initialize has given a key, the saved charges aren't asked and default ones stand in.
    return _saveIndex.empty() ? RwCharges() : _charges->Left(_saveIndex, _settings);
}
bool CountableRWButton::IsEnabled() const {
    // With Free at 1 no video is needed, so the connection doesn't matter; with Free at 0 and Rw
    // at 2 it may.
    const bool takesVideo = PublisherLink::TakesVideos() && !IsFree();
    return Left().IsAny() && (!takesVideo || _internet->IsConnected());
}
bool CountableRWButton::IsFree() const { return AdsButton::IsFree() || Left().Free > 0; }

void CountableRWButton::OnSubscribeMore() {
    AdsButton::OnSubscribeMore();
    _everySecond = Every(1, Bind<&CountableRWButton::Refresh>(this), ClockKind::Unscaled);
    Refresh();
}
void CountableRWButton::OnUnsubscribeMore() { _everySecond.Cancel(); }

void CountableRWButton::OnPressEvent() {
    Refresh();  // it may have come back since the last look
    if (IsEnabled()) return AdsButton::OnPressEvent();
    // Disabled although a charge is left can only mean that the network is missing. With no charge
    // left there is nothing to complain about, but OnFailed follows in both cases.
    if (_complaint && Left().IsAny()) _complaint->Show();
    OnFailed(*this);
}
void CountableRWButton::OnPaid() {
    _charges->Spend(_saveIndex, _settings);
    Refresh();
}

void CountableRWButton::Refresh() {
    const RwCharges left = Left();
    const bool isEnabled = IsEnabled();
    isEnabled ? SetActiveMode() : SetInactiveMode();
    ShowSign();
    // Free charges are counted first: with Free 2 and Rw 5 it says 2, and 5 once the free ones are
    // gone.
    if (_countLeft) _countLeft->SetText(std::to_string(left.Free > 0 ? left.Free : left.Rw));
    if (_redDot) isEnabled ? _redDot->Show() : _redDot->Hide();
    if (_resetTimer) {
        _resetTimer->Owner().SetActive(left.NextIn > TimeSpan::Zero);
        _resetTimer->SetText(Localization::Text("shop.next_video", "Next one in {0}",
                                                TimerTextConverter().GetFormatedText(left.NextIn)));
    }
    // The new state is stored before listeners hear of it, so a refresh from within one doesn't
    // raise the same change again. Since _wasEnabled starts as false, a button that starts
    // disabled raises nothing.
    if (std::exchange(_wasEnabled, isEnabled) != isEnabled) OnEnableChanged.RaiseGuarded(isEnabled);
}

}  // namespace game
