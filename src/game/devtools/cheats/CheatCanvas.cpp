/*
 * Connects the cheat canvas to the game. A press on the activation button flips the model, whose
 * events make another view show or hide the tab. The upgrade view raises and lowers the cutter
 * through the tool's own events and follows the level it reports. The controller adds a key that
 * loads the current level again.
 */
#include "game/devtools/cheats/CheatCanvas.h"

#include "engine/input/Input.h"
#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/publisher/PublisherSdk.h"
#include "game/scenes/SceneController.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(CheatCanvasController);

void CheatCanvasModel::HandlePress() {
    // The state flips first and then selects the event, so each press raises exactly one of the
    // two.
    _isActivated = !_isActivated;
    (_isActivated ? OnActivate : OnDeactivate)();
}

void CheatCanvasController::OnUpdate() {
    const Input* input = Input::Current();
    // The load runs on its own; its result isn't awaited here.
    if (PublisherSdk::debug && input && input->KeyDown(Key::R)) _sceneController->LoadCurrentLevel().Forget();
}

void ClaimNextCutter(IToolProgressService& toolProgress) {
    // Without a tool for the next level nothing is claimed: if the highest is 5, a call at level 5
    // ends here.
    if (!GameConfig::Instance->Tool->ToolLevelContainer.TryGetToolBy(toolProgress.Level() + 1)) return;
    // The type is set before the event goes out, so that handlers of the claim find it in place.
    toolProgress.SetProgressType(UpgradeProgressType::Claim);
    EventHolder<UpgradeToolEvents::OnClaimUpgrade>::CallEvent({});
}

namespace {

class ActivationButtonCheatCanvasView final : public CheatCanvasView {
    void OnSubscribeEvents() override {
        // Bound straight to the model: this view keeps no state and doesn't know which views
        // react.
        subscriptions.Add(_cheatActivate->OnPressOut, Bind<&CheatCanvasModel::HandlePress>(Model.Get()));
    }
    Ref<BaseButton> _cheatActivate;
    REFLECT(ActivationButtonCheatCanvasView, _cheatActivate)
};
REGISTER_TYPE(ActivationButtonCheatCanvasView);

class ActivatorCheatCanvasView final : public CheatCanvasView {
    // The tab starts hidden, whatever the scene was saved with, and waits for the model's first
    // activation.
    void OnInitializing() override { _cheatTab->SetActive(false); }
    void OnSubscribeEvents() override {
        subscriptions.Add(Model->OnActivate, Bind(this, [this] { Show(true); }));
        subscriptions.Add(Model->OnDeactivate, Bind(this, [this] { Show(false); }));
    }
    void Show(bool isShown) {
        // Without the debug flag the model still flips at each press, but the tab stays as it is.
        if (PublisherSdk::debug) _cheatTab->SetActive(isShown);
    }
    Ref<SceneObject> _cheatTab;
    REFLECT(ActivatorCheatCanvasView, _cheatTab)
};
REGISTER_TYPE(ActivatorCheatCanvasView);

/// A level with a button for the next and one for the former.
class BaseUpgradeCheatCanvasView : public CheatCanvasView {
    void OnSubscribeEvents() override {
        subscriptions.Add(_upgrade->OnPressOut, Bind<&BaseUpgradeCheatCanvasView::OnUpgrade>(this));
        subscriptions.Add(_downgrade->OnPressOut, Bind<&BaseUpgradeCheatCanvasView::OnDowngrade>(this));
        // Runs from the subscribing step, so subclasses can add their own subscriptions here and
        // show the first level.
        Initialize();
    }

protected:
    virtual void Initialize() = 0;
    virtual void OnUpgrade() = 0;
    virtual void OnDowngrade() = 0;

    Ref<Label> _level;

private:
    Ref<BaseButton> _upgrade;
    Ref<BaseButton> _downgrade;

public:
    REFLECT(BaseUpgradeCheatCanvasView, _level, _upgrade, _downgrade)
};

class ToolUpgradeCheatCanvasView final : public BaseUpgradeCheatCanvasView {
public:
    void Construct(IToolProgressService& toolProgress) { _toolProgress = &toolProgress; }

private:
    void Initialize() override {
        // The level in the event is ignored; ShowLevel asks the service, so the first display and
        // later ones share one source.
        subscriptions.Add(_toolProgress->OnLevelChanged, Bind(this, [this](int) { ShowLevel(); }));
        // The event reports changes, so the present level has to be shown once by hand.
        ShowLevel();
    }
    void OnUpgrade() override { ClaimNextCutter(*_toolProgress); }
    // Lowering just raises an event; the label follows when the service reports a new level.
    void OnDowngrade() override { EventHolder<UpgradeToolEvents::OnDowngrade>::CallEvent({}); }
    void ShowLevel() { _level->SetText(Format("Cutter {0}", _toolProgress->Level())); }

    IToolProgressService* _toolProgress = nullptr;
    REFLECT_DERIVED(ToolUpgradeCheatCanvasView, BaseUpgradeCheatCanvasView)
};
REGISTER_TYPE(ToolUpgradeCheatCanvasView);

}  // namespace
}  // namespace game
