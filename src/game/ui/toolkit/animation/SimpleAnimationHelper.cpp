/*
 * Runs the animations registered with an element as one show, hide or loop. A show or hide starts
 * its parts, crosses each off as it ends, and calls the caller back when none is left. A
 * generation number, raised by each new or forgotten request, tells late ends of an earlier one
 * from those of the present one.
 */
#include "game/ui/toolkit/animation/SimpleAnimationHelper.h"

namespace game {

REGISTER_TYPE(SimpleAnimationOnEnableHelper);
REGISTER_TYPE(SimpleAnimationOnDisableHelper);
REGISTER_TYPE(SimpleAnimationLoopHelper);

// Returns a copy, because playing or stopping a part can register or remove others during the
// caller's loop. A part may also vanish meanwhile, so the loops test it again.
std::vector<Ref<IAnimatable>> SimpleAnimationHelper::Parts() {
    std::erase_if(_parts, [](const auto& part) { return !part; });
    return _parts;
}

void SimpleAnimationHelper::StopAnimation() {
    for (const Ref<IAnimatable>& part : Parts()) {
        if (part) part->StopAnimation();
    }
}

void SimpleAnimationHelper::OnHostDisabled() {
    for (const Ref<IAnimatable>& part : Parts()) {
        if (part) part->OnHostDisabled();
    }
}

void SimpleAnimationHelper::OnDisable() {
    if (_parentHelper) return;  // it reaches this one
    // Completing would run the callbacks at the ends of the tweens, so an owner about to be
    // destroyed just has them stopped.
    Owner().IsDoomed() ? StopAnimation() : OnHostDisabled();
}

void SimpleAnimationProcessableHelper::ProcessAction(Callback onComplete) {
    const uint64_t generation = ++_processGeneration;
    if (IsProcessing()) TellInterruption();
    _onComplete = std::move(onComplete);
    _expected = Parts();  // all of them, before the first one can end
    if (_expected.empty()) return CompleteAction();
    // Goes through a copy, as parts that end at once are erased from _expected during the loop.
    for (const Ref<IAnimatable>& part : std::vector(_expected)) {
        const Callback onEnd = Bind(this, [=, this] {
            // If request 4 is replaced by request 5, an end that still carries 4 is ignored.
            if (generation == _processGeneration) OnPartEnded(part);
        });
        _starting = part;
        // A part that is gone or refuses to play counts as ended, or the action would wait for it
        // forever.
        if (!part || !part->PlayAnimation(onEnd)) onEnd();
        if (generation != _processGeneration) return;
        _starting = {};
    }
}

void SimpleAnimationProcessableHelper::OnPartEnded(const Ref<IAnimatable>& part) {
    // Requires a real removal, so a second end of the same part can't complete the action twice.
    if (std::erase(_expected, part) > 0 && _expected.empty()) CompleteAction();
}

void SimpleAnimationProcessableHelper::CompleteAction() {
    _expected.clear();
    // Taken out before others are called, since they may start a new action that stores a callback
    // of its own.
    const Callback onComplete = std::exchange(_onComplete, {});
    const uint64_t generation = _processGeneration;
    OnCompleted();
    for (const Ref<IAnimatable>& part : Parts()) {
        if (generation != _processGeneration) break;  // it plays again
        if (part) part->OnAllEnded();
    }
    onComplete();
}

void SimpleAnimationProcessableHelper::ForgetAction() {
    // Asked before the state is wiped, and told after it, so that whoever hears of the
    // interruption finds the action already gone.
    const bool isInterrupted = IsProcessing();
    ++_processGeneration;
    _expected.clear();
    _onComplete = {};
    if (isInterrupted) TellInterruption();
}

void SimpleAnimationProcessableHelper::OnPartInterrupted(IAnimatable& part) {
    // What plays still from an earlier request and is asked again begins anew, and will tell of that end.
    if (_starting != Ref<IAnimatable>(part)) OnPartEnded(Ref<IAnimatable>(part));
}

void SimpleAnimationProcessableHelper::OnDisable() {
    // Nothing will show or hide it any more, and its caller goes on.
    const Callback onComplete = Owner().IsDoomed() ? std::exchange(_onComplete, {}) : Callback();
    // For a doomed owner this can lead to StopAnimation, which drops _onComplete, so the callback
    // was taken out above.
    SimpleAnimationHelper::OnDisable();
    onComplete();
}

void SimpleAnimationProcessableHelper::StopAnimation() {
    ForgetAction();
    SimpleAnimationHelper::StopAnimation();
}

void SimpleAnimationProcessableHelper::Unregister(IAnimatable& part) {
    SimpleAnimationHelper::Unregister(part);
    // A part that leaves can't report its end any more, so leaving counts as one.
    OnPartEnded(Ref<IAnimatable>(part));
}

bool SimpleAnimationOnEnableHelper::PlayAnimation(Callback onAnimationEnd, bool isManualHardEnable) {
    if (!isManualHardEnable && !_isAutoActivationEnabled && !Owner().IsActive()) return false;
    Owner().SetActive(true);  // wakes what is below for the first time, and with it the animations there
    ProcessAction(std::move(onAnimationEnd));
    return true;
}

void SimpleAnimationOnEnableHelper::OnHostDisabled() {
    ForgetAction();  // nobody was shown
    SimpleAnimationHelper::OnHostDisabled();
}

bool SimpleAnimationOnDisableHelper::PlayAnimation(Callback onAnimationEnd) {
    ProcessAction(std::move(onAnimationEnd));
    return true;
}

void SimpleAnimationOnDisableHelper::OnHostDisabled() {
    // The reverse order of the show: parts may finish the hide through their own ends, and
    // whatever is still open is then completed, so the caller of a hide is told.
    SimpleAnimationHelper::OnHostDisabled();
    if (IsProcessing()) CompleteAction();
}

bool SimpleAnimationLoopHelper::PlayAnimation(Callback) {
    // Noted even while the owner is inactive, when no part is started yet. The callback is left
    // unused.
    _isPlaying = true;
    if (!Owner().IsActive()) return true;
    for (const Ref<IAnimatable>& part : Parts()) {
        if (part) part->PlayAnimation();
    }
    return true;
}

void SimpleAnimationLoopHelper::StopAnimation() {
    _isPlaying = false;
    SimpleAnimationHelper::StopAnimation();
}

}  // namespace game
