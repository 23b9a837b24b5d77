/*
 * Turns a crit chance into a number of levels and a damage factor, with a small generator that
 * moves on at each draw.
 */
#include "game/entities/weapons/shots/CritRoller.h"

namespace game {

CritRoller::CritRoller(uint32_t salt) : _seed(static_cast<uint32_t>(Clock::FrameCount()) ^ salt) {
    if (_seed == 0) _seed = 1;
}

CritResult CritRoller::Roll(float chancePercent, float multiplierPerLevel) {
    const float chance = chancePercent / 100;
    if (!(chance > 0)) return {};
    const float certain = std::floor(chance);
    int levels = FloorToInt(chance);
    // A chance of 250 gives two levels, and a third in half the rolls; a multiplier of 1.5 then
    // makes 2.25 or 3.375.
    if (chance > certain && Draw() < chance - certain) levels = AddSaturated(levels, 1);
    if (levels == 0) return {};
    return {true, std::pow(multiplierPerLevel, static_cast<float>(levels)), levels};
}

float CritRoller::Draw() {
    _seed = _seed * 1664525 + 1013904223;
    // 24 bits fit a float exactly, so the result can't round up to 1.
    return static_cast<float>(_seed >> 8) / (1 << 24);
}

}  // namespace game
