/*
 * Waits 1.5 seconds on the unscaled clock, so that a paused game doesn't hold it up, then sets the
 * default fullscreen state and shows the complete panel.
 */
#include "game/scenes/level/RaidCompleteLevelState.h"

#include "game/raids/IRaidWindows.h"
#include "game/ui/states/UISMController.h"

namespace game {

void RaidCompleteLevelState::Enter() {
    constexpr float delay = 1.5f;
    _delay = After(delay, Bind<&RaidCompleteLevelState::ShowWindow>(this), ClockKind::Unscaled);
}

void RaidCompleteLevelState::ShowWindow() {
    _ui->SetDefaultFullscreenState();
    _canvas->ShowCompletePanel();
}

}  // namespace game
