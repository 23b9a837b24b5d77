#pragma once

#include "game/save/RootSaveData.h"

namespace game {

/// What the player has of a unit. Cards unlock it, and are spent for its levels.
struct UnitCardData {
    std::string CardUnitId;
    int Level = 0;  // 0 while locked
    int CurrentCardAmount = 0;
    int TargetCardAmount = 0;  // for the next level; 0 at the highest
    bool IsUnlocked = false;
    bool IsEquipped = false;
    bool IsDead = false;

    bool IsCanUpgrade() const { return IsUnlocked && TargetCardAmount > 0 && CurrentCardAmount >= TargetCardAmount; }
    REFLECT(UnitCardData, CardUnitId, Level, CurrentCardAmount, TargetCardAmount, IsUnlocked, IsEquipped, IsDead)
};

/// A place in the squad.
struct SelectedCardData {
    int SelectorId = 0;
    std::string EquippedUnitId;
    bool IsUnlocked = false;
    bool IsEquipped = false;
    bool IsBought = false;

    bool IsUsable() const { return IsUnlocked && IsBought; }
    bool IsFree() const { return IsUsable() && !IsEquipped; }
    REFLECT(SelectedCardData, SelectorId, EquippedUnitId, IsUnlocked, IsEquipped, IsBought)
};

struct NpcInfoEntry {
    std::string Id;
    bool IsRescued = false;
    REFLECT(NpcInfoEntry, Id, IsRescued)
};

struct SquadSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "SquadData";
    std::vector<std::string> ManualActivatedUnits;  // rescued in levels
    std::vector<UnitCardData> UnitCards;            // only unlocked ones
    std::vector<SelectedCardData> SelectedCards;
    bool IsFeatureUnlocked = false;
    bool IsSquadCalled = false;
    bool IsInRefreshState = false;
    std::vector<NpcInfoEntry> NpcUnitInfo;  // always empty
    int64_t CallStartTimerDate = 0;         // ticks of DateTime, UTC
    int64_t RefreshStartTimerDate = 0;
    REFLECT_DERIVED(SquadSaveData, RootSaveData, ManualActivatedUnits, UnitCards, SelectedCards, IsFeatureUnlocked,
                    IsSquadCalled, IsInRefreshState, NpcUnitInfo, CallStartTimerDate, RefreshStartTimerDate)
};

}  // namespace game
