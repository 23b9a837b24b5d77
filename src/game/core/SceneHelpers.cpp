/*
 * Runs routines side by side under one component, and removes objects after a delay.
 */
#include "game/core/SceneHelpers.h"

namespace game {

REGISTER_TYPE(AutoDestroy);
REGISTER_TYPE(Spliter);

namespace {

// Takes the handles by value: the coroutine outlives the caller's vector.
Routine WaitForEach(std::vector<RoutineHandle> running) {
    // Waiting in turn adds no time, as all are running: 3, 1 and 2 seconds end after 3.
    for (const RoutineHandle& handle : running) co_await handle;
}

}  // namespace

Routine WaitAll(Ref<Component> component, std::vector<Routine> routines) {
    std::vector<RoutineHandle> running;
    for (const Routine& routine : routines) running.push_back(component->StartRoutine(routine));
    return WaitForEach(std::move(running));
}

void AutoDestroy::OnEnable() { DestroyAfter(Ref<SceneObject>(&Owner()), delayInSeconds); }

}  // namespace game
