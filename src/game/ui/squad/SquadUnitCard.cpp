/*
 * Passes a unit's data on to its visual card and adds the unit's id to clicks. While enabled it
 * redraws on changes of its own unit only; while disabled it hears nothing, so OnEnable refreshes
 * to catch up.
 */
#include "game/ui/squad/SquadUnitCard.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/ui/squad/VisualUnitCard.h"

namespace game {

DEFINE_REFLECTION(SquadUnitCard, NoBase, _visualUnitCard)
REGISTER_TYPE(SquadUnitCard);

void SquadUnitCard::Initialize(const std::string& unitId) {
    _unitId = unitId;
    if (const UnitSquadData* unit = _squad->TryGetUnitMainDataById(unitId)) _visualUnitCard->SetUnitData(*unit);
    // A disabled card is left for OnEnable to refresh.
    if (IsActiveAndEnabled()) Refresh();
}

void SquadUnitCard::Refresh() {
    if (const UnitCardData* card = _squad->TryGetCardDataById(_unitId)) _visualUnitCard->RefreshUnitCardData(*card);
}

void SquadUnitCard::OnEnable() {
    _followed.Add(_visualUnitCard->OnClicked, Bind(this, [this] { OnClicked(_unitId); }));
    _followed.Add(_squad->OnUnitCardDataChanged, Bind(this, [this](const std::string& unitId) {
                      if (unitId == _unitId) Refresh();
                  }));
    Refresh();
}
void SquadUnitCard::OnDisable() { _followed.Clear(); }

}  // namespace game
