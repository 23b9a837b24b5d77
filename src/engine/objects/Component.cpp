/*
 * Switches a component on and off and keeps its running routines. SetEnabled records the wish
 * first and passes it to Lifecycle only for a woken component on an active object. StartRoutine
 * fills a list made on first use, which the destructor deletes after StopRoutines has dealt with
 * what is in it.
 */
#include "engine/objects/Component.h"

#include "engine/log/Log.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

namespace engine {

Component::~Component() {
    StopRoutines();
    delete _routines;
    Lifecycle::DropFromPasses(*this);
}

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    if (_owner) _owner->Transform().ComponentChanged(*this);
    if (!_hasWoken || !_owner->IsActive() || _isEnabled == enabled) return;
    enabled ? Lifecycle::Enable(*this) : Lifecycle::Disable(*this);
}

bool Component::IsActiveAndEnabled() const { return _enabled && _owner && _owner->IsActive() && !_isDoomed; }
bool Component::IsDoomed() const { return _isDoomed || (_owner && _owner->IsDoomed()); }

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!_owner || !_owner->IsActive()) {
        Log::Error("A routine can't start on an inactive object", Ref<Object>(this));
        return {};
    }
    if (!_routines) _routines = new detail::LinkList;
    const Ptr<detail::RoutineState> state = routine.State();
    // In the list before its first run, so that StopRoutines called from within that run finds it
    // too.
    _routines->Append(*state);
    state->Run();
    return RoutineHandle(state);
}

void Component::StopRoutines() {
    if (!_routines) return;
    detail::LinkList stopping;
    stopping.Take(*_routines);
    while (detail::Link* first = stopping.First()) {
        // The loop goes on until First gives none, so each routine has to leave the list here.
        first->Unlink();
        const Ptr<detail::RoutineState> routine(static_cast<detail::RoutineState&>(*first));
        routine->Stop();
    }
}

}  // namespace engine
