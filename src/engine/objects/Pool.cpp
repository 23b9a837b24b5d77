/*
 * Keeps used copies of templates switched off below a home object and hands them out again. Each
 * copy has an entry under its own id, and the ids of parked copies queue under the id of their
 * template. A take uses the longest parked copy that still lives, or makes a new one, and
 * activates it only once it is in place; a return deactivates the copy first and queues it last.
 * All this state starts anew when the scene for new objects changes.
 */
#include "engine/objects/Pool.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timers.h"

#include <deque>

namespace engine {

namespace {

struct Copy {
    Ref<SceneObject> Object;
    Ref<const SceneObject> Template;
    TimerHandle PendingReturn;
    bool IsParked = false;
};

// A copy destroyed while parked keeps its entry and its queued id until TakeParked comes across
// them.
struct State {
    std::unordered_map<int32_t, Copy> Copies;                 // by the copy's id
    std::unordered_map<int32_t, std::deque<int32_t>> Parked;  // by the template's id, longest first
    Ref<SceneObject> Home;
    int32_t SceneId = 0;
};

/// What belonged to another scene is forgotten with it.
State& Current() {
    static State& state = *new State;
    const int32_t sceneId = Scene::ForNewObjects().InstanceId();
    // Instance ids are never 0 and never repeat, so the first call and each change of scene end up
    // here.
    if (state.SceneId != sceneId) state = {.SceneId = sceneId};
    return state;
}

SceneObject& Home() {
    Ref<SceneObject>& home = Current().Home;
    if (!home) home = CreateObject("Pool");
    return *home;
}

// Throws std::bad_cast for an Object that is neither a component nor a scene object.
SceneObject& ObjectOf(Object& target) {
    auto* component = dynamic_cast<Component*>(&target);
    return component ? component->Owner() : dynamic_cast<SceneObject&>(target);
}

/// The counterpart of the template's component on a copy.
Ref<Object> Counterpart(const Object& source, const SceneObject& from, const Ref<SceneObject>& copy) {
    // Matched by position: the third component of the source's object gives the third one of the
    // copy. The scene object itself matches no entry, so the copy is the answer then.
    const auto& components = from.Components();
    for (size_t i = 0; i < components.size() && i < copy->Components().size(); ++i) {
        if (static_cast<const Object*>(components[i].Get()) == &source) return copy->Components()[i];
    }
    return copy;
}

Ref<SceneObject> TakeParked(int32_t templateId) {
    std::deque<int32_t>& parked = Current().Parked[templateId];
    while (!parked.empty()) {
        const int32_t id = parked.front();
        parked.pop_front();
        const auto copy = Current().Copies.find(id);
        // The reference to the queue outlasts the erase below, since that touches the other map.
        if (copy == Current().Copies.end()) continue;
        if (copy->second.Object && !copy->second.Object->IsDoomed()) {
            copy->second.IsParked = false;
            return copy->second.Object;
        }
        Current().Copies.erase(copy);  // somebody destroyed it
    }
    return {};
}

// A null position or rotation means the template's local value. World values depend on the parent,
// so the copy must have its parent before this runs.
void Place(SceneObject& copy, const SceneObject& source, const Vector3* position, const Quaternion* rotation) {
    Transform& transform = copy.Transform();
    transform.SetLocalScale(source.Transform().LocalScale());
    position ? transform.SetPosition(*position) : transform.SetLocalPosition(source.Transform().LocalPosition());
    rotation ? transform.SetRotation(*rotation) : transform.SetLocalRotation(source.Transform().LocalRotation());
}

}  // namespace

Ref<Object> Pool::TakeObject(const Object& source, const Ref<SceneObject>& parent, const Vector3* position,
                             const Quaternion* rotation) {
    const SceneObject* root = &ObjectOf(const_cast<Object&>(source));
    const Ref<SceneObject> home(&Home());
    // A copy stands for its template, as long as that lives.
    const auto known = Current().Copies.find(root->InstanceId());
    // Taking from copy B of template A draws on A's queue, so both share their parked copies. Once
    // A is dead, B serves as a template itself.
    const SceneObject* original = root;
    if (known != Current().Copies.end() && known->second.Template) original = known->second.Template.Get();

    Ref<SceneObject> copy = TakeParked(original->InstanceId());
    if (copy) {
        copy->SetParent(parent, KeepWorld::No);
        Place(*copy, *original, position, rotation);
    } else {
        // Switched off until it stands where it should, whatever the template says.
        const Ptr<SceneObject> fresh = detail::CopyAsleep(*original);
        // SetActive ignores a flag that doesn't change: only because it is off here does the
        // SetActive(true) further down activate the copy.
        fresh->SetActive(false);
        Scene::ForNewObjects().Add(fresh);
        copy = fresh;
        if (parent) copy->SetParent(parent, KeepWorld::No);
        Place(*copy, *original, position, rotation);
        Current().Copies[copy->InstanceId()] = {
            .Object = copy, .Template = Ref<const SceneObject>(original), .PendingReturn = {}};
        Lifecycle::Awaken(*copy);
    }
    copy->SetActive(true);
    // The list is complete before the first callback runs; each entry is tested again because a
    // callback may end the life of a later one.
    for (const Ref<IPoolable>& poolable : copy->GetAllBelow<IPoolable>()) {
        if (poolable) poolable->OnTaken();
    }
    return Counterpart(source, *root, copy);
}

void Pool::Return(const Ref<Object>& target) {
    if (!target) return;
    SceneObject& object = ObjectOf(*target);
    const auto known = Current().Copies.find(object.InstanceId());
    if (known == Current().Copies.end()) return object.SetActive(false);
    if (known->second.IsParked) return;
    // Set before the callbacks, so that a Return from within OnReturned stops at the test above.
    known->second.IsParked = true;
    known->second.PendingReturn.Cancel();
    // Read now, as callbacks may change the map and with it the iterator. The id can be read even
    // when the template is dead.
    const int32_t templateId = known->second.Template.TargetId();

    // The look-up skips inactive objects, so it has to come before the deactivation.
    for (const Ref<IPoolable>& poolable : object.GetAllBelow<IPoolable>()) {
        if (poolable) poolable->OnReturned();
    }
    object.SetActive(false);
    object.SetParent(Ref<SceneObject>(&Home()), KeepWorld::No);
    // Queued last: a Take from one of the callbacks above can't get a copy that is still on its
    // way back.
    Current().Parked[templateId].push_back(object.InstanceId());
}

void Pool::Return(const Ref<Object>& target, float afterSeconds) {
    if (!target) return;
    SceneObject* object = &ObjectOf(*target);
    // The latest request wins: after calls with 2 and then 5 seconds, the first timer is cancelled
    // and the copy goes back after 5. For an object without an entry the timer isn't stored, so a
    // later call doesn't cancel it.
    const TimerHandle timer = After(afterSeconds, Bind(object, [object] { Return(Ref<Object>(object)); }));
    const auto known = Current().Copies.find(object->InstanceId());
    if (known == Current().Copies.end()) return;
    known->second.PendingReturn.Cancel();
    known->second.PendingReturn = timer;
}

void Pool::ReturnAll() {
    // Collected first, because Return runs callbacks that may add copies to the map during the
    // loop.
    std::vector<Ref<SceneObject>> out;
    for (const auto& [id, copy] : Current().Copies) {
        if (!copy.IsParked && copy.Object) out.push_back(copy.Object);
    }
    // The map has no dependable order; by id, the copies go back in the order in which they were
    // made.
    std::ranges::sort(out, {}, &Ref<SceneObject>::TargetId);
    for (const Ref<SceneObject>& copy : out) Return(copy);
}

}  // namespace engine
