/*
 * Declares the steps and the serialized data of the transport's tasks. The common base supplies
 * the hint, and the steps derived from it differ in how they read progress from the transport
 * service. The upgrade step stays open to derivation so that the tutorial can add its hand to the
 * same counting. The task data classes hold plain settings and turn them into tasks in CreateTask.
 */
#pragma once

#include "game/home/stations/TransportStats.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/TaskData.h"

namespace game {

/// A step in the transport's panel: hints tap on the button that opens it.
class TransportSubtask : public BaseSubtask {
public:
    void Hint(TaskHintType type) override;

protected:
    TransportSubtask(TaskInfo info, int targetProgress, ITransportService& transport, ITaskObjectsRegistry& objects)
        : BaseSubtask(std::move(info), targetProgress), transport(transport), _objects(objects) {}
    // Open to derived steps, which read progress from it and subscribe to its events. It has to
    // outlive the step.
    ITransportService& transport;

private:
    ITaskObjectsRegistry& _objects;
};

/// So many steps of one category at a level of the transport. A higher level has all of them.
class TransportUpgradeSubtask : public TransportSubtask {
public:
    // Level picks the transport level at which steps are counted, and Steps says how many of the
    // category are wanted there. Values below 1 are treated as 1 where they are used.
    struct Goal {
        TransportUpgradeCategory Category = TransportUpgradeCategory::FuelCapacity;
        int Level = 1;
        int Steps = 1;
    };
    TransportUpgradeSubtask(TaskInfo info, const Goal& goal, ITransportService& transport,
                            ITaskObjectsRegistry& objects);
    // Asks the service anew instead of trusting stored progress, so it is also right before
    // Initialize has subscribed.
    bool CanAutoComplete() override { return CountSteps() >= TargetProgress(); }

protected:
    // Overrides have to call this one, or the step stops following the transport's stats.
    void Initialize() override;
    Goal goal;

private:
    int CountSteps() const;
};

// Waits for the transport to reach a level. Steps within a level don't matter to it.
class TransportBreakthroughSubtask final : public TransportSubtask {
public:
    TransportBreakthroughSubtask(const std::string& taskId, int targetLevel, ITransportService& transport,
                                 ITaskObjectsRegistry& objects);
    bool CanAutoComplete() override;

private:
    void Initialize() override;
};

struct TransportUpgradeTutorialData {
    std::string OpenTransportPanelTutorialID = "transport_open_panel_click";
    std::string UpgradeCardTutorialID = "transport_upgrade_card_click";
    std::string CloseTransportPanelTutorialID = "transport_close_panel_click";
    // When off, the hand still points at the button but the message below isn't passed on.
    bool IsOpenTransportPanelMessage = true;
    std::string OpenTransportPanelMessage = "Tap the button to open Transport.";
    float UpgradeTutorialDelay = 0;  // seconds, also in a pause
    REFLECT(TransportUpgradeTutorialData, OpenTransportPanelTutorialID, UpgradeCardTutorialID,
            CloseTransportPanelTutorialID, IsOpenTransportPanelMessage, OpenTransportPanelMessage, UpgradeTutorialDelay)
};

class TransportUpgradeTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    TransportUpgradeCategory _upgradeCategory = TransportUpgradeCategory::FuelCapacity;
    int _taskTransportLevel = 1;
    // Counted in steps of the category within the transport level above.
    int _targetUpgradeLevel = 1;
    // Chooses the staged task with the hand. When off, the tutorial data below is not used.
    bool _enableTutorial = false;
    TransportUpgradeTutorialData _tutorialData;
    DECLARE_REFLECTION(TransportUpgradeTaskData, TaskData)
};

class TransportBreakthroughTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    int _targetTransportLevel = 2;
    DECLARE_REFLECTION(TransportBreakthroughTaskData, TaskData)
};

}  // namespace game
