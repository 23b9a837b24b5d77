/*
 * Keeps the tree of scene objects and the components on them. Parents and scenes own objects
 * through lists of Ptr, while the way up is a plain pointer, and only a top-level object points to
 * its scene. Each change updates the lists and the transform first and then leaves it to Lifecycle
 * to wake, activate or deactivate what the new place demands. Doomed objects stay in the lists for
 * a while, so counts, indices and searches step over them.
 */
#include "engine/objects/SceneObject.h"

#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timers.h"

namespace engine {

namespace {

/// What a component answers with as its owner when it outlives that: a running task may still ask.
SceneObject& LostOwner() {
    // Never freed, so a component that outlives its owner has a valid object to point to for the
    // rest of the run.
    static SceneObject& lost = *new SceneObject("Lost");
    return lost;
}

}  // namespace

CALLABLE(SceneObject, SetActive);

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {
    const auto transform = New<engine::Transform>();
    // Must be set before Attach, which would otherwise take this transform for a replacement and
    // dereference the null pointer to the old one.
    _transform = transform.Get();
    Attach(transform, componentTypeOf<engine::Transform>);
}

SceneObject::~SceneObject() {
    // A Ptr or a running call elsewhere can keep a component beyond this object; its way back must
    // not dangle.
    for (const Ptr<Component>& component : _components) component->_owner = &LostOwner();
}

// The caller has to keep the component alive: the list's Ptr goes in the middle, and the component
// is still used after that.
void SceneObject::LeaveComponent(Component& component) {
    component._owner = &LostOwner();
    std::erase_if(_components, [&](const Ptr<Component>& entry) { return entry.Get() == &component; });
    _transform->ComponentChanged(component);
}

void SceneObject::Attach(Ptr<Component> component, const ComponentType& type) {
    // Owner and type come first, so that OnAttached can already rely on them.
    component->_owner = this;
    component->_type = &type;
    if (auto* transform = dynamic_cast<engine::Transform*>(component.Get()); transform && transform != _transform) {
        // Interface elements have a transform of their own kind, which takes the plain one's place.
        const Ptr<Component> old(*_transform);
        // The Ptr above keeps the old transform alive after it leaves the list, until the new one
        // has replaced it. The new one goes to the front, where the first one stood.
        _transform = transform;
        std::erase(_components, old);
        _components.insert(_components.begin(), component);
        transform->Replace(static_cast<engine::Transform&>(*old));
        old->_owner = &LostOwner();
    } else {
        _components.push_back(component);
    }
    component->OnAttached();
    _transform->ComponentChanged(*component);
    // On an inactive object or a template the component is only stored.
    if (_isActive) Lifecycle::WakeAndEnable({Ref<Component>(component)});
}

void SceneObject::SetLayer(int layer) {
    // Tested before the cast, which could turn a large number into a valid layer. A refused number
    // leaves the old layer in place.
    if (layer < 0 || layer > 31) {
        Log::Error("A layer is a number from 0 to 31, not " + std::to_string(layer), Ref<Object>(this));
        return;
    }
    _layer = static_cast<int8_t>(layer);
}

void SceneObject::SetActive(bool active) {
    if (_isActiveSelf == active) return;
    // The own flag is kept even when nothing can follow from it yet. Below an inactive parent,
    // SetActive(true) changes only this flag, and the object stays inactive.
    _isActiveSelf = active;
    if (!_isLive || _isDoomed || (_parent && !_parent->_isActive)) return;
    active ? Lifecycle::Activate(*this) : Lifecycle::Deactivate(*this);
}

// Needs a parent or a scene; callers test for that first, as a loose tree has neither.
std::vector<Ptr<SceneObject>>& SceneObject::Siblings() const { return _parent ? _parent->_children : _scene->_roots; }

Ref<SceneObject> SceneObject::Root() {
    SceneObject* root = this;
    while (root->_parent) root = root->_parent;
    return Ref<SceneObject>(root);
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    std::vector<Ref<SceneObject>> children;
    children.reserve(_children.size());
    for (const Ptr<SceneObject>& child : _children) {
        if (!child->_isDoomed) children.emplace_back(child);
    }
    return children;
}

int SceneObject::ChildCount() const {
    return static_cast<int>(std::ranges::count_if(_children, [](const auto& child) { return !child->_isDoomed; }));
}

// An object counts as below itself, which is how SetParent also refuses the object as its own
// parent.
bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    const SceneObject* object = this;
    while (object && object != &ancestor) object = object->_parent;
    return object != nullptr;
}

// Expects an object without a place: it isn't taken out of any earlier list.
void SceneObject::JoinAsleep(SceneObject& parent) {
    _parent = &parent;
    parent._children.emplace_back(*this);
    _transform->ParentChanged();
}

