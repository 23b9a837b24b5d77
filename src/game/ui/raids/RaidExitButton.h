#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

class IRaidLeaveCanvas;
class TowerDefenseRaidSaveHandler;

/// The way out of a raid, for whoever has learnt how raids go.
class RaidExitButton final : public BaseButton {
public:
    void Construct(Ref<IRaidLeaveCanvas> leaveCanvas, Ref<TowerDefenseRaidSaveHandler> defenseSave);
    void OnStart() override;
    DECLARE_REFLECTION(RaidExitButton, BaseButton)

protected:
    void PressAction() override;

private:
    Ref<RectTransform> _neighbour;  // makes room for it
    Ref<IRaidLeaveCanvas> _leaveCanvas;
    Ref<TowerDefenseRaidSaveHandler> _defenseSave;
};

}  // namespace game
