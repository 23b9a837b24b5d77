#pragma once

#include "engine/objects/Object.h"
#include "engine/tasks/Routine.h"

namespace engine {

class Collider;
class SceneObject;
struct ComponentType;

/// The hooks that a component class overrides. Whatever it leaves alone costs nothing in a frame.
enum class Hook : uint16_t {
    None = 0,
    Start = 1,
    FixedStep = 2,
    Update = 4,
    LateUpdate = 8,
    Trigger = 16,
    Visibility = 32,
    Focus = 64,
    RectChanged = 128
};
constexpr Hook operator|(Hook a, Hook b) { return static_cast<Hook>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr bool Has(Hook hooks, Hook hook) { return (static_cast<int>(hooks) & static_cast<int>(hook)) != 0; }

/// Behaviour on a scene object. The order of the callbacks:
///
///   Construct          injection of services; also on inactive objects, before anything of the scene wakes. If it
///                      fails, none of the others is called
///   OnWake             once, when the object is active in the hierarchy for the first time, also if disabled
///   OnEnable/Disable   each time "active and enabled" turns true or false
///   OnStart            once, before the first step or update in which it is active and enabled; all components of a
///                      scene have woken and been enabled before any of them starts
///   OnFixedStep, OnUpdate, OnLateUpdate    after OnStart, while active and enabled
///   OnDestroy          once, after OnDisable, only if OnWake ran
///
/// Public operations may be called on components that have never woken: they must work with what the constructor, the
/// data and Construct gave. What a callback throws is logged, and all others go on.
class Component : public Object {
public:
    Component() = default;
    ~Component() override;

    SceneObject& Owner() const { return *_owner; }
    /// False only before the component was added to an object.
    bool HasOwner() const { return _owner != nullptr; }
    bool Enabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    /// The object is active in the hierarchy and the component enabled.
    bool IsActiveAndEnabled() const;
    /// Destroyed in this frame: it lives on until the frame's end, but nobody finds it any more.
    bool IsDoomed() const;
    bool HasStarted() const { return _hasStarted; }
    /// A number that grows from one listener to the next: when the component, active, enabled and started, began to
    /// hear of triggers the last time. 0 for one that doesn't ask for them.
    uint32_t ListensSince() const { return _listensSince; }
    const ComponentType& Type() const { return *_type; }

    /// Runs the first part inside the call. It ends when the object is deactivated or dies, but not when only the
    /// component is disabled. On an inactive object nothing starts, and an error is logged.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutine(const RoutineHandle& routine) { routine.Stop(); }
    void StopRoutines();

    /// It has its owner, long before it wakes: for classes that need a certain neighbour.
    virtual void OnAttached() {}
    virtual void OnWake() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFixedStep() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    /// A direct child was added or removed.
    virtual void OnChildrenChanged() {}
    /// The application got or lost the focus, or was paused or resumed.
    virtual void OnFocus(bool hasFocus) {}
    virtual void OnPause(bool isPaused) {}
    /// Beside a trigger collider: somebody came in, or went.
    virtual void OnTriggerEnter(Collider& other) {}
    virtual void OnTriggerExit(Collider& other) {}
    /// Of the renderers on the object; disabled components hear these too.
    virtual void OnBecameVisible() {}
    virtual void OnBecameInvisible() {}
    /// The rectangle has another size than at the last report. Comes from the layout pass.
    virtual void OnRectChanged() {}

    /// What the registry keeps about each component class.
    template <class T>
    static const ComponentType& FactsFor();

    /// Called once after the fields were set from a file or copied from a template.
    virtual void OnLoaded() {}
    /// Sets what the file left unset, for templates once and not for each copy.
    virtual void FillUnset() {}

private:
    friend class SceneObject;
    friend struct Lifecycle;
    friend class Container;

    SceneObject* _owner = nullptr;
    const ComponentType* _type = nullptr;
    detail::LinkList* _routines = nullptr;  // made with the first routine
    bool _enabled = true;
    bool _hasWoken = false;
    bool _isEnabled = false;  // OnEnable was the last of the two to be called
    bool _hasStarted = false;
    bool _isDoomed = false;
    bool _isInjected = false;
    bool _lacksServices = false;  // never wakes: each of its callbacks could rely on them
    bool _isQueuedToStart = false;
    uint32_t _listensSince = 0;
    int _updatePlace = -1;  // places in the lists of the frame loop
    int _latePlace = -1;
    int _stepPlace = -1;
};

}  // namespace engine

// Component classes are told apart by what they override; that needs the complete class above.
#include "engine/objects/ComponentType.h"
