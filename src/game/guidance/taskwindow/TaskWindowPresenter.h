#pragma once

namespace game {

class ITaskWindowView;
struct TaskWindowHideRequest;
struct TaskWindowShowRequest;

/// Says what the task window plays: each task that starts or ends, one after another, and only while nobody asks that
/// the window stays hidden. Tasks that complete by themselves aren't shown.
class TaskWindowPresenter final : public Object {
public:
    TaskWindowPresenter(ITaskWindowView& view, ITaskProvider& taskProvider);

    /// For the end of the scene, and of the program: whose presentation still waits is paid without it.
    void PayWaitingRewards();

private:
    enum class OperationType { Start, Complete };
    struct Operation {
        OperationType Type;
        Ptr<ITask> Task;
    };
    void HandleTaskStart(ITask& task, bool isUnseen);
    void HandleTaskComplete(ITask& task, bool isUnseen);
    void HandleHideRequest(const TaskWindowHideRequest& request);
    void HandleShowRequest(const TaskWindowShowRequest& request);
    void HandleAnimationEnd();
    void TryNextOperation();

    ITaskWindowView& _view;
    ITaskProvider& _taskProvider;
    std::vector<std::string> _hideRequesters;  // each as often as it asked
    std::deque<Operation> _pendingOperations;
    bool _isBusy = false;
    Subscriptions _heard;
};

}  // namespace game
