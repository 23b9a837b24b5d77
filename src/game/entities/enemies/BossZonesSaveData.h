#pragma once

#include "game/save/RootSaveData.h"

namespace game {

/// How far the player is with a boss.
enum class BossZoneState { Undiscovered, NotReadyToFight, ReadyToFight, Fighting, Done };
REFLECT_ENUM(BossZoneState, Undiscovered, NotReadyToFight, ReadyToFight, Fighting, Done);

struct BossZoneEntry {
    int BossId = 0;
    BossZoneState StateId = BossZoneState::Undiscovered;
    REFLECT(BossZoneEntry, BossId, StateId)
};

struct BossZonesSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "BossZonesData";
    std::vector<BossZoneEntry> BossZoneStateIds;  // a boss without an entry is undiscovered
    REFLECT_DERIVED(BossZonesSaveData, RootSaveData, BossZoneStateIds)
};

}  // namespace game
