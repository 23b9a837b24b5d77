/*
 * Clones a tree of scene objects in two phases. The first builds the new objects and components,
 * noting pairs of source id and copy along with the records whose fields are still to be copied;
 * the second sorts the pairs and copies the fields, so that a reference can be turned to its copy
 * wherever in the tree that stands. CopyTree then puts the sleeping result below a parent or into
 * a scene, places it, injects it if there is an injector, and wakes it last.
 */
#include "engine/objects/Instantiate.h"

#include "engine/container/Container.h"
#include "engine/data/RecordCopier.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

class TreeCopier final : public RecordCopier {
public:
    Ptr<SceneObject> Copy(const SceneObject& source) {
        Ptr<SceneObject> copy = CopyObjects(source);
        // CounterpartOf searches by halves, so the pairs must be in order before the first field
        // is copied.
        std::ranges::sort(_pairs, {}, &Pair::SourceId);
        // Only now does every reference find its counterpart.
        for (size_t i = 0; i < _fields.size(); ++i) {
            const auto& [type, from, to] = _fields[i];
            CopyFields(*type, from, to);
        }
        // Runs after the fields of the whole tree are set, so OnLoaded can read neighbours as
        // well.
        for (const Ref<Component>& component : _components) component->OnLoaded();
        return copy;
    }

    // With pairs for ids 12, 15 and 20, target 15 gives its copy; target 17 lands on 20, differs,
    // and comes back itself, which keeps outside references shared. The target must not be null.
    Object* CounterpartOf(Object* target) override {
        const auto found = std::ranges::lower_bound(_pairs, target->InstanceId(), {}, &Pair::SourceId);
        return found != _pairs.end() && found->SourceId == target->InstanceId() ? found->Copy : target;
    }

private:
    struct Pair {
        int32_t SourceId;
        Object* Copy;
    };
    struct FieldsToCopy {
        const TypeDescription* Type;
        const void* From;
        void* To;
    };

    Ptr<SceneObject> CopyObjects(const SceneObject& source) {
        auto copy = New<SceneObject>(source.Name());
        copy->SetTag(source.Tag());
        copy->SetLayer(source.Layer());
        if (!source.IsActiveSelf()) copy->SetActive(false);
        _pairs.push_back({source.InstanceId(), copy.Get()});
        for (const Ptr<Component>& component : source.Components()) {
            if (component->IsDoomed()) continue;
            AddComponent(*component, *copy);
        }
        // A child joins when its own subtree is complete; doomed ones are left out with all below
        // them.
        source.ForEachChild([&](const SceneObject& child) {
            if (!child.IsDoomed()) CopyObjects(child)->JoinAsleep(*copy);
        });
        return copy;
    }

    void AddComponent(const Component& source, SceneObject& owner) {
        const ComponentType& type = source.Type();
        if (!type.Create) throw std::logic_error("A component without a default constructor can't be copied");
        // A class derived from Transform fails the typeid test and is created and attached like
        // other components.
        const bool isTransform = &source.Owner().Transform() == &source;
        // The plain transform is there already.
        const Ptr<Component> copy =
            isTransform && typeid(source) == typeid(Transform) ? Ptr<Component>(owner.Transform()) : type.Create();
        if (copy.Get() != &owner.Transform()) owner.Attach(copy, type);
        copy->SetEnabled(source.Enabled());
        _pairs.push_back({source.InstanceId(), copy.Get()});
        _components.emplace_back(copy);
        // Notes addresses only; Copy moves the values later.
        if (type.Fields)
            _fields.push_back({type.Fields(), type.Record(const_cast<Component&>(source)), type.Record(*copy)});
    }

    std::vector<Pair> _pairs;
    std::vector<FieldsToCopy> _fields;
    std::vector<Ref<Component>> _components;
};

void Place(SceneObject& copy, const Placement& placement) {
    if (placement.Position) copy.Transform().SetPosition(*placement.Position);
    if (placement.Rotation) copy.Transform().SetRotation(*placement.Rotation);
}

}  // namespace

Ptr<SceneObject> detail::CopyAsleep(const SceneObject& source) { return TreeCopier().Copy(source); }

// For a component the whole tree of its owner is copied, and the result is that component's copy.
// Anything but a component or scene object gives an empty reference.
Ref<Object> detail::CopyTree(const Object& source, const Placement& placement, Container* injector) {
    const auto* component = dynamic_cast<const Component*>(&source);
    const auto* root = component ? &component->Owner() : dynamic_cast<const SceneObject*>(&source);
    if (!root) return {};

    TreeCopier copier;
    const Ptr<SceneObject> copy = copier.Copy(*root);
    Object* counterpart = copier.CounterpartOf(const_cast<Object*>(&source));

    // It joins the hierarchy asleep, so that it is placed and injected before anything of it wakes.
    if (placement.Parent) {
        copy->JoinAsleep(*placement.Parent);
    } else {
        const bool survives = injector && injector == &ProjectContainer();
        (survives ? Scene::Persistent() : Scene::ForNewObjects()).Add(copy);
    }
    // Position and rotation are world values, so the parent must be set by now.
    Place(*copy, placement);
    if (injector) injector->Inject(*copy);
    Lifecycle::Awaken(*copy);
    return Ref<Object>(counterpart);
}

}  // namespace engine
