#include "game/raids/RaidCompleteLevelState.h"

#include "game/raids/IRaidWindows.h"
#include "game/ui/states/UISMController.h"

namespace game {

void RaidCompleteLevelState::Enter() {
    // Won in the moment in which she fell: nobody asks her any more.
    _ui->Close(UIType::DefaultFullscreen, levelController.Get());
    ShowWindow(_stay.Token()).Forget();
}

Task<> RaidCompleteLevelState::ShowWindow(CancelToken stay) {
    constexpr float delay = 2.3f;
    co_await Seconds(delay, ClockKind::Unscaled).With(stay);
    // A window that is open already comes first: her last deed may have brought her a level.
    if (_ui->CurrentState() != UIType::InGame) {
        co_await Until([this] { return _ui->CurrentState() == UIType::InGame; }).With(stay);
    }
    _ui->SetDefaultFullscreenState(levelController.Get());
    _canvas->ShowCompletePanel();
}

}  // namespace game