void SceneObject::SetParent(const Ref<SceneObject>& parent, KeepWorld keep) {
    SceneObject* next = parent.Get();
    // An empty reference asks for the top level; one that was set but whose target is dead is a
    // mistake and must not move the object there.
    if (parent.IsSet() && !next) {
        Log::Error("The new parent of " + _name + " is missing", Ref<Object>(this));
        return;
    }
    if (next && next->IsBelow(*this)) {
        Log::Error(_name + " can't be put below itself", Ref<Object>(this));
        return;
    }
    // Leaving the old list may drop the last other Ptr; this one keeps the object alive until it
    // is in the new list.
    const Ptr<SceneObject> self(*this);
    SceneObject* old = _parent;
    Scene* scene = _scene;
    // Only the top of a tree knows the scene, so an object two levels down finds it after two
    // steps up.
    for (const SceneObject* object = this; object && !scene; object = object->_parent) scene = object->_scene;
    // A live tree without a scene at its top goes to the scene for new objects; a part of a
    // template just becomes a loose tree.
    if (!next && !scene && old) scene = _isLive ? &Scene::ForNewObjects() : nullptr;

    // The pose has to be read while the old parent still counts. Likewise Siblings() goes by the
    // current fields: the erase must precede their change and the insertion must follow it.
    const WorldPose pose = _transform->KeepPose();
    if (_parent || _scene) std::erase(Siblings(), self);
    _parent = next;
    _scene = next ? nullptr : scene;
    if (_parent || _scene) Siblings().push_back(self);
    _transform->ParentChanged();
    if (keep == KeepWorld::Yes) _transform->RestorePose(pose);

    if (old != next) {
        Lifecycle::TellChildrenChanged(old);
        Lifecycle::TellChildrenChanged(next);
    }
    // Comes last, because waking can run callbacks, and these should find the object in its final
    // place.
    FollowParentState();
}

void SceneObject::FollowParentState() {
    const bool isLive = _parent ? _parent->_isLive : _scene != nullptr;
    // An object that wasn't live yet is awakened; a live one only follows a change of activity.
    // Moved below an inactive parent, for instance, an active object is deactivated.
    if (isLive && !_isLive) return Lifecycle::Awaken(*this);
    if (!_isLive) return;
    const bool isActive = _isActiveSelf && (!_parent || _parent->_isActive);
    if (isActive && !_isActive) {
        Lifecycle::Activate(*this);
    } else if (!isActive && _isActive) {
        Lifecycle::Deactivate(*this);
    }
}

void SceneObject::DetachChildren() {
    // SetParent takes the child out of the list, so the loop runs over a copy. The test is for
    // children that died through an earlier move.
    for (const Ref<SceneObject>& child : Children()) {
        if (child) child->SetParent({}, KeepWorld::Yes);
    }
}

int SceneObject::SiblingIndex() const {
    int index = 0;
    if (!_parent && !_scene) return index;
    for (const Ptr<SceneObject>& sibling : Siblings()) {
        if (sibling.Get() == this) break;
        if (!sibling->_isDoomed) ++index;
    }
    return index;
}

void SceneObject::SetSiblingIndex(int index) {
    if ((!_parent && !_scene) || SiblingIndex() == index) return;
    const Ptr<SceneObject> self(*this);
    std::vector<Ptr<SceneObject>>& siblings = Siblings();
    std::erase(siblings, self);
    auto place = siblings.begin();
    // Counts living siblings only. With A, a doomed B, C and D, moving D to 1 passes A, skips B
    // and stops at C, so D lands between B and C. Negative numbers mean the front, too large ones
    // the end.
    for (int before = std::max(index, 0); place != siblings.end(); ++place) {
        if ((*place)->_isDoomed) continue;
        if (before-- == 0) break;
    }
    siblings.insert(place, self);
    if (_parent) _parent->_transform->ChildOrderChanged();
}

void SceneObject::SetLast() {
    if (!_parent && !_scene) return;
    const auto& siblings = Siblings();
    // The count includes the object itself: among four living siblings the last index is 3.
    SetSiblingIndex(static_cast<int>(std::ranges::count_if(siblings, [](const auto& s) { return !s->_isDoomed; })) - 1);
}

Ref<SceneObject> SceneObject::FindBelow(std::string_view name, Inactive inactive) {
    // Cuts off the whole branch: nothing below a doomed object is found, nor below an inactive one
    // unless those are included.
    if (_isDoomed || (inactive == Inactive::Skip && !CountsAsActive())) return {};
    if (_name == name) return Ref<SceneObject>(this);
    for (const Ptr<SceneObject>& child : _children) {
        if (const Ref<SceneObject> found = child->FindBelow(name, inactive)) return found;
    }
    return {};
}

Ref<SceneObject> CreateObject(std::string name) {
    const auto object = New<SceneObject>(std::move(name));
    Scene::ForNewObjects().Add(object);
    Lifecycle::Awaken(*object);
    return object;
}

// A missing target, or an Object of another kind, is ignored.
void Destroy(const Ref<Object>& target) {
    if (auto* object = dynamic_cast<SceneObject*>(target.Get())) {
        Lifecycle::Doom(*object);
    } else if (auto* component = dynamic_cast<Component*>(target.Get())) {
        Lifecycle::Doom(*component);
    }
}

void DestroyAfter(const Ref<SceneObject>& target, float seconds) {
    if (SceneObject* object = target.Get()) After(seconds, Bind(object, [object] { Destroy(Ref<Object>(object)); }));
}

// The Ptr in the list keeps the target's memory until the call is over.
void DestroyNow(SceneObject& target) { Lifecycle::DestroyTrees({Ptr<SceneObject>(target)}); }

void DestroyChildren(SceneObject& target) {
    const std::vector<Ref<SceneObject>> children = target.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) Destroy(*child);
}

}  // namespace engine
