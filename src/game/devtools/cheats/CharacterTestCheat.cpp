/*
 * Puts a chosen character look on the running hero, with buttons for the next and the previous
 * one. Both buttons go through Turn, which moves a shared index, changes the hero's visual and
 * shows the name of the look. A third button, which may be absent, shows or hides the information.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {
namespace {

/// Gives the hero other looks.
class CharacterTestCheat final : public Component {
public:
    void Construct(Ref<PlayerCharacterController> player) { _playerCharacterController = std::move(player); }
    void OnWake() override {
        _nextButton->Subscribe(Bind(this, [this] { Turn(1); }));
        _previousButton->Subscribe(Bind(this, [this] { Turn(-1); }));
        if (_showCharacterInfoButton) _showCharacterInfoButton->Subscribe(Bind<&CharacterTestCheat::ToggleInfo>(this));
    }

private:
    void Turn(int step) {
        if (_characterSets.empty() || !_playerCharacterController) return;
        _currentIndex = Wrap(_currentIndex + step, static_cast<int>(_characterSets.size()));
        const Ptr<CharacterVisual>& look = _characterSets[static_cast<size_t>(_currentIndex)];
        // The index has already moved when an empty entry is met, so the hero keeps her look and
        // the next press goes on past the gap.
        if (!look) return;
        _playerCharacterController->CharacterVisualChangeHelper()->SetCharacterVisual(*look);
        _characterName->SetText(look->Owner().Name());
    }
    void ToggleInfo() {
        // Read from the object itself and not kept in a field, so the button stays right when
        // other code has switched the content.
        const bool isShown = !_content->IsActiveSelf();
        _content->SetActive(isShown);
        const Ref<Image> image = _showCharacterInfoButton->Owner().Get<Image>();
        if (image) image->SetColor(isShown ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1});
    }

    Ref<SceneObject> _content;
    Ref<Label> _characterName;
    std::vector<Ptr<CharacterVisual>> _characterSets;
    Ref<BaseButton> _nextButton;
    Ref<BaseButton> _previousButton;
    Optional<BaseButton> _showCharacterInfoButton;
    // The first set isn't put on at the start, so with several sets the first press of the next
    // button takes the second one.
    int _currentIndex = 0;
    Ref<PlayerCharacterController> _playerCharacterController;
    REFLECT(CharacterTestCheat, _content, _characterName, _characterSets, _nextButton, _previousButton,
            _showCharacterInfoButton)
};
REGISTER_TYPE(CharacterTestCheat);

}  // namespace
}  // namespace game
