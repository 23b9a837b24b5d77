#pragma once

namespace game {

/// Pictures a second, as a moving average that counts once it has warmed up.
class FpsEmaSampler {
public:
    FpsEmaSampler(float emaAlpha, float warmupSeconds) : _emaAlpha(emaAlpha), _warmupSeconds(warmupSeconds) {}

    void Tick(float seconds);
    void Reset() { _emaFps = _warmupElapsed = 0; }
    float Fps() const { return _emaFps; }
    bool IsWarm() const { return _warmupElapsed >= _warmupSeconds; }

private:
    float _emaAlpha;
    float _warmupSeconds;
    float _emaFps = 0;
    float _warmupElapsed = 0;
};

}  // namespace game
