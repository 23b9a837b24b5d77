/*
 * Keeps a table of random pitches for each pair of limits and walks round it, so that sounds heard
 * often need no new draw.
 */
#include "game/audio/AudioPitchCache.h"

namespace game {

namespace {

struct PitchRange {
    float Min;
    float Max;
    std::array<float, 10> Pitches{};
    size_t Next = 0;
};

}  // namespace

float AudioPitchCache::Get(float min, float max) {
    if (min == max) return min;
    static std::vector<PitchRange> ranges;
    auto range = std::ranges::find_if(ranges, [=](const auto& each) { return each.Min == min && each.Max == max; });
    if (range == ranges.end()) {
        range = ranges.insert(range, {.Min = min, .Max = max});
        std::ranges::generate(range->Pitches, [=] { return engine::Random::Shared().Range(min, max); });
    }
    // Next counts on past ten; the remainder leads the eleventh call back to the first pitch.
    return range->Pitches[range->Next++ % range->Pitches.size()];
}

}  // namespace game
