/*
 * Works out and carries out the squad's one-press actions: levelling equipped units, taking the
 * strongest along and pricing the next place. It remembers no progress of its own. Each question
 * reads SquadService and the player's resources afresh, so the loops that upgrade and equip ask
 * again after each change until nothing is left to do.
 */
#include "game/entities/squad/SquadAutoActionsHelper.h"

#include "game/config/GameConfig.h"
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

// ---- Levels

Ptr<ResourceData> SquadAutoActionsHelper::GetUpgradeResource() const {
    return GameConfig::Instance->SquadsConfig->Gacha.GachaResourceData;
}

int SquadAutoActionsHelper::GetUpgradeCost(const UnitCardData& card) const {
    const UnitSquadData* unit = _squad.TryGetUnitMainDataById(card.CardUnitId);
    // An unknown unit, or one without a level table, gets the highest int as its price, which
    // keeps it out of reach.
    if (!unit || !unit->UpgradeUnitSquadData) return std::numeric_limits<int>::max();
    // A locked card has level 0, so it is priced as level 1.
    return unit->UpgradeUnitSquadData->GetLevelUpgradeData(std::max(1, card.Level)).UpgradeCost.Capacity;
}

bool SquadAutoActionsHelper::IsUpgradeAffordable(const UnitCardData& card) const {
    const Ptr<ResourceData> resource = GetUpgradeResource();
    return card.IsEquipped && card.IsCanUpgrade() && resource &&
           _resources.IsResourcesEnough(resource, GetUpgradeCost(card));
}

bool SquadAutoActionsHelper::IsAutoUpgradeAvailable() const {
    return std::ranges::any_of(_squad.GetAllCardData(), [&](const auto* card) { return IsUpgradeAffordable(*card); });
}

int SquadAutoActionsHelper::GetAutoUpgradePrice() const {
    const Ptr<ResourceData> resource = GetUpgradeResource();
    const int owned = resource ? _resources.GetResourceCount(resource) : 0;
    int sum = 0;
    for (const UnitCardData* each : _squad.GetAllCardData()) {
        if (!each->IsEquipped) continue;
        // Plays the upgrades on a copy, so the real card stays as it is. With 100 owned and
        // upgrades at 40 and 50, sum reaches 90, and a next one at 20 is left out because only 10
        // remain.
        for (UnitCardData card = *each; card.IsCanUpgrade() && GetUpgradeCost(card) <= owned - sum;) {
            sum += GetUpgradeCost(card);
            card = _squad.AfterUpgrade(card);
        }
    }
    return sum;
}

void SquadAutoActionsHelper::AutoUpgradeEquippedUnits() {
    for (const UnitCardData* card : _squad.GetAllCardData()) {
        // The pointer leads to the service's own card, so UpgradeUnit changes what this condition
        // reads.
        while (IsUpgradeAffordable(*card)) {
            // Paid before the upgrade, since the cost depends on the level that UpgradeUnit
            // raises.
            _resources.RemoveResource(GetUpgradeResource(), GetUpgradeCost(*card));
            _squad.UpgradeUnit(card->CardUnitId);
        }
    }
}

// ---- Who comes along

std::string SquadAutoActionsHelper::WeakestEquippedUnitId() const {
    std::string weakest;
    int lowest = std::numeric_limits<int>::max();
    for (const UnitCardData* card : _squad.GetAllCardData()) {
        const int power = _squad.GetUnitPower(card->CardUnitId);
        if (!card->IsEquipped || power >= lowest) continue;
        lowest = power;
        weakest = card->CardUnitId;
    }
    return weakest;
}

bool SquadAutoActionsHelper::IsAutoEquipAvailable() const {
    const std::string best = _squad.ResolveBestAutoEquipUnitId();
    // With a free place any candidate is welcome. Power is compared only when somebody has to
    // leave.
    if (best.empty() || _squad.IsFreeUnitSelectors()) return !best.empty();
    const std::string weakest = WeakestEquippedUnitId();
    // Must be strictly weaker: with equal power, two units would replace each other forever in
    // AutoEquipBestUnits.
    return !weakest.empty() && _squad.GetUnitPower(weakest) < _squad.GetUnitPower(best);
}

void SquadAutoActionsHelper::AutoEquipBestUnits() {
    while (IsAutoEquipAvailable()) {
        // With a free place nobody is named to leave, and EquipUnit finds the place itself.
        _squad.EquipUnit(_squad.ResolveBestAutoEquipUnitId(),
                         _squad.IsFreeUnitSelectors() ? std::string() : WeakestEquippedUnitId());
    }
}

// ---- Places

bool SquadAutoActionsHelper::IsPlaceWanted() const {
    return !_squad.IsFreeUnitSelectors() && !_squad.ResolveBestAutoEquipUnitId().empty() &&
           !std::ranges::all_of(_squad.GetAllSelectorData(), &SelectedCardData::IsBought);
}

bool SquadAutoActionsHelper::IsPlaceAffordable() const {
    if (!IsPlaceWanted()) return false;
    const auto& places = _squad.GetAllSelectorData();
    // IsPlaceWanted has made sure that there is an unbought place, so the search finds one.
    const std::optional<int> price =
        GetPlacePrice(std::ranges::find(places, false, &SelectedCardData::IsBought)->SelectorId);
    return price && _currency.IsGemsEnough(*price);
}

namespace {
const RemoteSteps& PlacePrices() { return PublisherTuning::remoteConfig.Current().SquadSelectorGemPriceBySlot; }
}  // namespace
std::optional<int> SquadAutoActionsHelper::GetPlacePrice(int selectorId) {
    return PlacePrices().Has(selectorId) ? std::optional(PlacePrices()[selectorId]) : std::nullopt;
}
int SquadAutoActionsHelper::GetWorthOfLastPlace() { return PlacePrices()[SquadService::SelectorCount - 1]; }

}  // namespace game
