#pragma once

#include "engine/objects/ComponentType.h"

namespace engine {

class Scene;
class Transform;

enum class Inactive { Skip, Include };
/// Whether a new parent leaves the pose in the world, or the local values.
enum class KeepWorld { No, Yes };

/// A thing of a scene: a place in the hierarchy that carries components. Owned by its parent or its scene; everybody
/// else refers to it with Ref. A template is the same tree without a scene: its components hold data and never wake.
///
/// Look-ups leave out what was destroyed in this frame. They take a class, a base class or an interface.
class SceneObject final : public Object {
public:
    /// For files and code that build a tree before it joins a scene; all others call CreateObject.
    explicit SceneObject(std::string name);
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    bool HasTag(std::string_view tag) const { return _tag == tag; }
    int Layer() const { return _layer; }
    /// This object's alone, not its children's.
    void SetLayer(int layer);

    /// Wakes, enables or disables the whole subtree before it returns.
    void SetActive(bool active);
    bool IsActiveSelf() const { return _isActiveSelf; }
    bool IsActive() const { return _isActive; }
    /// How often that began. For components that must know, although they were disabled meanwhile.
    uint32_t Activations() const { return _activations; }
    /// False for templates, and for a tree that is still being built.
    bool IsInScene() const { return _isLive; }
    /// Destroyed in this frame, or part of something that was.
    bool IsDoomed() const { return _isDoomed; }

    Ref<SceneObject> Parent() const { return Ref<SceneObject>(_parent); }
    Ref<SceneObject> Root();
    /// A copy of the list, so that a loop over it may destroy, add and move objects.
    std::vector<Ref<SceneObject>> Children() const;
    int ChildCount() const;
    bool IsBelow(const SceneObject& ancestor) const;
    /// None: the top level of the object's scene. Goes to the end of the children. Refused with an error line for the
    /// object itself and for its descendants.
    void SetParent(const Ref<SceneObject>& parent, KeepWorld keep);
    void DetachChildren();
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast();

    engine::Transform& Transform() const { return *_transform; }

    /// On an active object the component wakes and is enabled inside the call; it isn't injected.
    template <class T>
    Ref<T> Add() {
        auto component = New<T>();
        Attach(component, componentTypeOf<T>);
        return component;
    }
    /// On this object alone, whether it is active or not.
    template <class T>
    Ref<T> Get() const {
        for (const Ptr<Component>& component : _components) {
            if (T* found = component->IsDoomed() ? nullptr : As<T>(*component)) return Ref<T>(found);
        }
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetAll() const {
        std::vector<Ref<T>> found;
        CollectHere(found);
        return found;
    }
    template <class T>
    Ref<T> GetOrAdd() {
        const Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    /// This object first, then depth first in the order of children.
    template <class T>
    Ref<T> GetBelow(Inactive inactive = Inactive::Skip) const {
        if (_isDoomed || (inactive == Inactive::Skip && !CountsAsActive())) return {};
        if (const Ref<T> found = Get<T>()) return found;
        for (const Ptr<SceneObject>& child : _children) {
            if (const Ref<T> found = child->GetBelow<T>(inactive)) return found;
        }
        return {};
    }
    template <class T>
    std::vector<Ref<T>> GetAllBelow(Inactive inactive = Inactive::Skip) const {
        std::vector<Ref<T>> found;
        CollectBelow(found, inactive);
        return found;
    }
    /// This object first, then its parents.
    template <class T>
    Ref<T> GetAbove(Inactive inactive = Inactive::Skip) const {
        for (const SceneObject* object = this; object; object = object->_parent) {
            if (inactive == Inactive::Skip && !object->CountsAsActive()) continue;
            if (const Ref<T> found = object->Get<T>()) return found;
        }
        return {};
    }
    /// By exact name, below this object or itself.
    Ref<SceneObject> FindBelow(std::string_view name, Inactive inactive = Inactive::Skip);

    /// Adds a component that a registry or a copy made. It wakes inside the call if the object is active.
    void Attach(Ptr<Component> component, const ComponentType& type);
    /// Goes below a parent without waking, for a tree that isn't finished yet.
    void JoinAsleep(SceneObject& parent);
    /// All components, in their order on the object.
    const std::vector<Ptr<Component>>& Components() const { return _components; }

    /// Without a copy of the list, for work that neither adds nor moves children.
    template <class Visitor>
    void ForEachChild(Visitor&& visit) const {
        for (const Ptr<SceneObject>& child : _children) visit(*child);
    }
    template <class T>
    void CollectBelow(std::vector<Ref<T>>& found, Inactive inactive) const {
        if (_isDoomed || (inactive == Inactive::Skip && !CountsAsActive())) return;
        CollectHere(found);
        for (const Ptr<SceneObject>& child : _children) child->CollectBelow(found, inactive);
    }

private:
    friend struct Lifecycle;
    friend class Scene;

    template <class T>
    static T* As(Component& component) {
        if constexpr (std::is_same_v<T, Component>) {
            return &component;
        } else {
            return dynamic_cast<T*>(&component);
        }
    }
    template <class T>
    void CollectHere(std::vector<Ref<T>>& found) const {
        for (const Ptr<Component>& component : _components) {
            if (T* match = component->IsDoomed() ? nullptr : As<T>(*component)) found.emplace_back(match);
        }
    }
    /// Templates have no hierarchy that is active: there the own flags decide.
    bool CountsAsActive() const { return _isLive ? _isActive : _isActiveSelf; }
    std::vector<Ptr<SceneObject>>& Siblings() const;
    /// Wakes or sleeps after the object came to another place.
    void FollowParentState();
    void LeaveComponent(Component& component);

    std::string _name;
    std::string _tag = "Untagged";
    std::vector<Ptr<Component>> _components;
    std::vector<Ptr<SceneObject>> _children;
    SceneObject* _parent = nullptr;
    engine::Scene* _scene = nullptr;
    engine::Transform* _transform = nullptr;
    uint32_t _activations = 0;
    int8_t _layer = 0;
    bool _isActiveSelf = true;
    bool _isActive = false;
    bool _isLive = false;
    bool _isDoomed = false;
};

/// At the top level of the active scene; before the first scene among the persistent objects.
Ref<SceneObject> CreateObject(std::string name);

/// In the active scene and among the persistent objects, in hierarchy order.
template <class T>
std::vector<Ref<T>> FindAll(Inactive inactive = Inactive::Skip);
template <class T>
Ref<T> Find(Inactive inactive = Inactive::Skip);

/// A scene object with all below it, or one component, at the end of this frame. Until then its callbacks and routines
/// run and references read it; look-ups, layout, drawing and physics leave it out from the call on.
void Destroy(const Ref<Object>& target);
/// Game time; the earliest request wins.
void DestroyAfter(const Ref<SceneObject>& target, float seconds);
/// Never from a callback of that object.
void DestroyNow(SceneObject& target);
/// Direct children, last to first.
void DestroyChildren(SceneObject& target);

namespace detail {
/// Roots of the active scene, then the persistent ones.
std::vector<Ref<SceneObject>> AllRoots();
}  // namespace detail

template <class T>
std::vector<Ref<T>> FindAll(Inactive inactive) {
    std::vector<Ref<T>> found;
    for (const Ref<SceneObject>& root : detail::AllRoots()) root->CollectBelow(found, inactive);
    return found;
}

template <class T>
Ref<T> Find(Inactive inactive) {
    for (const Ref<SceneObject>& root : detail::AllRoots()) {
        if (const Ref<T> found = root->GetBelow<T>(inactive)) return found;
    }
    return {};
}

}  // namespace engine
