/*
 * Save record that lists shown cutscenes by id, as text, under a key of its own.
 */
#pragma once

#include "game/save/RootSaveData.h"

#include <vector>

namespace game {

struct CutsceneShowedSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "CutscenesData";
    std::vector<std::string> CutsceneShowed;  // ids
    REFLECT_DERIVED(CutsceneShowedSaveData, RootSaveData, CutsceneShowed)
};

}  // namespace game
