#pragma once

#include "game/ui/toolkit/animation/ChangableValues.h"

namespace game {

/// What all tween components share. Their defaults play once, in game time.
struct DoAnimationSettings {
    bool PlayOnEnable = false;
    bool KillOnDisable = true;
    bool SetUpdate = false;  // runs in real time, also while the game is paused
    int Loop = 0;            // -1: endless
    ::engine::LoopType LoopType = ::engine::LoopType::Restart;
    float LoopDelayTime = 0;     // before each round
    bool ReturnToStart = false;  // each play begins where the object was at rest
    float TimeScale = 1;
    REFLECT(DoAnimationSettings, PlayOnEnable, KillOnDisable, SetUpdate, Loop, LoopType, LoopDelayTime, ReturnToStart,
            TimeScale)
};

/// A motion that designers set up on an object and code starts by a reference to it: a window that opens, a button that
/// shakes, a row that appears. Each play builds it anew and ends the one before it where it stands.
///
///     _openAnimation->PlayAnim();
///     _closeAnimation->StartAnimation(Bind<&Panel::Hide>(this));
class DOAnimation : public Component {
public:
    /// None if there is nothing to play. What is set up wrongly costs only this play, and an error line.
    Sequence PlayAnim();
    /// Without a sequence nobody is called back: look at what comes back.
    Sequence StartAnimation(Callback onComplete);
    /// Stops where it is.
    void Stop() { _running.Kill(); }
    bool IsPlaying() const { return _running.IsPlaying(); }
    /// The present round is the last.
    void DisableLoop() { _running.SetLoops(1); }

    float LoopDelayTime() const { return _settings.LoopDelayTime; }
    void SetLoopDelayTime(float seconds) { _settings.LoopDelayTime = seconds; }

    /// Back to where it was before it was played, or to its start value.
    virtual void ReturnToStart() = 0;

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { _running.Kill(); }

    DECLARE_REFLECTION(DOAnimation)

protected:
    /// The tweens of one play. None: there is nothing to do.
    virtual Sequence Build() = 0;
    /// Before each play, at rest: takes note of where to return to.
    virtual void Remember() {}
    /// After it was cut off.
    virtual void Settle() {
        if (_settings.ReturnToStart) ReturnToStart();
    }
    /// A sequence of this one tween, with the ease that is set.
    Sequence Single(Tween tween) const;

    ChangableCurve _curve = Ease::Linear;

private:
    friend class DOSequence;

    Sequence Play(bool isAtRest);

    DoAnimationSettings _settings;
    Sequence _running;
    bool _isAtRest = true;  // when the last play began
};

}  // namespace game
