#pragma once

#include "game/scenes/level/LevelStates.h"

namespace game {

class IRaidCompleteCanvas;

/// The raid is won: she may still look around for a moment, then its last window opens. Nothing can be lost any more.
class RaidCompleteLevelState final : public BaseLevelState {
public:
    RaidCompleteLevelState(Ref<ILevelSM> levelController, Ref<UISMController> ui, Ref<IRaidCompleteCanvas> canvas)
        : BaseLevelState(std::move(levelController)), _ui(std::move(ui)), _canvas(std::move(canvas)) {}
    void Enter() override;
    void Exit() override { _stay.Renew(); }

private:
    Task<> ShowWindow(CancelToken stay);

    Ref<UISMController> _ui;
    Ref<IRaidCompleteCanvas> _canvas;
    CancelSource _stay;
};

}  // namespace game
