#pragma once

namespace game {

/// Keeps a reaction from coming too often: `if (_flash.MayRepeat(reloadTime)) Flash();`. Game time.
class Throttle {
public:
    /// True, and counted as done, if the last time is at least so many seconds ago.
    bool MayRepeat(float seconds) {
        const float now = engine::Clock::Time();
        if (now - _last < seconds) return false;
        _last = now;
        return true;
    }

private:
    float _last = -std::numeric_limits<float>::infinity();
};

}  // namespace game
