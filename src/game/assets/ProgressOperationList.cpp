/*
 * Runs a group of operations as one. Execute calls Begin, which hands operations to Start, and
 * each completion comes back to OnOperationComplete, which counts it and then ends the list or
 * calls GoOn. The parallel list starts all of them together, the sequence one after another with
 * _finished as the index of the next step.
 */
#include "game/assets/ProgressOperationList.h"

namespace game {

float ProgressOperationList::PercentComplete() const {
    return _operations.empty() ? 0 : static_cast<float>(_finished) / static_cast<float>(_operations.size());
}

void ProgressOperationList::Execute() {
    SetStatus(ProgressStatus::Await);
    // This pointer to itself keeps the list alive while it runs; End moves it into a local, so the
    // object also outlasts its own completion call.
    _running = Ptr<ProgressOperationList>(*this);
    _operations.empty() ? End(ProgressStatus::Success) : Begin();
}

void ProgressOperationList::End(ProgressStatus status) {
    const Ptr<ProgressOperationList> ended = std::exchange(_running, nullptr);
    SetStatus(status);
    CallCompleteOperation();
}

void ProgressOperationList::Start(const Ptr<ProgressOperation>& operation) {
    // What is done already won't announce it again, so it is counted right here.
    if (operation->IsDone()) return OnOperationComplete(*operation);
    operation->OnComplete.Add(Bind<&ProgressOperationList::OnOperationComplete>(this));
    if (dynamic_cast<IOperationWithExecute*>(operation.Get())) ExecuteWhenAllowed(operation).Forget();
}

Task<> ProgressOperationList::ExecuteWhenAllowed(Ptr<ProgressOperation> operation) {
    auto& executable = dynamic_cast<IOperationWithExecute&>(*operation);
    if (!executable.IsCanExecute()) co_await Until([&] { return executable.IsCanExecute(); });
    executable.Execute();
}

void ProgressOperationList::OnOperationComplete(ProgressOperation& operation) {
    operation.OnComplete.Remove(Bind<&ProgressOperationList::OnOperationComplete>(this));
    if (IsDone()) return;  // a failure ended the list before this one was ready

    OnOneComplete(operation);
    const bool breaks = _breaksOnFailure && operation.Status() == ProgressStatus::Failed;
    // If the third of four fails and breaks the list, a parallel one stops at 3/4 = 0.75, a
    // sequence at 2/4 = 0.5.
    if (!breaks || CountsFailure()) {
        ++_finished;
        OnProgress();
    }
    if (breaks) {
        SetOperationException(operation.OperationException());
        End(ProgressStatus::Failed);
    } else if (_finished == _operations.size()) {
        End(ProgressStatus::Success);
    } else {
        GoOn();
    }
}

void ProgressOperationParallel::Begin() {
    // A copy, because an operation that finishes at once runs listeners inside this loop, and they
    // could add to _operations.
    const std::vector<Ptr<ProgressOperation>> operations = _operations;
    for (const Ptr<ProgressOperation>& operation : operations) Start(operation);
}

void ProgressOperationSequence::GoOn() {
    const Ptr<ProgressOperation> next = _operations[_finished];
    next->StatusDescriptionChange.Add(Bind<&ProgressOperationSequence::TakeDescription>(this));
    Start(next);
}

void ProgressOperationSequence::OnOneComplete(ProgressOperation& operation) {
    operation.StatusDescriptionChange.Remove(Bind<&ProgressOperationSequence::TakeDescription>(this));
}

}  // namespace game
