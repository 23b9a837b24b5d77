/*
 * Lends targets by their exact settings, reusing a free one before making another. A loan's
 * deleter only marks its entry as free, and EndFrame drops entries that have gone unused.
 */
#include "engine/drawing/gpu/TargetPool.h"

namespace engine {

TargetPool::Loan TargetPool::Take(const TargetSettings& settings) {
    const auto fits = [&](const std::unique_ptr<Entry>& entry) {
        return !entry->IsLent && entry->Target->Settings() == settings;
    };
    const auto found = std::ranges::find_if(_entries, fits);
    // Entries are held by pointer, so GiveBack's address survives a growing list.
    Entry* entry = found != _entries.end() ? found->get() : _entries.emplace_back(std::make_unique<Entry>()).get();
    if (!entry->Target) entry->Target = std::make_unique<GpuTarget>(settings);
    entry->IsLent = true;
    entry->IdleFrames = 0;
    return {entry->Target.get(), GiveBack{entry}};
}

void TargetPool::EndFrame() {
    constexpr int LongestIdle = 60;
    // Lent entries age too, so a loan mustn't be held across that many frames.
    std::erase_if(_entries, [](const std::unique_ptr<Entry>& entry) { return ++entry->IdleFrames > LongestIdle; });
}

}  // namespace engine
