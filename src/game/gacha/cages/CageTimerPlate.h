#pragma once

namespace game {

class AdsSkipButton;
class GemSkipButton;
class SimpleTimerUI;

/// Says when the next one comes, and how that can be hurried.
class CageTimerPlate final : public Component {
public:
    void Construct(ITimerService& timers) { _timers = &timers; }
    /// None: hidden.
    void Show(Ptr<ITimer> timer);
    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _countdown.Clear(); }
    DECLARE_REFLECTION(CageTimerPlate)

private:
    void Tick();
    void Skip();

    Ref<SceneObject> _content;
    Ref<SimpleTimerUI> _timerInfo;
    Ref<GemSkipButton> _gemSkipButton;
    Ref<AdsSkipButton> _adsSkipButton;
    ITimerService* _timers = nullptr;
    Ptr<ITimer> _timer;
    Subscriptions _countdown;
};

}  // namespace game
