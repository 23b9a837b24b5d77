/*
 * Shows the ways to more power and takes the player to the chosen one. A request offers itself to
 * each source, which decides whether it appears. Without an overlay, Select navigates at once;
 * with one, it only remembers the source and publishes the choice, and the overlay's dismissal
 * message later calls Navigate.
 */
#include "game/guidance/getpower/GetPowerPanelView.h"

#include "game/guidance/GetPowerMessages.h"
#include "game/guidance/getpower/GetPowerSource.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(GetPowerPanelView, NoBase, _content, _closeButton, _sources)
REGISTER_TYPE(GetPowerPanelView);

void GetPowerPanelView::OnWake() {
    _subscriptions.Hear<GetPowerPanelRequestedMessage>(*_messages, Bind<&GetPowerPanelView::Show>(this));
    _subscriptions.Hear<GetPowerOverlayDismissedMessage>(*_messages, Bind<&GetPowerPanelView::Navigate>(this));
    _closeButton->Subscribe(Bind<&GetPowerPanelView::Dismiss>(this));
    for (const auto& source : _sources) source->OnSelected.Add(Bind<&GetPowerPanelView::Select>(this));
}

void GetPowerPanelView::Show(const GetPowerPanelRequestedMessage& request) {
    _isOverlay = request.IsOverlay;
    _selected = {};
    for (const auto& source : _sources) source->Offer(request);
    // A further request while the panel is open updates the entries without playing the opening
    // animation again.
    if (!std::exchange(_isShown, true)) SetActiveWithAnimation(_content);
}

bool GetPowerPanelView::Hide() {
    if (!std::exchange(_isShown, false)) return false;
    SetInactiveWithAnimation(_content);
    return true;
}

void GetPowerPanelView::Dismiss() {
    if (Hide()) _messages->Publish(GetPowerPanelClosedMessage{});
}

void GetPowerPanelView::Select(GetPowerSource& source) {
    // A second tap while the panel is already closing does nothing.
    if (!Hide()) return;
    _selected = Ref<GetPowerSource>(&source);
    if (_isOverlay) return _messages->Publish(GetPowerSourceSelectedMessage{});
    Navigate();  // first, or the world would come to light between the two windows
    _messages->Publish(GetPowerPanelClosedMessage{});
}

void GetPowerPanelView::Navigate() {
    Hide();  // she may have closed the map without choosing
    // Emptied before use, so that a later dismissal doesn't lead to the same place again.
    if (const Ref<GetPowerSource> source = std::exchange(_selected, {})) source->Navigate();
}

}  // namespace game
