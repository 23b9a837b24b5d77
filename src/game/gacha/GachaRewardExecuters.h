/*
 * Carries out two rewards that can come from outside a call: cards of a unit, and a place in the
 * squad. Each executer gets its typed reward through InternalExecute and changes SquadService at
 * once; neither shows anything.
 */
#pragma once

#include "game/economy/currency/IHardCurrencyService.h"
#include "game/entities/squad/SquadAutoActionsHelper.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/RewardData.h"

namespace game {

// Gives the cards and records one pull of the unit's rarity, as GachaResultHelper does, however
// many cards the reward holds.
class UnitCardsRewardExecuter final : public BaseRewardExecuter<UnitCardsRewardData> {
public:
    UnitCardsRewardExecuter(SquadService& squad, SquadGachaInfoHandler& info) : _squad(squad), _info(info) {}

private:
    void InternalExecute(const UnitCardsRewardData& reward) override {
        const UnitSquadData* unit = _squad.TryGetUnitMainDataById(reward.UnitId());
        // Thrown before anything is recorded or added, so an unknown id leaves no half given
        // reward.
        if (!unit) throw std::runtime_error("There is no such person");
        _info.RecordPull(unit->Rarity);
        _squad.AddCardToUnit(unit->Id, reward.GetCount());
    }
    SquadService& _squad;
    SquadGachaInfoHandler& _info;
};

// Opens the first place in the list that isn't bought yet; the reward itself doesn't say which.
class SquadPlaceRewardExecuter final : public BaseRewardExecuter<SquadPlaceRewardData> {
public:
    SquadPlaceRewardExecuter(SquadService& squad, IHardCurrencyService& currency)
        : _squad(squad), _currency(currency) {}

private:
    void InternalExecute(const SquadPlaceRewardData&) override {
        const auto& places = _squad.GetAllSelectorData();
        const auto next = std::ranges::find(places, false, &SelectedCardData::IsBought);
        // She has opened the last one herself while the store took its time: then she has its price.
        if (next == places.end()) {
            return _currency.AddGems(SquadAutoActionsHelper::GetWorthOfLastPlace(), "squad_place", 0);
        }
        const int id = next->SelectorId;
        // A place has to be unlocked before it is bought, and the reward does both, whatever the
        // player has reached.
        if (!next->IsUnlocked) _squad.UnlockSelector(id);
        _squad.BuySelector(id);
    }
    SquadService& _squad;
    IHardCurrencyService& _currency;
};

}  // namespace game
