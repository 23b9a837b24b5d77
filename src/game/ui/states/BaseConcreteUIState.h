#pragma once

#include "game/ui/states/UISMController.h"

namespace game {

/// Shows a panel while it is current. Without the panel, or when that fails, the switch goes on all the same.
template <class TController>
class BaseConcreteUIState : public BaseUIState {
public:
    explicit BaseConcreteUIState(Ref<TController> uiController) : uiController(std::move(uiController)) {}

    void Enter() override {
        if (uiController) CallGuarded(Delegate<void()>(Bind<&TController::Activate>(uiController.Get())));
    }
    void Exit() override {
        if (uiController) CallGuarded(Delegate<void()>(Bind<&TController::Deactivate>(uiController.Get())));
    }

protected:
    Ref<TController> uiController;
};

}  // namespace game
