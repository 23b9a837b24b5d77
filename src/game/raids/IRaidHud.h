#pragma once

// What a raid shows over the world.

namespace game {

/// The transport's health, which is shown once it matters.
class ITransportHpView {
public:
    virtual ~ITransportHpView() = default;
    /// Where the camera flies when the player asks.
    virtual void BindTarget(const Ref<Transform>& target) = 0;
    virtual void SetTransportHp(int currentHp, int maxHp) = 0;
    virtual void Hide() = 0;
};

/// The time until the next wave, which the player may start at once.
class IWaveAutoStartView {
public:
    virtual ~IWaveAutoStartView() = default;
    Event<> OnStartNowPressed;
    virtual void ShowCountdown(float remainingSeconds, float totalSeconds) = 0;
    virtual void SetWaveNumber(int waveNumber, int totalWaves) = 0;
    virtual void Hide() = 0;
};

}  // namespace game
