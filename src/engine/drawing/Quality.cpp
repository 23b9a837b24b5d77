/*
 * Keeps the list of quality levels and a working copy of the chosen one, which setters change
 * without touching the list. The object made last is the one that the static InUse reads; without
 * one it gives the defaults.
 */
#include "engine/drawing/Quality.h"

#include "engine/assets/Assets.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/gpu/GpuTarget.h"
#include "engine/log/Log.h"
#include "engine/math/Numbers.h"

namespace engine {

REGISTER_TYPE(QualityLevels);

namespace {

Quality* current = nullptr;

// Keeps the list from being empty, which Set relies on when it clamps to Count() - 1.
std::vector<QualityLevel> OrPlain(std::vector<QualityLevel> levels) {
    if (levels.empty()) levels.push_back({.Name = "Standard"});
    return levels;
}

}  // namespace

Quality::Quality(std::vector<QualityLevel> levels) : _levels(OrPlain(std::move(levels))) {
    current = this;
    Set(0, true);
}

// The delegated constructor has already put a plain level in force, so a missing content file
// leaves a usable object.
Quality::Quality() : Quality(std::vector<QualityLevel>()) {
    const Ptr<QualityLevels> content = Assets::Load<QualityLevels>("project/quality");
    if (!content) return;
    _levels = OrPlain(content->Levels);
    Set(content->Default, true);
}

Quality::~Quality() {
    // A newer object may have taken over; it must stay in force.
    if (current == this) current = nullptr;
}

const QualityLevel& Quality::InUse() {
    static const QualityLevel plain;
    return current ? current->_inUse : plain;
}

std::string Quality::Name(int level) const {
    return level >= 0 && level < Count() ? _levels[static_cast<size_t>(level)].Name : std::string();
}

void Quality::Set(int level, bool applyExpensive) {
    _level = Clamp(level, 0, Count() - 1);
    const QualityLevel before = std::exchange(_inUse, _levels[static_cast<size_t>(_level)]);
    if (applyExpensive) return SetMsaa(_inUse.Msaa);
    // The level number changes at once, but these two keep their former values until a call with
    // applyExpensive.
    _inUse.Msaa = before.Msaa;
    _inUse.TextureReduction = before.TextureReduction;
}

void Quality::SetMsaa(int samples) {
    const int most = GpuResource::CanExist() ? GpuTarget::MaxSamples() : 8;
    _inUse.Msaa = 0;
    for (const int supported : {2, 4, 8}) {
        // The last count that fits wins: 6 samples with a limit of 8 give 4, and 1 gives 0.
        if (std::min(samples, most) >= supported) _inUse.Msaa = supported;
    }
}

}  // namespace engine
