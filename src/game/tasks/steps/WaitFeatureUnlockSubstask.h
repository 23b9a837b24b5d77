#pragma once

#include "game/guidance/features/IFeatureUnlockPresenter.h"
#include "game/tasks/BaseSubtask.h"

namespace game {

/// Until nothing new is being presented. Lessons begin with it, so that the hand finds the button of their feature.
class WaitFeatureUnlockSubstask final : public BaseSubtask {
public:
    WaitFeatureUnlockSubstask(const std::string& taskId, IFeatureUnlockPresenter& presenter)
        : BaseSubtask(taskId), _presenter(presenter) {}
    bool CanAutoComplete() override { return !_presenter.IsUnlockInProgress(); }

private:
    void Initialize() override {
        Heard.Add(_presenter.OnWindowClosed, Bind<&WaitFeatureUnlockSubstask::Complete>(this));
    }
    IFeatureUnlockPresenter& _presenter;
};

}  // namespace game
