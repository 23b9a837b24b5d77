/*
 * Stretches or shortens a gun's base delay by a state that moves on with each NextDelay, and that
 * a long enough rest sets back.
 */
#include "game/entities/weapons/shots/FirePattern.h"

namespace game {

REGISTER_TYPE(BurstFirePattern);
REGISTER_TYPE(SpinUpFirePattern);

float BurstFirePattern::NextDelay(float baseDelay) {
    const bool isInBurst = _shotIndex < BurstCount;
    // With a BurstCount of 3, indices 0, 1 and 2 give short pauses, and 3 gives the long one and
    // starts over.
    _shotIndex = isInBurst ? _shotIndex + 1 : 0;
    return std::max((isInBurst ? InBurstDelayMultiplier : CooldownDelayMultiplier) * baseDelay, 0.01f);
}

void BurstFirePattern::OnIdle(float idleSeconds) {
    if (idleSeconds >= ResetAfterSeconds) _shotIndex = 0;
}

float SpinUpFirePattern::NextDelay(float baseDelay) {
    if (_currentDelay < 0) _currentDelay = StartDelay;
    const float delay = std::max(_currentDelay, baseDelay);
    // With the defaults the pauses are 1.2, 1.12, 1.04 and so on, until the base delay stops them.
    _currentDelay = std::max(_currentDelay - SpinUpRate, baseDelay);
    return delay;
}

void SpinUpFirePattern::OnIdle(float idleSeconds) {
    if (idleSeconds >= SpinDownAfterSeconds) _currentDelay = StartDelay;
}

}  // namespace game
