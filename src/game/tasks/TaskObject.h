#pragma once

#include "game/rendering/highlight/HighlightController.h"
#include "game/tasks/ITaskObjectsRegistry.h"

namespace game {

class IArrowTaskConfigProvider;

/// Marks a thing of the scene that tasks lead to. Each kind (tasks/objects) reads the id of its thing when it wakes,
/// and is found under it as long as it lives.
class TaskObject : public Component, public ISceneTaskObject {
public:
    struct Services : Dependencies {
        Optional<SoundHandler> Sound;
        Optional<ITaskObjectsRegistry> Registry;
        Optional<IHighlightTaskConfigProvider> HighlightConfig;
        Optional<IHighlightWarmupService> HighlightWarmup;
        Optional<IArrowTaskConfigProvider> ArrowConfig;
        Optional<PlayerCharacterController> Hero;
    };
    void Construct(Services services) { this->services = std::move(services); }

    /// It glows, with a sound.
    void Show() override;
    // What designers leave out is the object itself; the pointer also finds a child "ArrowPoint".
    Ref<Transform> GetCameraTarget() const override { return TargetOrSelf(_cameraTarget); }
    Ref<Transform> GetPathTarget() const override { return TargetOrSelf(_pathTarget); }
    Ref<Transform> GetPointerTarget() const override { return TargetOrSelf(_pointerTarget); }

    void OnWake() override;
    void OnDestroy() override { Unregister(); }
    void FillUnset() override;

protected:
    virtual void Register() = 0;
    virtual void Unregister() = 0;

    Services services;

private:
    Ref<Transform> TargetOrSelf(const Ref<Transform>& target) const;

    Optional<Transform> _cameraTarget;
    Optional<Transform> _pathTarget;
    Optional<Transform> _pointerTarget;
    Optional<HighlightEffect> _highlightEffect;
    HighlightController _highlightController;
    DECLARE_REFLECTION(TaskObject)
};

/// One over which arrows can hang.
class PointerTaskObject : public TaskObject {
public:
    virtual void ShowPointer() = 0;
    virtual void HidePointer() = 0;
    REFLECT_DERIVED(PointerTaskObject, TaskObject)
};

/// What most kinds are: they mark one component, which designers need to name only if it isn't on the object or below.
template <class Kind, class Thing, class Base = TaskObject>
class TaskObjectOf : public Base {
public:
    void FillUnset() override {
        Base::FillUnset();
        if (!_thing) _thing = this->Owner().template GetBelow<Thing>(Inactive::Include);
    }

protected:
    const Ref<Thing>& Marked() const { return _thing; }
    void Register() override {
        if (this->services.Registry) this->services.Registry->Register(static_cast<Kind&>(*this));
    }
    void Unregister() override {
        if (this->services.Registry) this->services.Registry->Unregister(static_cast<Kind&>(*this));
    }

private:
    Ref<Thing> _thing;

public:
    REFLECT_DERIVED(TaskObjectOf, Base, _thing)
};

}  // namespace game
