/*
 * Turns changes of flags into callbacks, in steps that first mark a whole tree and then call.
 * Activation collects the components, wakes them and enables them; those with hooks then wait in a
 * queue until RunStarts starts them and enters them into the passes of the frame. Doom just marks
 * and queues, and DestroyDoomed later ends everything queued as one batch per round. Callbacks may
 * switch, create or destroy things at any point, so flags are set before a callback runs and read
 * again before the next one.
 */
#include "engine/objects/Lifecycle.h"

#include "engine/objects/PassList.h"
#include "engine/objects/Transform.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

// Starting and Doomed hold references that can be empty by the time their turn comes, so their
// readers test for null. LatestListener is raised before use: the first listener gets 1, and 0
// stays free for none.
struct Passes {
    PassList FixedStep;
    PassList Update;
    PassList LateUpdate;
    std::vector<Ref<Component>> Starting;
    std::vector<Ref<Object>> Doomed;
    uint32_t LatestListener = 0;
};

/// Who gets a turn in the frame, and whose time is over.
Passes& InTurn() {
    static Passes& passes = *new Passes;  // components may die after all static objects have gone
    return passes;
}

// Swallows what the callback throws after logging it, so the loops around it go on with the next
// component.
template <class Callback>
void Guarded(Component& component, Callback&& callback) {
    try {
        callback();
    } catch (...) {
        detail::LogCurrentException(Ref<Object>(&component));
    }
}

}  // namespace

// Inactive parts are marked live too, as they may be activated later. If the root is switched off
// or its parent is inactive, nothing wakes now.
void Lifecycle::Awaken(SceneObject& root) {
    MarkLive(root);
    if (root._isActiveSelf && (!root._parent || root._parent->_isActive)) Activate(root);
}

// One list for all roots makes WakeAndEnable finish waking across the trees before it enables
// anything. Parents aren't looked at here, unlike in the overload for a single root.
void Lifecycle::Awaken(const std::vector<Ref<SceneObject>>& roots) {
    for (const Ref<SceneObject>& root : roots) MarkLive(*root);
    std::vector<Ref<Component>> components;
    for (const Ref<SceneObject>& root : roots) {
        if (root->_isActiveSelf) MarkActive(*root, components);
    }
    WakeAndEnable(components);
}

void Lifecycle::MarkLive(SceneObject& object) {
    object._isLive = true;
    for (const Ptr<SceneObject>& child : object._children) MarkLive(*child);
}

// Collects parents before their children, which becomes the order of the callbacks. A child that
// is switched off itself hides its whole subtree.
void Lifecycle::MarkActive(SceneObject& object, std::vector<Ref<Component>>& components) {
    if (object._isDoomed) return;
    object._isActive = true;
    ++object._activations;
    components.insert(components.end(), object._components.begin(), object._components.end());
    for (const Ptr<SceneObject>& child : object._children) {
        if (child->_isActiveSelf) MarkActive(*child, components);
    }
}

void Lifecycle::Activate(SceneObject& root) {
    std::vector<Ref<Component>> components;
    MarkActive(root, components);
    WakeAndEnable(components);
}

// The list is a snapshot, and the two loops keep enabling behind waking. If OnWake of the first
// component deactivates the object of the second, the second isn't woken, and the next loop passes
// over it because it never woke.
void Lifecycle::WakeAndEnable(const std::vector<Ref<Component>>& components) {
    // Each callback may switch anything, so every turn looks at the flags of that moment.
    for (const Ref<Component>& entry : components) {
        Component* component = entry.Get();
        if (!component || component->_hasWoken || component->_lacksServices) continue;
        if (component->_owner->_isActive && !component->IsDoomed()) Wake(*component);
    }
    for (const Ref<Component>& entry : components) {
        Component* component = entry.Get();
        if (component && component->_hasWoken && !component->_isEnabled && component->IsActiveAndEnabled())
            Enable(*component);
    }
}

// The flag is set first, so an activation from inside OnWake can't wake the component twice. One
// that throws is switched off, which keeps it from being enabled afterwards.
void Lifecycle::Wake(Component& component) {
    component._hasWoken = true;
    try {
        component.OnWake();
    } catch (...) {
        detail::LogCurrentException(Ref<Object>(&component));
        component.SetEnabled(false);
    }
}

