/*
 * Each place in the squad draws itself from the squad service's data for its index, and sends
 * presses and purchases back to that service. Changes in the data lead to Refresh, which redraws
 * pedestal, buy button, dot and card together. Initialize needs Construct before it, since it
 * already asks the service for the place's data. The controller hands out the indexes and passes
 * on the presses on occupied places.
 */
#include "game/ui/squad/SquadUnitSelector.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/ui/squad/PedestalVisual.h"
#include "game/ui/squad/SquadAutoActionsController.h"
#include "game/ui/squad/VisualUnitCard.h"
#include "game/ui/toolkit/buttons/PayButtons.h"
#include "game/ui/toolkit/buttons/RedDot.h"
#include "game/ui/toolkit/informer/UIInformer.h"

namespace game {

DEFINE_REFLECTION(SquadUnitSelector, NoBase, _visualUnitCard, _pedestalVisual, _buyButton, _buyDot, _defaultGemPrice)
REGISTER_TYPE(SquadUnitSelector);
DEFINE_REFLECTION(SquadSelectorsController, NoBase, _selectors)
REGISTER_TYPE(SquadSelectorsController);

void SquadUnitSelector::Construct(SquadService& squad, IMessagingService& messages, Ref<UIInformer> informer) {
    _squad = &squad;
    _messages = &messages;
    _informer = std::move(informer);
}

void SquadUnitSelector::Initialize(int selectorId) {
    _selectorId = selectorId;
    if (!Selector().IsUnlocked) _squad->UnlockSelector(selectorId);
    _buyButton->SetPlace("squad_selector");
    _buyButton->Initialize(SquadAutoActionsHelper::GetPlacePrice(selectorId).value_or(_defaultGemPrice));
    _buyButton->OnSucceeded.Add(Bind<&SquadUnitSelector::Buy>(this));
}

// The id is a plain index, so it must lie within the service's list. The data is looked up anew
// for each use.
const SelectedCardData& SquadUnitSelector::Selector() const { return _squad->GetAllSelectorData()[_selectorId]; }

void SquadUnitSelector::OnWake() {
    _visualUnitCard->OnClicked.Add(Bind<&SquadUnitSelector::Click>(this));
    _pedestalVisual->OnClicked.Add(Bind<&SquadUnitSelector::Click>(this));
    _pedestalVisual->OnAutoEquipClicked.Add(Bind<&SquadUnitSelector::EquipBest>(this));
}

void SquadUnitSelector::OnEnable() {
    // Once the place before it is bought, this one has a price.
    _followed.Add(_squad->OnSelectorDataChanged, Bind<&SquadUnitSelector::Refresh>(this));
    // Cards of other units are ignored. The id is compared when the event comes, so this follows
    // whoever has the place by then.
    _followed.Add(_squad->OnUnitCardDataChanged, Bind(this, [this](const std::string& unitId) {
                      if (unitId == Selector().EquippedUnitId) Refresh();
                  }));
    FollowAutoActions(_followed, *_squad, *_messages, Bind<&SquadUnitSelector::RefreshDot>(this));
    // OnDisable drops the subscriptions, so changes made since then weren't heard and are caught
    // up with here.
    Refresh();
}

void SquadUnitSelector::Refresh() {
    const SelectedCardData& selector = Selector();
    const UnitSquadData* unit = _squad->TryGetUnitMainDataById(selector.EquippedUnitId);
    const UnitCardData* card = _squad->TryGetCardDataById(selector.EquippedUnitId);
    _pedestalVisual->Refresh(selector, unit, card);
    _buyButton->Owner().SetActive(_squad->CanShowBuyButtonForSelector(_selectorId));
    // Comes before the early return, so the dot is also right at a place without a unit.
    RefreshDot();
    _visualUnitCard->Owner().SetActive(unit && card);
    if (!unit || !card) return;
    _visualUnitCard->SetUnitData(*unit);
    _visualUnitCard->RefreshUnitCardData(*card);
}

void SquadUnitSelector::RefreshDot() {
    _squad->AutoActionsHelper->IsPlaceAffordable() ? _buyDot->Show() : _buyDot->Hide();
}

void SquadUnitSelector::Click() {
    if (Selector().IsEquipped) {
        OnEquippedSelectorClick(std::string(Selector().EquippedUnitId));  // whoever hears it may empty the place
    } else {
        EquipBest();
    }
}

void SquadUnitSelector::EquipBest() {
    // The pedestal's own button leads here as well as Click, so the check for a free place stands
    // here for both.
    if (!Selector().IsFree()) return;
    const std::string best = _squad->ResolveBestAutoEquipUnitId();
    // An empty id means that nobody can be taken. The service gets only the unit's id, not this
    // place's, so the choice of place is left to it.
    best.empty() ? _informer->ShowMessage(UIInformerMessageType::NoUnitsAvailable) : _squad->EquipUnit(best);
}

void SquadUnitSelector::Buy() { _squad->BuySelector(_selectorId); }

void SquadSelectorsController::Initialize() {
    // The position in the list becomes the id, so the list must be in the order of the service's
    // data.
    for (int id = 0; id < static_cast<int>(_selectors.size()); ++id) {
        _selectors[id]->Initialize(id);
        _selectors[id]->OnEquippedSelectorClick.Add(
            Bind(this, [this](const std::string& unitId) { OnUnitFullscreenAsked(unitId); }));
    }
}

}  // namespace game
