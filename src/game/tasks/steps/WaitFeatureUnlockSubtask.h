#pragma once

#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/tasks/BaseSubtask.h"

namespace game {

/// Until nothing new is being presented. Lessons begin with it, so that the hand finds the button of their feature.
class WaitFeatureUnlockSubtask final : public BaseSubtask {
public:
    WaitFeatureUnlockSubtask(const std::string& taskId, IFeatureUnlockPresenter& presenter)
        : BaseSubtask(taskId), _presenter(presenter) {}
    bool CanAutoComplete() override { return !_presenter.IsUnlockInProgress(); }

private:
    void Initialize() override {
        Heard.Add(_presenter.OnWindowClosed, Bind<&WaitFeatureUnlockSubtask::Complete>(this));
    }
    IFeatureUnlockPresenter& _presenter;
};

}  // namespace game
