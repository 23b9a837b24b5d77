#pragma once

#include "game/gacha/chances/ChancesService.h"
#include "game/save/SavedRecord.h"

namespace game {

struct RarityCountEntry {
    SquadUnitRarity Rarity = SquadUnitRarity::Common;
    int Count = 0;
    REFLECT(RarityCountEntry, Rarity, Count)
};

struct GachaChanceSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GachaChanceData";
    std::vector<RarityCountEntry> OwnedCounts;
    // How many came since the last one of this rarity or a better one.
    std::vector<RarityCountEntry> Streaks;
    std::vector<RarityCountEntry> PityCounters;  // developers may begin them anew
    GachaChanceSaveData() { Version = 1; }
    REFLECT_DERIVED(GachaChanceSaveData, RootSaveData, OwnedCounts, Streaks, PityCounters)
};

/// Remembers who came, and for how long nobody better did.
class SquadGachaInfoHandler final : public Object {
public:
    explicit SquadGachaInfoHandler(ISaveService& saves) : _record(saves) {}

    /// Cards of somebody were given, by whichever call, cage or pack.
    void RecordPull(SquadUnitRarity rarity);
    int OwnedCount(SquadUnitRarity rarity) const;
    int AllOwnedCount() const;
    int GetStreak(SquadUnitRarity rarity) const;
    int GetPityCounter(SquadUnitRarity rarity) const;
    void ResetPitiInfo();

private:
    SavedRecord<GachaChanceSaveData> _record;
};

/// Makes rarities likelier that didn't come for long.
class PityModifier final : public Object, public IRarityWeightModifier {
public:
    explicit PityModifier(SquadGachaInfoHandler& info) : _info(info) {}
    void Modify(RarityWeights& weights) const override;

private:
    float FactorOf(SquadUnitRarity rarity) const;

    SquadGachaInfoHandler& _info;
    mutable std::optional<PitiModifierConfig> _config;
};

}  // namespace game
