/*
 * Keeps the top-level objects of each scene, and which scene is active. Trees enter through Add,
 * which also sets their way back to the scene; Adopt first takes an object out of its old place.
 */
#include "engine/scene/Scene.h"

#include "engine/objects/Lifecycle.h"

namespace engine {

namespace {
Ptr<Scene>& ActivePtr() {
    static Ptr<Scene> active;
    return active;
}
}  // namespace

Scene* Scene::Active() { return ActivePtr().Get(); }

Scene& Scene::Persistent() {
    static const Ptr<Scene> persistent = New<Scene>("Persistent");
    return *persistent;
}

Scene& Scene::ForNewObjects() { return Active() ? *Active() : Persistent(); }

void Scene::SetActive(Ptr<Scene> scene) { ActivePtr() = std::move(scene); }

void Scene::Add(Ptr<SceneObject> root) {
    root->_scene = this;
    _roots.push_back(std::move(root));
}

void Scene::Adopt(SceneObject& object) {
    // Erasing the object from its siblings could drop its last owner before Add takes it.
    const Ptr<SceneObject> keep(object);
    // An object with neither parent nor scene stands in no list yet.
    if (object._parent || object._scene) std::erase(object.Siblings(), keep);
    object._parent = nullptr;
    Add(keep);
}

void Scene::DestroyAll() {
    while (!_roots.empty()) Lifecycle::DestroyTrees(_roots);
}

std::vector<Ref<SceneObject>> Scene::Roots() const {
    std::vector<Ref<SceneObject>> roots;
    for (const Ptr<SceneObject>& root : _roots) {
        // A doomed object can still stand in the list, but callers don't get it.
        if (!root->IsDoomed()) roots.emplace_back(root);
    }
    return roots;
}

std::vector<Ref<SceneObject>> detail::AllRoots() {
    std::vector<Ref<SceneObject>> roots;
    if (const Scene* active = Scene::Active()) roots = active->Roots();
    for (Ref<SceneObject>& root : Scene::Persistent().Roots()) roots.push_back(std::move(root));
    return roots;
}

}  // namespace engine
