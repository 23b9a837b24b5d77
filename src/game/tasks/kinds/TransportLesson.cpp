/*
 * Steers one tutorial hand through the transport's panel by the panel's state and by whether the
 * upgrade can be had right now. The upgrade step decides this afresh on every change of the panel
 * or of a resource, so it can lead back as well as forward. The closing step follows with the same
 * lesson and waits until the panel is shut. Either step takes the hand away when it is disposed.
 */
#include "game/tasks/kinds/TransportLesson.h"

#include "game/economy/resources/ResourceMessages.h"
#include "game/home/stations/ITransportService.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

TransportLesson::TransportLesson(TransportUpgradeTutorialData data, Container& container)
    : _data(std::move(data)),
      _panel(container.Resolve<ITransportUpgradeUiService>()),
      _messages(container.Resolve<IMessagingService>()),
      _hand(container.Resolve<ITutorialProvider>()) {}

void TransportLesson::LeadIn() {
    _hand.Show(_data.OpenTransportPanelTutorialID,
               _data.IsOpenTransportPanelMessage ? _data.OpenTransportPanelMessage : "");
}
void TransportLesson::LeadToCard() { _hand.Show(_data.UpgradeCardTutorialID, "", _data.UpgradeTutorialDelay); }
void TransportLesson::LeadOut() { _hand.Show(_data.CloseTransportPanelTutorialID); }

// Upgrade

void TransportUpgradeTutorialSubtask::Initialize() {
    TransportUpgradeSubtask::Initialize();
    // An upgrade can become possible, or stop being so, with no change to the panel, so resource
    // updates are heard as well.
    Heard.Add(_lesson->Panel().OnOpenChanged, Bind<&TransportUpgradeTutorialSubtask::Lead>(this));
    Heard.Hear<ResourceValueUpdatedMessage>(_lesson->Messages(), Bind<&TransportUpgradeTutorialSubtask::Lead>(this));
    // Without this the hand would wait for the first event, though the panel may be open already.
    Lead();
}

void TransportUpgradeTutorialSubtask::Lead() {
    // Any block counts here, not just a lack of resources. A blocked upgrade hides the hand while
    // the panel is closed and sends it to the close button while it is open.
    const bool canPay = transport.UpgradeBlockedBy(goal.Category) == UpgradeBlockReason::None;
    if (!_lesson->Panel().IsOpen()) return canPay ? _lesson->LeadIn() : _lesson->Hide();
    canPay ? _lesson->LeadToCard() : _lesson->LeadOut();
}

void TransportUpgradeTutorialSubtask::Dispose() {
    _lesson->Hide();
    TransportUpgradeSubtask::Dispose();
}

// Close

bool TransportClosePanelTutorialSubtask::CanAutoComplete() { return !_lesson->Panel().IsOpen(); }

void TransportClosePanelTutorialSubtask::Initialize() {
    Heard.Add(_lesson->Panel().OnOpenChanged, Bind(this, [this](bool isOpen) {
                  if (!isOpen) UpdateProgress(1);
              }));
    // With the panel shut there is nothing to point at, and CanAutoComplete reports the step as
    // done.
    if (_lesson->Panel().IsOpen()) _lesson->LeadOut();
}

void TransportClosePanelTutorialSubtask::Dispose() {
    _lesson->Hide();
    BaseSubtask::Dispose();
}

}  // namespace game
