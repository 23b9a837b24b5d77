#pragma once

#include "game/device/quality/AdaptivePerformanceConfig.h"

namespace game {

/// The presets, the lowest level first. Never empty when it is asked.
class QualityPresetLadder {
public:
    explicit QualityPresetLadder(std::vector<PresetSettings> presets);

    int Count() const { return static_cast<int>(_presets.size()); }
    const PresetSettings& operator[](int index) const { return _presets[static_cast<size_t>(index)]; }
    int MaxLevel() const { return _presets.back().QualityLevel; }
    /// -1: none.
    int IndexOfLevel(int level) const;
    int GetClosestAtOrBelow(int level) const;

private:
    std::vector<PresetSettings> _presets;
};

}  // namespace game
