#pragma once

#include "game/core/InputEvents.h"
#include "game/core/StateMachine.h"
#include "game/scenes/level/ILevelSM.h"

namespace game {

class UIInformer;

class BaseLevelState : public BaseState {
public:
    explicit BaseLevelState(Ref<ILevelSM> levelController) : levelController(std::move(levelController)) {}

protected:
    Ref<ILevelSM> levelController;
};

class NoneLevelState final : public BaseLevelState {
public:
    using BaseLevelState::BaseLevelState;
};

/// Tells everybody that the game begins, and goes on.
class StartLevelState final : public BaseLevelState {
public:
    using BaseLevelState::BaseLevelState;
    void Enter() override;
};

/// The player plays, until the hero's health is over.
class ProcessLevelState final : public BaseLevelState {
public:
    using BaseLevelState::BaseLevelState;
    void Enter() override;

private:
    void OnHealthOver() { levelController->SetState(LevelType::Lose); }
};

/// At home a defeat costs only time: behind a dark screen the hero returns to her checkpoint, and the game goes on.
class LoseLevelState final : public BaseLevelState {
public:
    LoseLevelState(Ref<ILevelSM> levelController, Ref<UIInformer> informer)
        : BaseLevelState(std::move(levelController)), _informer(std::move(informer)) {}
    void Enter() override;

private:
    void OnFadedIn();
    Ref<UIInformer> _informer;
    HeroControl _control{"the hero's fall"};
};

}  // namespace game
