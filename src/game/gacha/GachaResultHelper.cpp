/*
 * Rolls what a call brings and hands it to the player, in two separate steps. GetResult moves the
 * counters and picks units, cards and coins; SaveResults and AddBonus then add them to the squad
 * and the resources. Pulls are recorded only on giving, so calls that are rolled together before
 * SaveResults don't see each other's pulls.
 */
#include "game/gacha/GachaResultHelper.h"

#include "engine/math/Text.h"
#include "game/assets/SOLoader.h"
#include "game/config/GameConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/GachaSaveHandler.h"
#include "game/gacha/IGachaUnitUnlockProvider.h"
#include "game/gacha/chances/SquadGachaInfoHandler.h"
#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

namespace {
const CustomLogger logger("[GachaResultHelper] ");
}  // namespace

GachaDropResult GachaResultHelper::GetResult(const BoxData& box, const GachaBannerContext& context,
                                             bool countAsSession) {
    const BoxData* opened = &box;
    // With an EpicGuaranteedCount of 10, ten calls raise the count from 0 to 10, and the next one
    // finds 10, opens the epic box and sets it back to 0. A lucky drop from the ordinary box
    // doesn't reset the count.
    if (context.Banner && context.EpicBoxData && context.EpicGuaranteedCount > 0) {
        const int calls = _services.Calls.GetBannerApplyCount(*context.Banner);
        const bool isPromised = calls >= context.EpicGuaranteedCount;
        if (isPromised) opened = context.EpicBoxData.Get();
        _services.Calls.SetBannerApplyCount(*context.Banner, isPromised ? 0 : calls + 1);
    }
    // The main card is drawn and counted under the box that was really opened. The bonus comes
    // from the ordinary box by chance alone and isn't counted as an opening.
    GachaDropResult result{.CardSquadDrop = GetMainCard(*opened, countAsSession)};
    result.CardSquadBonus = Roll(box);
    result.GachaResourceCount = GetCoinsCount(result.CardSquadDrop.UnitData->Rarity);
    logger.QALog([&] {
        return Format("Gacha Result. Box Id: {0}. Drop Unit Id: {1}. Bonus Unit Id: {2}.", opened->BoxId,
                      result.CardSquadDrop.UnitData->Id, result.CardSquadBonus.UnitData->Id);
    });
    return result;
}

CardDropSquad GachaResultHelper::GetMainCard(const BoxData& box, bool countAsSession) {
    // Read before the call is counted, so the first call of a box has drop number 0. Swapping
    // these two lines would shift the laid down drops by one.
    const int dropNumber = _services.Calls.GetBoxOpenCount(box.BoxId);
    _services.Calls.AddOpenBox(box.BoxId, countAsSession);
    const std::optional<CardDropSquad> predicted = TryGetPredictedDrop(box.BoxId, dropNumber);
    return predicted ? *predicted : Roll(box);
}

CardDropSquad GachaResultHelper::Roll(const BoxData& box) const {
    const UnitSquadData* unit = _services.Squad.TryGetUnitMainDataById(_services.Chances.GetRewardIdFromBox(box.BoxId));
    // An id without a unit ends the call here. For a main card the opening has been counted by
    // then.
    if (!unit) throw std::runtime_error("There is nobody who could answer to a call");
    return {Ref<const UnitSquadData>(unit), GetCardCount(unit->Rarity)};
}

