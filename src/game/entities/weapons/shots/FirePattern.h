#pragma once

namespace game {

/// The rhythm of a gun. It counts the shots of all who share the gun's data.
class IFirePattern : public Asset {
public:
    /// The pause after a shot, out of the gun's own.
    virtual float NextDelay(float baseDelay) = 0;
    /// Told before each shot but the first: so long since the last one.
    virtual void OnIdle(float idleSeconds) = 0;
    REFLECT(IFirePattern)
};

/// Some quick shots, then a long pause, which ends with a shot too.
class BurstFirePattern final : public IFirePattern {
public:
    int BurstCount = 3;
    float InBurstDelayMultiplier = 0.35f;
    float CooldownDelayMultiplier = 2.5f;
    float ResetAfterSeconds = 2;

    float NextDelay(float baseDelay) override;
    void OnIdle(float idleSeconds) override;
    REFLECT_DERIVED(BurstFirePattern, IFirePattern, BurstCount, InBurstDelayMultiplier, CooldownDelayMultiplier,
                    ResetAfterSeconds)

private:
    int _shotIndex = 0;
};

/// Slow at first, and faster with each shot.
class SpinUpFirePattern final : public IFirePattern {
public:
    float StartDelay = 1.2f;
    float SpinUpRate = 0.08f;  // seconds less with each shot
    float SpinDownAfterSeconds = 1.5f;

    float NextDelay(float baseDelay) override;
    void OnIdle(float idleSeconds) override;
    REFLECT_DERIVED(SpinUpFirePattern, IFirePattern, StartDelay, SpinUpRate, SpinDownAfterSeconds)

private:
    float _currentDelay = -1;  // below 0: not started
};

}  // namespace game
