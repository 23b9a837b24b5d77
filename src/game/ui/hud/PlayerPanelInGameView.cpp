#include "game/core/UIEvents.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/ui/hud/InGameUIModel.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

/// The hero's level. Others may ask to hide it, also while the display is away.
class PlayerPanelInGameView final : public InGameView {
public:
    void Construct(Optional<ICharacterLevelSystem> levels) { _levels = levels; }

private:
    void OnInitializing() override {
        _whileItLives.Hear<UIEvents::CharacterPanelHideAsk>(Bind(this, [this] { Show(false); }));
        _whileItLives.Hear<UIEvents::CharacterPanelShowAsk>(Bind(this, [this] { Show(true); }));
    }
    void OnSubscribeEvents() override {
        Show(_isWanted);
        if (!_levels) return;
        subscriptions.Add(_levels->OnNextLevel, Bind<&PlayerPanelInGameView::WriteLevel>(this));
        WriteLevel();
    }
    void WriteLevel() { _playerLevelText->SetText("Lv" + std::to_string(_levels->CurrentLevel())); }
    void Show(bool isWanted) {
        _isWanted = isWanted;
        if (!_levels || !isWanted) return _panel->SetActive(false);
        if (!_panel->IsActiveSelf()) SetActiveWithAnimation(_panel);
    }

    Ref<Label> _playerLevelText;
    Ref<SceneObject> _panel;
    bool _isWanted = true;
    Ref<ICharacterLevelSystem> _levels;
    Subscriptions _whileItLives;

public:
    REFLECT(PlayerPanelInGameView, _playerLevelText, _panel)
};
REGISTER_TYPE(PlayerPanelInGameView);

}  // namespace game