// Finds the drop laid down for exactly this box and number. An empty result means that chance
// decides: no entry, a locked or unknown unit, or fewer than one card.
std::optional<CardDropSquad> GachaResultHelper::TryGetPredictedDrop(const std::string& boxId, int dropNumber) {
    const auto box = std::ranges::find(PredictedDrops(), boxId, &PredictedBoxDropById::BoxId);
    // PredictedDrops() in the line above has filled the optional, so it can be dereferenced here.
    if (box == _predictedDrops->end()) return std::nullopt;
    const auto drop = std::ranges::find(box->CardDropInfoByOpenNumber, dropNumber, &RemoteCardDropInfo::DropNumber);
    if (drop == box->CardDropInfoByOpenNumber.end()) return std::nullopt;
    const std::string id(Text::Trim(drop->UnitId));
    // The opening is already counted, so a drop that is skipped here isn't made up for once the
    // unit is unlocked.
    if (_services.Unlocks.IsLocked(id)) {
        logger.QALog(
            [&] { return Format("Predicted unit {0} is locked by task gate; falling back to chance drop.", id); });
        return std::nullopt;
    }
    const UnitSquadData* unit = _services.Squad.TryGetUnitMainDataById(id);
    if (!unit || drop->CardCount < 1) {
        Log::Warning(
            Format("[GachaResultHelper] The first answers of {0} name {1} cards of {2}", boxId, drop->CardCount, id));
        return std::nullopt;
    }
    return CardDropSquad{Ref<const UnitSquadData>(unit), drop->CardCount};
}

// Of equal boxes and numbers the first counts.
const std::vector<PredictedBoxDropById>& GachaResultHelper::PredictedDrops() {
    // Read once and kept, so a remote value that changes later has no effect on this object.
    // Without a GachaConfig the local list stays empty.
    if (!_predictedDrops) {
        PredictedBoxDropData local;
        if (const auto config = _services.Loader.Load<GachaConfig>(GachaConfig::ConfigKey)) {
            local.BoxesById = config->PredictedDrops;
        }
        _predictedDrops = PublisherRemoteUtility::GetRemote(
                              PublisherTuning::remoteConfig.Current().PredictedBoxDropData, logger, local)
                              .BoxesById;
    }
    return *_predictedDrops;
}

int GachaResultHelper::GetCardCount(SquadUnitRarity rarity) const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const int place = static_cast<int>(rarity);
    // The ranges are indexed by the number of the rarity, so both need an entry for each one. Even
    // a range of zeros gives one card.
    return std::max(1,
                    Random::Shared().Range(remote.GachaCardsFromByRarity[place], remote.GachaCardsToByRarity[place]));
}

int GachaResultHelper::GetCoinsCount(SquadUnitRarity rarity) const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const int place = static_cast<int>(rarity);
    const int coins = Random::Shared().Range(remote.GachaCoinsFromByRarity[place], remote.GachaCoinsToByRarity[place]);
    // Rounds to tens after the multiplier: 37 coins at 1.5 are 55.5, then 5.55, then 6, which
    // gives 60. A small amount can become 0, as 3 coins at 1 do, and SaveResults then adds none.
    return RoundToInt(remote.GachaCoinsMultiplier * static_cast<float>(coins) / 10) * 10;
}

void GachaResultHelper::SaveResults(const std::vector<GachaDropResult>& results) {
    for (const GachaDropResult& result : results) {
        if (result.GachaResourceCount > 0) {
            _services.Resources.AddResource(GameConfig::Instance->SquadsConfig->Gacha.GachaResourceData,
                                            result.GachaResourceCount);
        }
        AddCards(result.CardSquadDrop);
    }
    // One request covers the whole batch. The counters that GetResult moved were only put into
    // their record, without asking for a write themselves.
    _services.Saves.SaveSoon();
}

void GachaResultHelper::AddBonus(const GachaDropResult& result) {
    // A bonus goes through AddCards like a main card, so it is recorded as a pull too.
    AddCards(result.CardSquadBonus);
    _services.Saves.SaveSoon();
}

void GachaResultHelper::AddCards(const CardDropSquad& cards) {
    // A result may come without a bonus, and then there is nothing to record or give.
    if (!cards.UnitData) return;
    _services.Info.RecordPull(cards.UnitData->Rarity);
    _services.Squad.AddCardToUnit(cards.UnitData->Id, cards.CardCount);
}

}  // namespace game
