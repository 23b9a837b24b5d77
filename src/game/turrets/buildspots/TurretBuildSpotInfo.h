#pragma once

// What a save keeps of build spots.

namespace game {

struct UpgradeOptionEntry {
    int Level = 0;
    int OptionIndex = 0;
    REFLECT(UpgradeOptionEntry, Level, OptionIndex)
};

struct TurretBuildSpotInfo {
    int State = 0;                // a TurretBuildSpotState
    int SelectedOptionIndex = 0;  // of the turrets that the spot offers
    int UpgradeLevel = 0;         // with which it began, and one more for each upgrade
    std::vector<UpgradeOptionEntry> UpgradeOptionChoices;
    REFLECT(TurretBuildSpotInfo, State, SelectedOptionIndex, UpgradeLevel, UpgradeOptionChoices)
};

struct TurretBuildSpotEntry {
    std::string Id;
    TurretBuildSpotInfo Info;
    REFLECT(TurretBuildSpotEntry, Id, Info)
};

}  // namespace game
