/*
 * Keeps a display for each zone that isn't idle and lays them out as a strip that folds and
 * spreads. The hints' change event drives Refresh, which filters the zones, matches the displays
 * to them, sorts them and ends in Arrange. The arrow goes through SetOpened, whose tween feeds
 * Arrange as well. Both paths share `_spread`, so a refresh in mid-motion lays the strip out at
 * the spread reached so far.
 */
#include "game/guidance/worldhints/ActiveHintDisplaysController.h"

#include "engine/interface/scrolling/ScrollView.h"
#include "game/entities/character/CameraEvents.h"
#include "game/guidance/worldhints/MatchDisplays.h"
#include "game/guidance/worldhints/SingleHintTimerDisplay.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ActiveHintDisplaysController, NoBase, _template, _window, _content, _scroll, _arrow, _arrowIcon,
                  _width, _foldedStep, _openedStep, _mostWidth, _animationTime, _timeBeforeClose)
REGISTER_TYPE(ActiveHintDisplaysController);

void ActiveHintDisplaysController::OnInitializing() {
    _arrow->Subscribe(Bind(this, [this] { SetOpened(!_isOpened); }));
}

void ActiveHintDisplaysController::OnSubscribeEvents() {
    if (!_services.Hints) return;
    _isOpened = false;
    _spread = 0;
    Fold();
    subscriptions.Add(_services.Hints->OnChanged, Bind<&ActiveHintDisplaysController::Refresh>(this));
    Refresh();
}
void ActiveHintDisplaysController::OnUnsubscribeEvents() {
    _close.Cancel();
    _motion.Kill();
}

void ActiveHintDisplaysController::Refresh() {
    std::vector<Ref<WorldTimerHintZone>> zones = _services.Hints->Zones();
    std::erase_if(zones, [](const auto& zone) { return zone->CurrentState() == HintState::Idle; });
    const size_t before = _displays.size();
    MatchDisplays(_displays, zones, [this](const auto& zone) { return MakeDisplay(zone); });
    for (const auto& display : _displays) display->Refresh();
    // A zone without a timer counts as 0 seconds left and so comes before those that still run.
    // Equal ones keep their order, so they don't swap places from one refresh to the next.
    std::ranges::stable_sort(_displays, {}, [](const auto& display) { return display->Zone()->TimeLeft(); });

    // A change in number gives her the full time again to look. The check for fewer than two must
    // follow, because closing cancels the countdown that was just restarted here.
    if (_isOpened && _displays.size() != before) StayOpened();
    if (_displays.size() < 2) SetOpened(false);
    Arrange(_spread);
}

Ref<SingleHintTimerDisplay> ActiveHintDisplaysController::MakeDisplay(const Ref<WorldTimerHintZone>& zone) {
    const Ref<SingleHintTimerDisplay> display =
        _services.Factory->Instantiate(*_template, {.Parent = Ref<SceneObject>(_content->Owner())});
    display->OnClicked.Add(Bind(this, [this](const Ref<WorldTimerHintZone>& place) {
        if (_isOpened) StayOpened();
        if (!place) return;
        EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = {place->CameraTarget()}, .CanWait = false});
    }));
    display->Show(zone);
    return display;
}

void ActiveHintDisplaysController::SetOpened(bool isOpened) {
    // The countdown is handled before the early return, so closing a strip that is already closed
    // still cancels it.
    isOpened ? StayOpened() : _close.Cancel();
    if (std::exchange(_isOpened, isOpened) == isOpened) return;
    _motion.Kill();
    // Starts from the present spread: turned round at 0.4, the strip goes on from 0.4 instead of
    // jumping to an end.
    _motion =
        Tween::Value(_spread, isOpened ? 1.f : 0.f, _animationTime, Bind<&ActiveHintDisplaysController::Arrange>(this))
            .SetEase(Ease::OutQuad);
    isOpened ? _scroll->SetEnabled(true) : Fold();
}
/// The first one is in front again.
void ActiveHintDisplaysController::Fold() {
    _scroll->SetEnabled(false);
    _content->SetAnchoredPosition(Vector2::Zero);
}

/// The player is busy with it.
void ActiveHintDisplaysController::StayOpened() {
    _close.Cancel();
    _close = After(_timeBeforeClose, Bind(this, [this] { SetOpened(false); }));
}

void ActiveHintDisplaysController::Arrange(float spread) {
    _spread = spread;
    const int count = static_cast<int>(_displays.size());
    const float step = Lerp(_foldedStep, _openedStep, spread);
    for (int i = 0; i < count; ++i) {
        // With the default steps, three displays lie at 0, -26 and -52 when folded, and at 0, -110
        // and -220 when opened. The first gets the highest sibling index, here 2, which keeps it
        // in front while they overlap.
        RectOf(*_displays[i])->SetAnchoredPosition({-step * static_cast<float>(i), 0});
        _displays[i]->Owner().SetSiblingIndex(count - 1 - i);
    }
    // Three displays take 100 + 2 * 26 = 152 folded and 100 + 2 * 110 = 320 opened. Four opened
    // take 430, so the window stops at 330 and the rest is reached by scrolling.
    const float width = count > 0 ? _width + step * static_cast<float>(count - 1) : 0;
    const float seen = std::min(width, _mostWidth);
    _content->SetSize(Axis::X, width);
    _window->SetSize(Axis::X, seen);
    _arrow->Owner().SetActive(count > 1);
    RectOf(*_arrow)->SetAnchoredPosition({-seen - (_openedStep - _width), 0});
    _arrowIcon->SetLocalRotation(Euler({0, 0, 180 * spread}));
}

}  // namespace game
