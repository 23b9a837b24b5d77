/*
 * Draws one place of the squad from the state handed to Refresh, and passes its two buttons on as
 * events without acting on them itself.
 */
#include "game/ui/squad/PedestalVisual.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(PedestalVisual, NoBase, _unitOnContainer, _unitIcon, _deadIcon, _levelUpInfo, _lockInfo,
                  _availableButNoUnitInfo, _openButton, _autoEquipButton)
REGISTER_TYPE(PedestalVisual);

void PedestalVisual::OnWake() {
    _openButton->Subscribe(Bind(this, [this] { OnClicked(); }));
    _autoEquipButton->Subscribe(Bind(this, [this] { OnAutoEquipClicked(); }));
}

void PedestalVisual::Refresh(const SelectedCardData& selector, const UnitSquadData* unit, const UnitCardData* card) {
    _lockInfo->SetActive(!selector.IsUsable());
    _availableButNoUnitInfo->SetActive(selector.IsFree());
    _unitOnContainer->SetActive(unit && card);
    // Forgetting the id makes the same unit count as new when it returns: with a, a, nobody, a,
    // ShowUnit runs for the first and the last.
    if (!unit || !card) return _shownUnitId.clear();
    if (_shownUnitId != unit->Id) ShowUnit(*unit);
    _deadIcon->SetActive(card->IsDead);
    _levelUpInfo->SetActive(card->IsCanUpgrade());
}

void PedestalVisual::ShowUnit(const UnitSquadData& unit) {
    _shownUnitId = unit.Id;
    _unitIcon->SetSprite(unit.CardSprite);
    // Switched off first, so that the animated activation starts from a hidden icon.
    _unitIcon->Owner().SetActive(false);
    SetActiveWithAnimation(_unitIcon);
}

}  // namespace game
