#pragma once

namespace game {

class IRaidTimeoutCanvas;

/// The time that is left of a loot raid. It stands still whenever the game does, and while she lies there.
class RaidTimerHelper final : public Object {
public:
    static constexpr float DefaultDuration = 5 * 60;  // seconds

    RaidTimerHelper(IMessagingService& messages, Ref<IRaidTimeoutCanvas> timeoutCanvas,
                    Ref<PlayerCharacterController> hero);

    void Initialize() { Run(DefaultDuration); }
    /// Once it was over. The new time is the whole from now on.
    void ExtendTimer(float seconds) { Run(seconds); }
    /// The raid is won: it stands for good.
    void SetDone();

    float Remaining() const { return _remaining; }
    /// 0..1
    float RemainingNormalized() const { return _total > 0 ? _remaining / _total : 0; }
    bool IsDone() const { return _isDone; }

private:
    void Run(float seconds);
    void Tick(float delta);

    Ref<IRaidTimeoutCanvas> _timeoutCanvas;
    Ref<PlayerCharacterController> _hero;
    float _total = 0;
    float _remaining = 0;
    bool _isRunning = false;
    bool _isDone = false;
};

}  // namespace game
