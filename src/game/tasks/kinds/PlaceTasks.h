#pragma once

#include "game/tasks/BaseTask.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TutorialDismissHandler.h"

namespace game {

class TaskLocationData;

/// Go and look at a place. One that isn't in the scene counts as seen.
class InvestigateTask final : public BaseTask {
public:
    /// The lesson is none for those who need none.
    InvestigateTask(std::string id, TaskInfo info, std::string investigateID, ITaskObjectsRegistry& registry,
                    Ptr<TutorialDismissHandler> lesson);
    void Hint(TaskHintType type) override;
    void Dispose() override;

private:
    bool CanAutoComplete() override;
    void Initialize() override;

    std::string _investigateID;
    ITaskObjectsRegistry& _registry;
    Ptr<TutorialDismissHandler> _lesson;
    Subscriptions _place;
};

class InvestigateTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;
    /// The task's own, unless designers give another.
    const std::string& InvestigateId() const;

private:
    std::string _investigateId;
    bool _enableTutorial = false;
    BaseTutorialData _tutorialData;
    DECLARE_REFLECTION(InvestigateTaskData, TaskData)
};

/// Leads to where the next task is. It ends with the scene.
class LocationTransitionTask final : public BaseTask {
public:
    LocationTransitionTask(std::string id, TaskInfo info, Ptr<TaskLocationData> location,
                           ITaskObjectsRegistry& registry)
        : BaseTask(std::move(id), std::move(info)), _location(std::move(location)), _registry(registry) {}
    void Hint(TaskHintType type) override;
    void Dispose() override {}

private:
    bool CanAutoComplete() override { return false; }
    void Initialize() override {}

    Ptr<TaskLocationData> _location;
    ITaskObjectsRegistry& _registry;
};

class LocationTransitionTaskData final : public TaskData {
public:
    Ptr<ITask> CreateTask(Container& container) const override;

private:
    Ptr<TaskLocationData> _targetLocationData;
    DECLARE_REFLECTION(LocationTransitionTaskData, TaskData)
};

}  // namespace game
