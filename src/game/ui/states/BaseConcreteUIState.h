#pragma once

#include "game/ui/states/UISMController.h"

namespace game {

/// Shows a panel while it is current. Without the panel, or when that fails, the switch goes on all the same.
template <class TController>
class BaseConcreteUIState : public BaseUIState {
public:
    explicit BaseConcreteUIState(Ref<TController> uiController) : _uiController(std::move(uiController)) {}

    void Enter() override {
        if (_uiController) CallGuarded(Delegate<void()>(Bind<&TController::Activate>(_uiController.Get())));
    }
    void Exit() override {
        if (_uiController) CallGuarded(Delegate<void()>(Bind<&TController::Deactivate>(_uiController.Get())));
    }

private:
    Ref<TController> _uiController;
};

}  // namespace game
