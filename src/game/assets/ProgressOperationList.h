#pragma once

#include "game/assets/ProgressOperation.h"

namespace game {

/// Several operations as one, which may be lists themselves. Its progress counts those that have finished.
class ProgressOperationList : public ProgressOperation, public IOperationWithExecute {
public:
    ProgressOperationList(int controlId, bool breakIfHasFailed)
        : ProgressOperation(controlId, ProgressStatus::None), _breaksOnFailure(breakIfHasFailed) {}

    /// After each finished one.
    Event<> OnProgress;
    void AddProgressOperationObject(Ptr<ProgressOperation> operation) { _operations.push_back(std::move(operation)); }
    float PercentComplete() const override;
    bool IsCanExecute() const override { return true; }
    /// From here on it lives to its end, whoever else lets go of it.
    void Execute() override;

protected:
    virtual void Begin() = 0;
    virtual void OnOneComplete(ProgressOperation& operation) = 0;
    /// One has finished, others are left.
    virtual void GoOn() {}
    /// Whether a failure that ends the list still counts as progress.
    virtual bool CountsFailure() const = 0;
    void Start(const Ptr<ProgressOperation>& operation);
    void End(ProgressStatus status);

    std::vector<Ptr<ProgressOperation>> _operations;
    size_t _finished = 0;

private:
    Task<> ExecuteWhenAllowed(Ptr<ProgressOperation> operation);
    void OnOperationComplete(ProgressOperation& operation);

    bool _breaksOnFailure;
    Ptr<ProgressOperationList> _running;  // itself
};

class ProgressOperationParallel final : public ProgressOperationList {
public:
    using ProgressOperationList::ProgressOperationList;

private:
    void Begin() override;
    void OnOneComplete(ProgressOperation& operation) override { SetOperationDescription(operation.Description()); }
    bool CountsFailure() const override { return true; }
};

class ProgressOperationSequence final : public ProgressOperationList {
public:
    using ProgressOperationList::ProgressOperationList;

private:
    void Begin() override { GoOn(); }
    void OnOneComplete(ProgressOperation& operation) override;
    bool CountsFailure() const override { return false; }
    void GoOn() override;
    /// The texts of the running step show as the list's own.
    void TakeDescription(const std::string& text) { SetOperationDescription(text); }
};

}  // namespace game