// A component that has started goes straight back to its passes, without another OnStart. The
// bookkeeping comes before OnEnable, so that if the callback disables the component, Disable finds
// a complete state to undo.
void Lifecycle::Enable(Component& component) {
    component._isEnabled = true;
    if (component._hasStarted) {
        JoinPasses(component);
    } else if (component._type->Hooks == Hook::None) {
        component._hasStarted = true;  // nothing of it would notice
    } else if (!component._isQueuedToStart) {
        component._isQueuedToStart = true;
        InTurn().Starting.emplace_back(&component);
    }
    Guarded(component, [&] { component.OnEnable(); });
}

// Triggers have no list here, just a new number at each joining: if the latest is 7, this
// component gets 8, even if it had 3 before it was disabled.
void Lifecycle::JoinPasses(Component& component) {
    if (Has(component._type->Hooks, Hook::FixedStep)) InTurn().FixedStep.Add(component, component._stepPlace);
    if (Has(component._type->Hooks, Hook::Update)) InTurn().Update.Add(component, component._updatePlace);
    if (Has(component._type->Hooks, Hook::LateUpdate)) InTurn().LateUpdate.Add(component, component._latePlace);
    if (Has(component._type->Hooks, Hook::Trigger)) component._listensSince = ++InTurn().LatestListener;
}

uint32_t Lifecycle::LatestListener() { return InTurn().LatestListener; }

void Lifecycle::DropFromPasses(Component& component) {
    InTurn().FixedStep.Remove(component._stepPlace);
    InTurn().Update.Remove(component._updatePlace);
    InTurn().LateUpdate.Remove(component._latePlace);
}

// Routines are stopped on disabled components too, since they outlast a disabled component but not
// an inactive object. Only components that were enabled are collected for OnDisable.
void Lifecycle::MarkInactive(SceneObject& object, std::vector<Ref<Component>>& components) {
    object._isActive = false;
    for (const Ptr<Component>& component : object._components) {
        if (component->_isEnabled) components.emplace_back(component);
        component->StopRoutines();
    }
    for (const Ptr<SceneObject>& child : object._children) {
        if (child->_isActive) MarkInactive(*child, components);
    }
}

void Lifecycle::Deactivate(SceneObject& root) {
    std::vector<Ref<Component>> components;
    MarkInactive(root, components);
    for (const Ref<Component>& component : components) {
        // An earlier OnDisable may have reactivated the object or disabled this component already,
        // hence the new look at both flags.
        if (component && component->_isEnabled && !component->_owner->_isActive) Disable(*component);
    }
}

// An entry in the start queue stays there. RunStarts skips it if the component is still disabled,
// and uses it if it was enabled again in the meantime.
void Lifecycle::Disable(Component& component) {
    component._isEnabled = false;
    DropFromPasses(component);
    Guarded(component, [&] { component.OnDisable(); });
}

void Lifecycle::RunStarts() {
    std::vector<Ref<Component>>& starting = InTurn().Starting;
    // The index is needed because OnStart can append to the vector and move its storage, which
    // would break an iterator.
    for (size_t i = 0; i < starting.size(); ++i) {  // it may grow: what becomes due here starts here
        Component* component = starting[i].Get();
        if (!component) continue;
        // Cleared even if the component is skipped as disabled; otherwise the next Enable would
        // take it for queued and it would never start.
        component->_isQueuedToStart = false;
        if (component->_hasStarted || !component->_isEnabled) continue;
        component->_hasStarted = true;
        if (Has(component->_type->Hooks, Hook::Start)) Guarded(*component, [&] { component->OnStart(); });
        // OnStart may have disabled it; then a later Enable does the joining.
        if (component->_isEnabled) JoinPasses(*component);
    }
    starting.clear();
}

void Lifecycle::RunFixedSteps() { InTurn().FixedStep.Run<&Component::OnFixedStep>(); }
void Lifecycle::RunUpdates() { InTurn().Update.Run<&Component::OnUpdate>(); }
void Lifecycle::RunLateUpdates() { InTurn().LateUpdate.Run<&Component::OnLateUpdate>(); }

void Lifecycle::TellChildrenChanged(SceneObject* parent) {
    if (!parent || !parent->_isLive || parent->_isDoomed) return;
    // A copy, because a callback may add or remove components of this very parent; it also keeps
    // them alive during the loop.
    const std::vector<Ptr<Component>> components = parent->_components;
    for (const Ptr<Component>& component : components) {
        if (component->_isEnabled) Guarded(*component, [&] { component->OnChildrenChanged(); });
    }
}

namespace {

template <class Callback>
void TellAll(Callback&& callback) {
    for (const Ref<Component>& component : FindAll<Component>()) {
        if (component && component->IsActiveAndEnabled()) Guarded(*component, [&] { callback(*component); });
    }
}

}  // namespace

