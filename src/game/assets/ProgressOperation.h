#pragma once

// Handles of work that finishes later. Who does the work sets result and status first, and calls completion last.
// Failures travel as data: status Failed and the exception.

namespace game {

enum class ProgressStatus { None, Await, Success, Failed };

class ProgressOperation : public Object {
public:
    explicit ProgressOperation(int controlId, ProgressStatus status = ProgressStatus::Await)
        : _controlId(controlId), _status(status) {}

    Event<const std::string&> StatusDescriptionChange;
    Event<ProgressOperation&> OnComplete;

    /// By which the creator finds what belongs to it.
    int ControlId() const { return _controlId; }
    ProgressStatus Status() const { return _status; }
    bool IsDone() const { return _status == ProgressStatus::Success || _status == ProgressStatus::Failed; }
    const std::string& Description() const { return _description; }
    const std::exception_ptr& OperationException() const { return _exception; }
    /// 0..1. Without a function of its own: whether it is done.
    virtual float PercentComplete() const { return _percent.IsAlive() ? _percent() : IsDone() ? 1.0f : 0.0f; }

    void SetStatus(ProgressStatus status) { _status = status; }
    void SetPercentCompleteFunc(Delegate<float()> percent) { _percent = std::move(percent); }
    void SetOperationDescription(std::string text) {
        _description = std::move(text);
        StatusDescriptionChange(_description);
    }
    void SetOperationException(std::exception_ptr exception) { _exception = std::move(exception); }
    void CallCompleteOperation() { OnComplete(*this); }

private:
    int _controlId;
    ProgressStatus _status;
    std::string _description;
    std::exception_ptr _exception;
    Delegate<float()> _percent;
};

/// Work with a result, and a task that completes with it.
template <class T>
class ResultProgressOperation : public ProgressOperation {
public:
    using ProgressOperation::ProgressOperation;
    const T& Result() const { return _result; }
    void SetResult(T result) { _result = std::move(result); }
    const engine::Task<T>& Task() const { return _task; }
    void SetTask(engine::Task<T> task) { _task = std::move(task); }

private:
    T _result{};
    engine::Task<T> _task;
};

/// Waits in a list until its gate allows it, then runs an action that must bring it to its end. Without the gate's
/// owner it doesn't wait any more, without the action's it has failed.
class IOperationWithExecute {
public:
    virtual ~IOperationWithExecute() = default;
    virtual bool IsCanExecute() const = 0;
    virtual void Execute() = 0;
};

/// Base is ProgressOperation or a ResultProgressOperation.
template <class Base>
class WithExecute : public Base, public IOperationWithExecute {
public:
    WithExecute(Delegate<void()> action, Delegate<bool()> gate, int controlId)
        : Base(controlId), _action(std::move(action)), _gate(std::move(gate)) {}
    bool IsCanExecute() const override { return !_gate.IsAlive() || _gate(); }
    void Execute() override {
        if (_action.IsAlive()) return _action();
        Base::SetStatus(ProgressStatus::Failed);
        Base::CallCompleteOperation();
    }

private:
    Delegate<void()> _action;
    Delegate<bool()> _gate;
};
using ProgressOperationWithExecute = WithExecute<ProgressOperation>;
template <class T>
using ResultProgressOperationWithExecute = WithExecute<ResultProgressOperation<T>>;

class ProgressOperationWithUndo : public ProgressOperation {
public:
    ProgressOperationWithUndo() : ProgressOperation(0) {}
    Delegate<void()> OnUndo;
    void UndoOperation() const { OnUndo(); }
};

/// Done from the beginning.
inline Ptr<ProgressOperation> EmptyProgressOperation(int controlId) {
    return New<ProgressOperation>(controlId, ProgressStatus::Success);
}
template <class T>
Ptr<ResultProgressOperation<T>> EmptyProgressOperation(T result, int controlId) {
    auto operation = New<ResultProgressOperation<T>>(controlId, ProgressStatus::Success);
    operation->SetResult(std::move(result));
    return operation;
}

}  // namespace game
