/*
 * Turns delegates into routines: the local coroutines wait and then call the action, once or in a
 * loop, and the public methods pick one and start it on a component. The returned handle is the
 * means to stop it.
 */
#include "game/core/CoroutineHandler.h"

namespace game {

REGISTER_TYPE(CoroutineHandler);
REGISTER_TYPE(CoroutineHandlerInstaller);
REGISTER_TYPE(CoroutineRotator);

namespace {

using Action = Delegate<void()>;

// Parameters are taken by value, here and in the routines below, because the coroutine outlives
// the call that made it and a reference could dangle.
Routine WaitThen(float delay, Action action) {
    co_await Seconds(delay);
    action();
}

Routine WaitForPointThen(FramePoint point, Action action) {
    co_await At(point);
    action();
}

Routine WaitForFrameThen(Action action) {
    co_await NextFrame();
    action();
}

Routine LoopSeconds(float delay, ClockKind clock, Action action) {
    // The loop has no exit of its own: it runs until it is stopped from outside or the action
    // throws. Each wait begins after the action has returned.
    while (true) {
        co_await Seconds(delay, clock);
        action();
    }
}

Routine LoopPoints(FramePoint point, Action action) {
    while (true) {
        co_await At(point);
        action();
    }
}

}  // namespace

RoutineHandle CoroutineHandler::DelayedCoroutine(float delay, Action onComplete) {
    return StartRoutine(WaitThen(delay, std::move(onComplete)));
}
RoutineHandle CoroutineHandler::FrameDelayedCoroutine(Action onComplete) {
    return StartRoutine(WaitForPointThen(FramePoint::End, std::move(onComplete)));
}
RoutineHandle CoroutineHandler::LoopCoroutine(float delay, Action onStep) {
    return StartRoutine(LoopSeconds(delay, ClockKind::Game, std::move(onStep)));
}
RoutineHandle CoroutineHandler::LoopRealTimeCoroutine(float delay, Action onStep) {
    return StartRoutine(LoopSeconds(delay, ClockKind::Unscaled, std::move(onStep)));
}
RoutineHandle CoroutineHandler::LoopEndFrameCoroutine(Action onStep) {
    return StartRoutine(LoopPoints(FramePoint::End, std::move(onStep)));
}
RoutineHandle CoroutineHandler::LoopPhysicsCoroutine(Action onStep) {
    return StartRoutine(LoopPoints(FramePoint::Step, std::move(onStep)));
}

void CoroutineHandlerInstaller::FillUnset() {
    if (!_coroutineHandler) _coroutineHandler = Owner().Get<CoroutineHandler>();
}

void CoroutineHandlerInstaller::Install(Container& container) {
    // The handler is dereferenced here, so it must be set by then, in content or by FillUnset.
    container.Bind<CoroutineHandler>().Instance(*_coroutineHandler);
}

RoutineHandle CoroutineTemplate::WaitAndDoCoroutine(Component& component, float seconds, Delegate<void()> action) {
    return component.StartRoutine(WaitThen(seconds, std::move(action)));
}
RoutineHandle CoroutineTemplate::DoAfterNextFrameCoroutine(Component& component, Delegate<void()> action) {
    return component.StartRoutine(WaitForFrameThen(std::move(action)));
}

void CoroutineRotator::OnEnable() { _rotation = StartRoutine(Rotate()); }

Routine CoroutineRotator::Rotate() {
    // Once this is false the routine ends, and only the next enabling starts it again.
    while (isLoop) {
        // At 90 degrees per second, speed 2 and a frame of 0.02 s, the turn is 3.6 degrees.
        Owner().Transform().Rotate(rotatePerSecond * (rotateSpeed * Clock::UnscaledDelta()));
        co_await NextFrame();
    }
}

}  // namespace game