void Lifecycle::TellFocus(bool hasFocus) {
    TellAll([&](Component& component) { component.OnFocus(hasFocus); });
}
void Lifecycle::TellPause(bool isPaused) {
    TellAll([&](Component& component) { component.OnPause(isPaused); });
}

// Destruction

/// Everything that dies together.
struct Lifecycle::Batch {
    std::vector<Ptr<SceneObject>> Objects;  // ancestors first
    std::vector<Ptr<Component>> Components;

    void Add(SceneObject& object) {
        Objects.emplace_back(object);
        for (const Ptr<Component>& component : object._components) Components.push_back(component);
        for (const Ptr<SceneObject>& child : object._children) Add(*child);
    }
};

// The whole subtree is marked but only its top is queued. A child doomed earlier has its own
// entry, which DestroyDoomed sorts out.
void Lifecycle::Doom(SceneObject& object) {
    if (object._isDoomed) return;
    InTurn().Doomed.emplace_back(&object);
    const auto mark = [](auto& self, SceneObject& doomed) -> void {
        doomed._isDoomed = true;
        for (const Ptr<SceneObject>& child : doomed._children) self(self, *child);
    };
    mark(mark, object);
    TellChildrenChanged(object._parent);
}

void Lifecycle::Doom(Component& component) {
    if (component.IsDoomed()) return;
    component._isDoomed = true;
    InTurn().Doomed.emplace_back(&component);
    component._owner->Transform().ComponentChanged(component);
}

// Each round takes the queue away, so what callbacks doom meanwhile fills a new one for the next
// round. If child B and then its parent A were doomed, both are queued, but B has a doomed parent
// and enters the batch once, through A.
void Lifecycle::DestroyDoomed() {
    while (!InTurn().Doomed.empty()) {
        const std::vector<Ref<Object>> doomed = std::exchange(InTurn().Doomed, {});
        std::vector<Ptr<SceneObject>> roots;
        Batch batch;
        for (const Ref<Object>& entry : doomed) {
            if (auto* object = dynamic_cast<SceneObject*>(entry.Get())) {
                // Those below another doomed one go with it.
                const bool isTop = !object->_parent || !object->_parent->_isDoomed;
                if (isTop) roots.emplace_back(*object);
            } else if (auto* component = dynamic_cast<Component*>(entry.Get())) {
                // On a doomed object the component is left to Batch::Add, which would otherwise
                // list it twice.
                if (!component->_owner->_isDoomed) batch.Components.emplace_back(*component);
            }
        }
        for (const Ptr<SceneObject>& root : roots) batch.Add(*root);
        End(batch);
    }
}

void Lifecycle::DestroyTrees(std::vector<Ptr<SceneObject>> roots) {
    Batch batch;
    for (const Ptr<SceneObject>& root : roots) batch.Add(*root);
    roots.clear();
    End(batch);
}

// Ends a batch stage by stage, each stage finishing for the whole batch before the next begins:
// flags off, OnDisable, OnDestroy, marking dead, telling, and finally leaving owners and parents.
// So OnDestroy finds no component of the batch still enabled. The batch owns its members
// throughout, which keeps them valid after the last list has let them go.
void Lifecycle::End(Batch& batch) {
    for (const Ptr<SceneObject>& object : batch.Objects) {
        object->_isDoomed = true;
        object->_isActive = false;
        object->_isLive = false;  // from now on nothing here can be switched on
    }
    for (const Ptr<Component>& component : batch.Components) {
        component->StopRoutines();
        if (component->_isEnabled) Disable(*component);
    }
    for (const Ptr<Component>& component : batch.Components) {
        // One that never woke gets no OnDestroy, but it is still marked dead and removed below.
        if (component->_hasWoken) Guarded(*component, [&] { component->OnDestroy(); });
    }

    // All are dead before anybody is told, so that no clean-up meets a half-dead neighbour.
    for (const Ptr<Component>& component : batch.Components) MarkDead(*component);
    for (const Ptr<SceneObject>& object : batch.Objects) MarkDead(*object);
    for (const Ptr<Component>& component : batch.Components) TellDeath(*component);
    for (const Ptr<SceneObject>& object : batch.Objects) TellDeath(*object);

    for (const Ptr<Component>& component : batch.Components) component->_owner->LeaveComponent(*component);
    for (const Ptr<SceneObject>& object : batch.Objects) {
        // Must come before the parent and scene are cleared, as an object with neither stands in
        // no list of siblings.
        if (object->_parent || object->_scene) std::erase(object->Siblings(), object);
        object->_parent = nullptr;
        object->_scene = nullptr;
    }
}

}  // namespace engine
