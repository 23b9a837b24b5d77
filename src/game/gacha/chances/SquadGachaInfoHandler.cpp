/*
 * Counts what was pulled and turns long waits into better chances. RecordPull updates and saves
 * the counters; PityModifier reads them whenever shares are modified and multiplies the weights.
 * Both rely on the enum running from common to rare.
 */
#include "game/gacha/chances/SquadGachaInfoHandler.h"

#include "game/publisher/PublisherRemoteUtility.h"

namespace game {

namespace {

// A missing row counts as 0, so a new save or cleared counters need no filling.
int CountIn(const std::vector<RarityCountEntry>& table, SquadUnitRarity rarity) {
    const auto entry = std::ranges::find(table, rarity, &RarityCountEntry::Rarity);
    return entry == table.end() ? 0 : entry->Count;
}

void SetIn(std::vector<RarityCountEntry>& table, SquadUnitRarity rarity, int count) {
    const auto entry = std::ranges::find(table, rarity, &RarityCountEntry::Rarity);
    if (entry == table.end()) return table.push_back({rarity, count});
    entry->Count = count;
}

}  // namespace

void SquadGachaInfoHandler::RecordPull(SquadUnitRarity pulled) {
    SetIn(_record->OwnedCounts, pulled, OwnedCount(pulled) + 1);
    for (const SquadUnitRarity rarity : ValuesOf<SquadUnitRarity>()) {
        for (auto* table : {&_record->Streaks, &_record->PityCounters}) {
            // A pull of Rare sets Common, Great and Rare back to 0 and adds 1 to Epic and
            // Legendary. Both tables move alike here; they part only through ResetPitiInfo.
            SetIn(*table, rarity, rarity > pulled ? CountIn(*table, rarity) + 1 : 0);
        }
    }
    _record.Save();
}

int SquadGachaInfoHandler::OwnedCount(SquadUnitRarity rarity) const { return CountIn(_record->OwnedCounts, rarity); }
int SquadGachaInfoHandler::AllOwnedCount() const {
    int count = 0;
    for (const RarityCountEntry& entry : _record->OwnedCounts) count += entry.Count;
    return count;
}
int SquadGachaInfoHandler::GetStreak(SquadUnitRarity rarity) const { return CountIn(_record->Streaks, rarity); }
int SquadGachaInfoHandler::GetPityCounter(SquadUnitRarity rarity) const {
    return CountIn(_record->PityCounters, rarity);
}
void SquadGachaInfoHandler::ResetPitiInfo() {
    _record->PityCounters.clear();
    _record.Save();
}

// Rises evenly from 1 and then jumps. With a threshold of 10, a boost of 2 and a multiplier of 5,
// a counter of 5 gives 0.5 * 1 + 1 = 1.5, 9 gives 1.9, and 10 gives 5.
float PityModifier::FactorOf(SquadUnitRarity rarity) const {
    const std::array thresholds{0, _config->GreatTreshHold, _config->RareTreshHold, _config->EpicTreshHold,
                                _config->LegendaryTreshHold};
    const auto place = static_cast<size_t>(rarity);
    // Guards the array and the division below. Common has a threshold of 0 and so keeps a factor
    // of 1.
    if (place >= thresholds.size() || thresholds[place] < 1) return 1;
    const int counter = _info.GetPityCounter(rarity);
    if (counter >= thresholds[place]) return _config->PityTriggeredMultiplier;
    return static_cast<float>(counter) / static_cast<float>(thresholds[place]) * (_config->MaxPityBoost - 1) + 1;
}

// Nobody rarer may lose by it that somebody less rare became likelier.
void PityModifier::Modify(RarityWeights& weights) const {
    if (!_config) {
        _config = PublisherRemoteUtility::GetRemote<PitiModifierConfig>(
            PublisherTuning::remoteConfig.Current().PitiModifierConfig, CustomLogger("[PityModifier] "));
    }
    float best = 1;
    std::array<float, 6> factors{};
    for (const SquadUnitRarity rarity : ValuesOf<SquadUnitRarity>()) {
        // Carries the highest factor so far on to the rarer ones: when Great has reached 5 and
        // Rare alone would have 1.5, Rare gets 5 too.
        factors[static_cast<size_t>(rarity)] = best = std::max(best, FactorOf(rarity));
    }
    // The weights no longer sum up to 1 after this; the caller has to normalise them.
    for (DefaultWeightByRarity& entry : weights) entry.Weight *= factors[static_cast<size_t>(entry.RarityType)];
}

}  // namespace game
