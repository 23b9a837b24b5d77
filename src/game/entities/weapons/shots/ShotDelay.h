#pragma once

#include "game/entities/weapons/shots/FirePattern.h"

namespace game {

/// The pause after each shot of one gun, in the rhythm of its pattern.
class ShotDelay {
public:
    ShotDelay(Ptr<IFirePattern> pattern, float least) : _pattern(std::move(pattern)), _least(least) {}

    float Next(float baseDelay) {
        const float now = Clock::Time();
        if (_pattern) {
            if (_lastShotTime >= 0) _pattern->OnIdle(now - _lastShotTime);
            baseDelay = _pattern->NextDelay(baseDelay);
        }
        _lastShotTime = now;
        return std::max(baseDelay, _least);
    }

private:
    Ptr<IFirePattern> _pattern;
    float _least;
    float _lastShotTime = -1;  // below 0: none yet
};

}  // namespace game
