#include "game/gacha/PredictedGachaInformTriggerRoll.h"

#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/GachaDropResult.h"
#include "game/gacha/IGachaSaveHandler.h"
#include "game/interaction/inform/InformTriggerData.h"
#include "game/shop/IShopTabService.h"
#include "game/ui/UIEvents.h"

namespace game {

DEFINE_REFLECTION(PredictedGachaInformTriggerRoll, InformTriggerObjectController, _unitId, _cardCount, _autoEquip)
REGISTER_TYPE(PredictedGachaInformTriggerRoll);

/// Between its free call and the day on which the shop opens it has nothing to offer.
Ptr<InformTriggerData> PredictedGachaInformTriggerRoll::GetInformData() {
    const bool hasCalled = _services.Saves && _services.Saves->IsFirstUnitGet();
    Data()->IsButtonEnabled = !hasCalled || (_services.Shop && _services.Shop->IsUnlocked());
    return Data();
}

void PredictedGachaInformTriggerRoll::ButtonClickAction() {
    if (!_services.Saves) return;
    if (_services.Saves->IsFirstUnitGet()) return EventHolder<UIEvents::Shop::OnShow>::CallEvent({});
    const UnitSquadData* unit = _services.Squad->TryGetUnitMainDataById(_unitId);
    if (!_services.Gacha || !unit) return;
    _services.Saves->SaveFirstUnitGet();  // first: whoever ends the game in between must not get a second one
    _services.Gacha->OpenChest({.CardSquadDrop = {Ref<const UnitSquadData>(unit), _cardCount}});
    if (_autoEquip) EquipNewcomer();
    Exit();
}

void PredictedGachaInformTriggerRoll::EquipNewcomer() {
    if (!_services.Squad->TryGetSelectorDataByUnitId(_unitId)) _services.Squad->EquipUnit(_unitId);
}

}  // namespace game
