/*
 * Keeps the presets sorted by quality level, which the binary search for the closest level relies
 * on.
 */
#include "game/device/quality/QualityPresetLadder.h"

namespace game {

QualityPresetLadder::QualityPresetLadder(std::vector<PresetSettings> presets) : _presets(std::move(presets)) {
    std::ranges::stable_sort(_presets, {}, &PresetSettings::QualityLevel);
}

int QualityPresetLadder::IndexOfLevel(int level) const {
    const auto found = std::ranges::find(_presets, level, &PresetSettings::QualityLevel);
    return found == _presets.end() ? -1 : static_cast<int>(found - _presets.begin());
}

int QualityPresetLadder::GetClosestAtOrBelow(int level) const {
    // The first preset above the level, minus one: with levels 0, 1 and 3, level 2 gives 2 - 1 =
    // 1, and a level below them all gives -1.
    return static_cast<int>(std::ranges::upper_bound(_presets, level, {}, &PresetSettings::QualityLevel) -
                            _presets.begin()) -
           1;
}

}  // namespace game
