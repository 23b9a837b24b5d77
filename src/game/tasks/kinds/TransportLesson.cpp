#include "game/tasks/kinds/TransportLesson.h"

#include "engine/container/Container.h"
#include "game/base/stations/ITransportService.h"
#include "game/economy/resources/ResourceMessages.h"
#include "game/guidance/ITutorialProvider.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"

namespace game {

TransportLesson::TransportLesson(TransportUpgradeTutorialData data, Container& container)
    : _data(std::move(data)),
      _panel(container.Resolve<ITransportUpgradeUiService>()),
      _tutorials(container.Resolve<ITutorialProvider>()),
      _messages(container.Resolve<IMessagingService>()) {}

void TransportLesson::LeadIn() {
    Show(_data.OpenTransportPanelTutorialID, _data.IsOpenTransportPanelMessage ? _data.OpenTransportPanelMessage : "");
}
void TransportLesson::LeadToCard() { Show(_data.UpgradeCardTutorialID, "", _data.UpgradeTutorialDelay); }
void TransportLesson::LeadOut() { Show(_data.CloseTransportPanelTutorialID, ""); }

void TransportLesson::Show(const std::string& tutorialId, const std::string& message, float delay) {
    if (tutorialId == _shown) return;
    _delay.Cancel();
    if (!_shown.empty()) {
        _tutorials.HideTutorial(_shown);
        _tutorials.HideMessage();
    }
    _shown = tutorialId;
    if (!message.empty()) _tutorials.ShowMessage(message);
    if (tutorialId.empty()) return;
    if (delay <= 0) return _tutorials.ShowTutorial(tutorialId, true);
    _delay = After(delay, Bind(this, [this] { _tutorials.ShowTutorial(_shown, true); }), ClockKind::Unscaled);
}

// Upgrade

void TransportUpgradeTutorialSubtask::Initialize() {
    TransportUpgradeSubtask::Initialize();
    Heard.Add(_lesson->Panel().OnOpenChanged, Bind<&TransportUpgradeTutorialSubtask::Lead>(this));
    Heard.Hear<ResourceValueUpdatedMessage>(_lesson->Messages(), Bind<&TransportUpgradeTutorialSubtask::Lead>(this));
    Lead();
}

void TransportUpgradeTutorialSubtask::Lead() {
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
    if (_lesson->Panel().IsOpen()) _lesson->LeadOut();
}

void TransportClosePanelTutorialSubtask::Dispose() {
    _lesson->Hide();
    BaseSubtask::Dispose();
}

}  // namespace game
