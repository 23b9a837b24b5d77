/*
 * Holds what the two tutorial steps share: the texts and IDs of the lesson, the panel, the
 * messages and the single hand. The upgrade step and the closing step each keep a pointer to the
 * same lesson, so the one that runs later takes over the hand instead of bringing a second. The
 * lesson itself listens to nothing; the steps subscribe and call it.
 */
#pragma once

#include "game/guidance/Hand.h"
#include "game/tasks/kinds/TransportTasks.h"

namespace game {

class ITransportUpgradeUiService;

/// The hand in the transport's panel and on the button that opens it.
class TransportLesson final : public Object {
public:
    TransportLesson(TransportUpgradeTutorialData data, Container& container);

    // The panel and the messages are held by reference, so both have to outlive the lesson.
    ITransportUpgradeUiService& Panel() const { return _panel; }
    IMessagingService& Messages() const { return _messages; }

    void LeadIn();
    void LeadToCard();
    void LeadOut();
    void Hide() { _hand.Hide(); }

private:
    // A copy of its own, so the lesson doesn't depend on how long the task data lives.
    TransportUpgradeTutorialData _data;
    ITransportUpgradeUiService& _panel;
    IMessagingService& _messages;
    Hand _hand;
};

/// Follows her: who has closed the panel, or spent what it costs, is led anew.
class TransportUpgradeTutorialSubtask final : public TransportUpgradeSubtask {
public:
    TransportUpgradeTutorialSubtask(TaskInfo info, const Goal& goal, ITransportService& transport,
                                    ITaskObjectsRegistry& objects, Ptr<TransportLesson> lesson)
        : TransportUpgradeSubtask(std::move(info), goal, transport, objects), _lesson(std::move(lesson)) {}
    void Dispose() override;

private:
    void Initialize() override;
    // Picks the hand's place from the present state alone, so it can be called at any time and
    // repeatedly.
    void Lead();
    Ptr<TransportLesson> _lesson;
};

class TransportClosePanelTutorialSubtask final : public BaseSubtask {
public:
    TransportClosePanelTutorialSubtask(const std::string& taskId, Ptr<TransportLesson> lesson)
        : BaseSubtask(taskId), _lesson(std::move(lesson)) {}
    bool CanAutoComplete() override;
    void Dispose() override;

private:
    void Initialize() override;
    Ptr<TransportLesson> _lesson;
};

}  // namespace game
