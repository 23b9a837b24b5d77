#pragma once

#include "game/save/RootSaveData.h"

namespace game {

/// The perk that was chosen for a level.
struct LevelPerkEntry {
    int Level = 0;
    int PerkID = 0;
    bool IsPerkReseted = false;  // another one may be chosen; this one works until then
    REFLECT(LevelPerkEntry, Level, PerkID, IsPerkReseted)
};

struct CharacterLevelSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "CharacterLevelData";
    int CurrentLevel = 1;
    int CurrentExperience = 0;                         // since then
    std::vector<LevelPerkEntry> LevelPerkSaveBundles;  // in the order of choosing
    REFLECT_DERIVED(CharacterLevelSaveData, RootSaveData, CurrentLevel, CurrentExperience, LevelPerkSaveBundles)
};

}  // namespace game
