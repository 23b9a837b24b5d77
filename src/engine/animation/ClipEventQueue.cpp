/*
 * Queues the events that clips pass and calls them by name on the components of a receiver. Add
 * appends, Send takes entries from the front, and Call looks for the operation on each component.
 * Handlers may come back into the queue, so Send doesn't nest and works on a copy of the entry.
 */
#include "engine/animation/ClipEventQueue.h"

#include "engine/data/TypeRegistry.h"
#include "engine/events/Event.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

void ClipEventQueue::Add(const Ptr<AnimationClip>& clip, double from, double to, bool withFirst) {
    std::vector<int> found;
    clip->FindEvents(from, to, withFirst, found);
    for (const int event : found) _waiting.push_back({clip, event});
}

void ClipEventQueue::Send(const Component& sender, const Ref<SceneObject>& receiver) {
    if (_isSending) return;  // a handler moved the animation on: the events go out in turn
    const detail::Hold hold(LifeOf(sender));
    _isSending = true;
    while (!_waiting.empty() && receiver && sender.IsActiveAndEnabled() && !sender.IsDoomed()) {
        const Entry entry = _waiting.front();
        // After an event sent at step 7, one with AfterStep waits until the count is 8. The break
        // leaves it at the front, so order is kept.
        if (entry.Clip->Events()[entry.Event].AfterStep && Clock::StepCount() <= _stepOfLatest) break;
        // Taken out before the call, so a handler that clears or extends the queue can't make it
        // go out twice.
        _waiting.erase(_waiting.begin());
        _stepOfLatest = Clock::StepCount();
        Call(*receiver, entry);
    }
    _isSending = false;
}

void ClipEventQueue::Call(SceneObject& receiver, const Entry& entry) {
    const std::string& name = entry.Clip->Events()[entry.Event].Call;
    const std::vector<Ref<Component>> neighbours = receiver.GetAll<Component>();
    bool isHeard = false;
    for (const Ref<Component>& neighbour : neighbours) {
        // An earlier handler may have destroyed this component.
        if (!neighbour) continue;
        const Operation* operation = TypeRegistry::FindOperation(*neighbour, name);
        // An operation that needs an argument doesn't count as a listener.
        if (!operation || operation->Argument) continue;
        isHeard = true;
        // An exception ends only this component's call; the others still get theirs.
        try {
            const detail::Hold hold(LifeOf(*neighbour));
            operation->Call(*neighbour, nullptr);
        } catch (...) {
            detail::LogCurrentException(Ref<Object>(neighbour));
        }
    }
    if (!isHeard && entry.Clip->IsFirstMiss(entry.Event)) {
        Log::Warning("Nobody on the object takes " + name + " of the clip " + std::string(entry.Clip->Name()),
                     Ref<Object>(receiver));
    }
}

}  // namespace engine
