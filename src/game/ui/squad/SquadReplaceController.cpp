/*
 * Holds the unit that waits for a place and equips it, either over the unit the player picks or
 * when the places change. ShowReplaceFrom starts the wait, and ReplaceUnit or one of the hiding
 * methods ends it; the flag, not the remembered id, tells whether somebody waits.
 */
#include "game/ui/squad/SquadReplaceController.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/ui/squad/SquadUnitCard.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"

namespace game {

DEFINE_REFLECTION(SquadReplaceController, NoBase, _content, _card)
REGISTER_TYPE(SquadReplaceController);

void SquadReplaceController::OnWake() {
    _followed.Add(_squad->OnSelectorDataChanged, Bind(this, [this] {
                      const UnitCardData* waiting = _squad->TryGetCardDataById(_currentReplaceUnitId);
                      const bool hasPlace = waiting && waiting->IsEquipped;  // taken along in another way
                      // Also reached with nobody waiting, as the old id is kept; ReplaceUnit then
                      // returns at its flag.
                      if (hasPlace || _squad->IsFreeUnitSelectors()) ReplaceUnit({});
                  }));
}

void SquadReplaceController::ShowReplaceFrom(const std::string& unitId) {
    _currentReplaceUnitId = unitId;
    _isReplaceOnProgress = true;
    _card->Initialize(unitId);
    SetActiveWithAnimation(_content);
}

void SquadReplaceController::ReplaceUnit(const std::string& unitId) {
    if (!_isReplaceOnProgress) return;
    // The flag goes down before equipping, so that a change of places raised by EquipUnit does not
    // start a second replacement.
    HideReplace();
    _squad->EquipUnit(_currentReplaceUnitId, unitId);
}

void SquadReplaceController::HideReplace() {
    _isReplaceOnProgress = false;
    SetInactiveWithAnimation(_content);
}
void SquadReplaceController::FastHide() {
    _isReplaceOnProgress = false;
    _content->SetActive(false);
}

}  // namespace game
