#pragma once

#include "game/core/BaseController.h"

// The developers' canvas: a button that opens a tab full of ways to be somewhere else in the game at once. What is
// pressed there goes through the services that players use. Players never load it.

namespace game {

class SceneController;

class CheatCanvasModel final : public BaseModel {
public:
    void HandlePress();

    Event<> OnActivate;
    Event<> OnDeactivate;

private:
    bool _isActivated = false;
    REFLECT_DERIVED(CheatCanvasModel, BaseModel)
};

class CheatCanvasView : public Initiable<CheatCanvasModel> {
    REFLECT(CheatCanvasView)
};

/// R begins the level again.
class CheatCanvasController final : public BaseController<CheatCanvasModel, CheatCanvasView> {
public:
    void Construct(SceneController& sceneController) { _sceneController = &sceneController; }
    void OnUpdate() override;

private:
    SceneController* _sceneController = nullptr;
    REFLECT_DERIVED(CheatCanvasController, ControllerBase)
};

/// The cutter's next level, as if the workshop had just made it. Nothing happens after the last one.
void ClaimNextCutter(IToolProgressService& toolProgress);

}  // namespace game
