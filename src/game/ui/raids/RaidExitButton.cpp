#include "game/ui/raids/RaidExitButton.h"

#include "game/raids/IRaidWindows.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"

namespace game {

REGISTER_TYPE(RaidExitButton);

void RaidExitButton::Construct(Ref<IRaidLeaveCanvas> leaveCanvas, Ref<TowerDefenceRaidSaveHandler> defenseSave) {
    _leaveCanvas = std::move(leaveCanvas);
    _defenseSave = std::move(defenseSave);
}

void RaidExitButton::OnStart() {
    if (_defenseSave->IsTutorRaid()) Owner().SetActive(false);
}

void RaidExitButton::PressAction() {
    BaseButton::PressAction();
    _leaveCanvas->ShowLeavePanel();
}

}  // namespace game
