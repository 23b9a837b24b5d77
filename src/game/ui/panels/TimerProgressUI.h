#pragma once

namespace game {

/// Shows how far a countdown is. It costs nothing while it can't be seen.
class TimerProgressUI : public Component {
public:
    /// Takes the place of the earlier one. None: nothing is done yet.
    void SetTimer(const Ptr<ITimer>& timer);
    void Activate();
    void Deactivate();

    void OnEnable() override;
    void OnDestroy() override { Release(); }

    DECLARE_REFLECTION(TimerProgressUI)

protected:
    virtual void OnTick(TimeSpan /*timeLeft*/) {}
    /// The countdown is over, or there is none.
    virtual void OnComplete() {}

private:
    void Follow(TimeSpan timeLeft);
    void Finish();
    void Release();
    void SetFill(float progress);

    Ref<Image> _progress;
    bool _reversed = false;  // shows what is left
    Ptr<ITimer> _currentTimer;
};

/// With the time left as text.
class SimpleTimerUI final : public TimerProgressUI {
    void OnTick(TimeSpan timeLeft) override;
    void OnComplete() override;

    Ref<Label> _timeText;

public:
    DECLARE_REFLECTION(SimpleTimerUI, TimerProgressUI)
};

}  // namespace game
