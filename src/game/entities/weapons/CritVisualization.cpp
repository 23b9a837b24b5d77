/*
 * Finds the look of a hit's number by its critical level in a loaded asset. Initialize has to come
 * first: until then no preset is found, and each request ends in the warning.
 */
#include "game/entities/weapons/CritVisualization.h"

#include "game/assets/SOLoader.h"

#include <ranges>

namespace game {

REGISTER_TYPE(CritVisualizationConfig);

void CritVisualizationService::Initialize() {
    _config = _soLoader.Load<CritVisualizationConfig>("CritVisualizationConfig");
}

// If only levels 0 and 1 have presets, level 3 gets that of level 0. The pointer leads into the
// asset's own list, so callers must not keep it beyond a change of that list.
const CritVisualizationPreset* CritVisualizationService::GetPreset(int critLevel) const {
    if (const CritVisualizationPreset* preset = Find(critLevel)) return preset;
    if (const CritVisualizationPreset* ordinary = Find(0)) return ordinary;
    Log::Warning(Format("[CritVisualizationService] No preset for critLevel={0} and no level-0 fallback.", critLevel));
    return nullptr;
}

/// Of two for one level the later counts.
const CritVisualizationPreset* CritVisualizationService::Find(int critLevel) const {
    if (!_config) return nullptr;
    for (const CritVisualizationPreset& preset : _config->Presets | std::views::reverse) {
        if (preset.CritLevel == critLevel) return &preset;
    }
    return nullptr;
}

}  // namespace game
