#pragma once

namespace game {

/// A time speed for ticks and tweens alone. The game itself is paused by PauseService.
class ITickService {
public:
    virtual ~ITickService() = default;

    /// With the speed that counts from now on.
    Event<float> OnTimeSpeedChange;

    /// Game time so far, at the service's speed.
    virtual float Time() const = 0;
    virtual float TimeReal() const = 0;
    /// 0 while paused.
    virtual float TimeSpeed() const = 0;
    virtual bool IsPaused() const = 0;
    virtual void SetTimeSpeed(float speed) = 0;
    virtual void ResetTimeSpeed() = 0;
    virtual void Pause() = 0;
    virtual void Unpause() = 0;
};

}  // namespace game
