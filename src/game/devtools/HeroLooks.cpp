/*
 * Lets developers cycle through looks and movement setups while the game runs. One component polls
 * a key and applies a whole skin set to the hero; the other is a button whose subclasses decide
 * what a setup changes, while the base handles the order, picture, speed and dots. Both wrap
 * around at the end of their lists and do nothing without a player.
 */
#include "game/devtools/HeroLooks.h"

#include "engine/input/Input.h"
#include "engine/interface/controls/Button.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/CameraEvents.h"
#include "game/entities/character/CharacterConfig.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/character/views/CharacterVisual.h"
#include "game/entities/tools/IToolProgressService.h"

namespace game {

DEFINE_REFLECTION(CharacterVisualUpdater::SkinSet, NoBase, Visual, ToolLevel)
DEFINE_REFLECTION(CharacterVisualUpdater, NoBase, _skinSets, _upgradeVfx)
DEFINE_REFLECTION(AnimSetup, NoBase, Controller, VisualSprite, MaxCharacterSpeed)
DEFINE_REFLECTION(PlayerSetupButton, NoBase, _setups, _dots, _switchButton)
REGISTER_TYPE(CharacterVisualUpdater);
REGISTER_TYPE(PlayerAnimatorDebugButton);
REGISTER_TYPE(PlayerRunDebugButton);

// Looks

void CharacterVisualUpdater::Construct(Ref<PlayerCharacterController> player, IToolProgressService& toolProgress) {
    _player = std::move(player);
    _toolProgress = &toolProgress;
}

void CharacterVisualUpdater::OnUpdate() {
    const Input* input = Input::Current();
    if (!input || !input->KeyDown(Key::V) || _skinSets.empty() || !_player) return;
    // The index moves before the look is put on, so with three sets the presses give 1, 2, 0.
    _currentUpgradeLevel = (_currentUpgradeLevel + 1) % _skinSets.size();
    Wear(_skinSets[_currentUpgradeLevel]);
}

void CharacterVisualUpdater::Wear(const SkinSet& set) {
    CharacterVisualChangeHelper& visual = *_player->CharacterVisualChangeHelper();
    visual.SetCharacterVisual(*set.Visual->Get<CharacterVisual>());
    // The effect is created once, as a child of the player, and played again at each later change.
    if (_upgradeVfx && !_shownVfx) {
        _shownVfx = Instantiate(*_upgradeVfx, {.Parent = Ref<SceneObject>(_player->Owner())});
    }
    if (_shownVfx) _shownVfx->Play();
    _toolProgress->SetLevel(set.ToolLevel);
    EventHolder<CameraEvents::OnShakeAsked>::CallEvent({ShakeType::SquadCall});
    _pulser.Pulse(Ref<Transform>(visual.CurrentVisual()->Owner().Transform()));
}

// Movements

void PlayerSetupButton::OnWake() {
    _switchButton->OnClick.Add(Bind<&PlayerSetupButton::NextSetup>(this));
    // The player must be set by now: without one NextSetup returns early, and the first setup
    // waits for a press.
    NextSetup();
}

void PlayerSetupButton::NextSetup() {
    if (_setups.empty() || !_player) return;
    // The exchange yields the setup to use now and stores the one for the next press: with three
    // setups 0, 1, 2, then 0 again.
    const size_t index = std::exchange(_currentAnimationIndex, (_currentAnimationIndex + 1) % _setups.size());
    const AnimSetup& setup = _setups[index];
    Use(setup, index);
    if (const Ref<Image> image = _switchButton->Owner().Get<Image>()) image->SetSprite(setup.VisualSprite);
    // This changes the shared configuration and not just this hero's copy of the speed.
    GameConfig::Instance->Character->SetupMaxSpeed(setup.MaxCharacterSpeed);
    // PlayerRunDebugButton swaps the two alpha values in its constructor, so there the dot of the
    // present setup is the faint one.
    for (size_t i = 0; i < _dots.size(); ++i) _dots[i]->SetAlpha(i == index ? _presentDot : _otherDots);
}

void PlayerAnimatorDebugButton::Use(const AnimSetup& setup, size_t) {
    _player->CharacterVisualChangeHelper()->SetAnimator(setup.Controller);
}
void PlayerRunDebugButton::Use(const AnimSetup&, size_t index) {
    _player->CharacterVisualChangeHelper()->SetIsRun(index == 1);
}

}  // namespace game
