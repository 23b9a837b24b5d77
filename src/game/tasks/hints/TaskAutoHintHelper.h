#pragma once

namespace game {

class TaskDatabase;
struct HintRequest;

/// Some time after a task began it shows her where to go, unless something else has done so by then. The first task of
/// a run always does.
class TaskAutoHintHelper final : public Object {
public:
    TaskAutoHintHelper(ITaskProvider& taskProvider, const TaskDatabase& taskDatabase,
                       IMessagingService& messagingService);

private:
    void HandleTaskStart(ITask& task, bool isUnseen);
    void HandleTaskComplete(ITask& task, bool isUnseen);
    void HandleRequest(const HintRequest& request);
    void Schedule(float delay, bool isFirst);

    ITaskProvider& _taskProvider;
    const TaskDatabase& _taskDatabase;
    bool _isFirstTask = true;
    TimerHandle _delayedHint;
    Subscriptions _requests;
};

}  // namespace game
