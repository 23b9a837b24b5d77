/*
 * Opens the leave window when pressed, and hides itself in the tutorial raid. Otherwise it moves
 * its neighbour aside at the start.
 */
#include "game/ui/raids/RaidExitButton.h"

#include "game/raids/IRaidWindows.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"

namespace game {

DEFINE_REFLECTION(RaidExitButton, BaseButton, _neighbour)
REGISTER_TYPE(RaidExitButton);

void RaidExitButton::Construct(Ref<IRaidLeaveCanvas> leaveCanvas, Ref<TowerDefenseRaidSaveHandler> defenseSave) {
    _leaveCanvas = std::move(leaveCanvas);
    _defenseSave = std::move(defenseSave);
}

void RaidExitButton::OnStart() {
    constexpr Vector2 room{-100, 0};
    if (_defenseSave->IsTutorRaid()) {
        Owner().SetActive(false);
    } else if (_neighbour) {
        _neighbour->SetAnchoredPosition(_neighbour->AnchoredPosition() + room);
    }
}

void RaidExitButton::PressAction() {
    BaseButton::PressAction();
    _leaveCanvas->ShowLeavePanel();
}

}  // namespace game
