#pragma once

#include "game/guidance/tutorial/TutorialTargets.h"

namespace game {

class ITutorialProvider;

/// A hand that comes by itself for a while, when its display has a reason. Its id makes it a lesson's hand, too.
class TutorialNotifier : public TutorialPartBase, public IPointerTutorial {
public:
    void Construct(Ref<ITutorialProvider> tutorials) { _tutorials = std::move(tutorials); }
    Ref<RectTransform> PointerTarget() const override { return OrOwn(_pointerTarget); }
    void OnDisable() override { Stop(); }

    DECLARE_REFLECTION(TutorialNotifier, TutorialPartBase)

protected:
    /// The hand comes after its delay, and takes none away from a lesson.
    void Restart() { Restart(false, ClockKind::Game); }
    void Restart(bool isOverwriteExist, ClockKind clock);
    void Stop();

    virtual void OnHandShown() {}
    virtual void OnHandHidden() {}

private:
    void ShowHand(bool isOverwriteExist, ClockKind clock);

    Optional<RectTransform> _pointerTarget;
    float _delay = 0.5f;  // seconds
    float _duration = 4;
    Ref<ITutorialProvider> _tutorials;
    TimerHandle _next;
};

}  // namespace game
