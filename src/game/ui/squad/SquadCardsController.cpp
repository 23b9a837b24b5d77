/*
 * Builds one card for each unit of the squad service and keeps the cards sorted while enabled.
 * Initialize fills _cards, a change of a unit's card data sorts them again, and the lookups search
 * the same list, so after a sort the first match is also the best placed one. Clicks on a card go
 * out with the unit's id through OnUnitFullscreenAsked. Sort relies on each unit having both main
 * data and card data.
 */
#include "game/ui/squad/SquadCardsController.h"

#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/ui/squad/SquadUnitCard.h"

namespace game {

DEFINE_REFLECTION(SquadCardsController, NoBase, _template)
REGISTER_TYPE(SquadCardsController);

void SquadCardsController::Construct(Container& container, SquadService& squad) {
    _container = &container;
    _squad = &squad;
}

void SquadCardsController::Initialize() {
    for (const UnitSquadData* unit : _squad->GetAllUnitData()) {
        const Ref<SquadUnitCard> card = _container->Instantiate(*_template, {.Parent = Ref<SceneObject>(Owner())});
        card->Owner().SetName(unit->Id);
        card->Initialize(unit->Id);
        card->OnClicked.Add(Bind(this, [this](const std::string& unitId) { OnUnitFullscreenAsked(unitId); }));
        _cards.push_back(card);
    }
}

void SquadCardsController::OnEnable() {
    _followed.Add(_squad->OnUnitCardDataChanged, Bind(this, [this](const std::string&) { Sort(); }));
    Sort();
}

void SquadCardsController::Sort() {
    const auto place = [this](const Ref<SquadUnitCard>& card) {
        const UnitCardData& state = *_squad->TryGetCardDataById(card->UnitId());
        const UnitSquadData& unit = *_squad->TryGetUnitMainDataById(card->UnitId());
        // Smaller comes first: false before true puts unlocked units ahead, the minus signs put
        // higher rarity and level ahead, and the id settles ties. With rarity 2, an unlocked unit
        // at level 3 gives (false, -2, -3) and precedes one at level 1 with (false, -2, -1).
        return std::tuple(!state.IsUnlocked, -static_cast<int>(unit.Rarity), -state.Level, unit.Id);
    };
    std::ranges::sort(_cards, {}, place);
    for (int i = 0; i < static_cast<int>(_cards.size()); ++i) {
        SceneObject& card = _cards[i]->Owner();
        // Going upwards, the cards before i have had their turn already; one that is in place is
        // left alone.
        if (card.SiblingIndex() != i) card.SetSiblingIndex(i);
    }
}

Ref<SquadUnitCard> SquadCardsController::GetCardById(std::string_view unitId) const {
    const auto found = std::ranges::find_if(_cards, [&](const auto& card) { return card->UnitId() == unitId; });
    return found == _cards.end() ? Ref<SquadUnitCard>() : *found;
}

Ref<SquadUnitCard> SquadCardsController::FirstOf(bool (*isMeant)(const UnitCardData& card)) const {
    const auto found = std::ranges::find_if(
        _cards, [&](const auto& card) { return isMeant(*_squad->TryGetCardDataById(card->UnitId())); });
    return found == _cards.end() ? Ref<SquadUnitCard>() : *found;
}
Ref<SquadUnitCard> SquadCardsController::GetFirstActiveUnequippedCard() const {
    return FirstOf([](const UnitCardData& card) { return card.IsUnlocked && !card.IsEquipped; });
}
Ref<SquadUnitCard> SquadCardsController::GetFirstActiveEquippedUpgradeableCard() const {
    return FirstOf([](const UnitCardData& card) { return card.IsEquipped && card.IsCanUpgrade(); });
}

}  // namespace game
