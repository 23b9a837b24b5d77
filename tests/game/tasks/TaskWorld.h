#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/StagedTask.h"
#include "game/tasks/TaskData.h"
#include "support/EconomyGame.h"

namespace game {

/// "The player did it."
struct StepDone {};

class PlayedSubtask final : public BaseSubtask {
public:
    PlayedSubtask(std::string taskId, int count) : BaseSubtask({std::move(taskId), "", nullptr}, count) {}
    bool CanAutoComplete() override { return false; }
    void Initialize() override { Heard.Hear<StepDone>(Bind<&PlayedSubtask::Step>(this)); }

private:
    void Step(const StepDone&) { UpdateProgress(CurrentProgress() + 1); }
};

/// So many steps in each of two stages.
class PlayedTask final : public StagedTask {
public:
    PlayedTask(const std::string& id, int count, bool isDone) : StagedTask(id, {id, "", nullptr}), _isDone(isDone) {
        AddStage({New<PlayedSubtask>(id, count)});
        const auto last = New<PlayedSubtask>(id, count);
        AddStage({last});
        AddProgressWriter(last);
    }
    bool CanAutoComplete() override { return _isDone; }

private:
    bool _isDone;
};

class PlayedTaskData final : public TaskData {
public:
    int Count = 1;
    bool IsDone = false;  // completes as it starts
    Ptr<ITask> CreateTask(Container&) const override { return New<PlayedTask>(Id(), Count, IsDone); }
    REFLECT_DERIVED(PlayedTaskData, TaskData, Count, IsDone)
};

constexpr int TasksOfChain = 12;
/// Home has a chain that another one continues, the moon has its own. Tasks are called "Home_0", "Later_11", "Moon_3".
/// Each gives its number of coins or wood, and some are done already.
void WriteChains();

/// A game with the chains that the test writes into its content. The next one goes on with what is on the disk.
class TaskWorld : public EconomyGame {
public:
    TaskWorld();
    /// Leaves the scene, if there was one, and comes to a place.
    void Enter(const std::string& locationId);
    ITaskProvider& Tasks() { return Get<ITaskProvider>(); }
    std::string Current() { return Tasks().CurrentTask() ? Tasks().CurrentTask()->ID() : ""; }
};

}  // namespace game
