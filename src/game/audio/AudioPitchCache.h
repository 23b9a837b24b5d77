#pragma once

namespace game {

/// Random pitches for sounds that come often: ten for each range, drawn once and taken in turn.
class AudioPitchCache {
public:
    static float Get(float min, float max);
};

}  // namespace game
