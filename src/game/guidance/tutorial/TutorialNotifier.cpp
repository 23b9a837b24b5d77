/*
 * Shows a tutorial hand after a delay and hides it after a duration. Restart, ShowHand and the
 * closing step follow each other through one timer handle, so at most one step is pending. Stop
 * breaks the chain at any point.
 */
#include "game/guidance/tutorial/TutorialNotifier.h"

#include "game/guidance/ITutorialProvider.h"

namespace game {

DEFINE_REFLECTION(TutorialNotifier, TutorialPartBase, _pointerTarget, _delay, _duration)

void TutorialNotifier::Restart(bool isOverwriteExist, ClockKind clock) {
    Stop();
    _next = After(_delay, Bind(this, [=, this] { ShowHand(isOverwriteExist, clock); }), clock);
}

void TutorialNotifier::ShowHand(bool isOverwriteExist, ClockKind clock) {
    // The delay starts over while the camera is awaited: with 0.5 seconds, it asks again every
    // half second.
    if (_tutorials->IsWaitingForCamera()) return Restart(isOverwriteExist, clock);
    _tutorials->ShowTutorial(ID(), isOverwriteExist);
    OnHandShown();
    _next = After(_duration,
                  Bind(this,
                       [this] {
                           _tutorials->HideTutorial(ID());
                           OnHandHidden();
                       }),
                  clock);
}

// Hides by id, so other parts with the same id go too. OnHandHidden isn't called here, only after
// a full duration.
void TutorialNotifier::Stop() {
    _next.Cancel();
    if (_tutorials) _tutorials->HideTutorial(ID());
}

namespace {

/// Each time its object is switched on.
class TutorialClickOnEnableNotifier final : public TutorialNotifier {
public:
    void OnEnable() override { Restart(_overrideExist, _isUpdate ? ClockKind::Unscaled : ClockKind::Game); }

private:
    bool _overrideExist = true;
    bool _isUpdate = true;  // also in a pause

public:
    REFLECT_DERIVED(TutorialClickOnEnableNotifier, TutorialNotifier, _overrideExist, _isUpdate)
};
REGISTER_TYPE(TutorialClickOnEnableNotifier);

}  // namespace

}  // namespace game
