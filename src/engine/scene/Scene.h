#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

/// What a scene brings besides its objects, such as fog and sky. Takes effect after the old scene's services were
/// disposed.
class SceneSettings : public Object {
public:
    virtual void Apply() const = 0;
};

/// The trees of one scene. One scene is active; beside it live the persistent objects, which survive scene changes.
class Scene final : public Object {
public:
    explicit Scene(std::string name) : _name(std::move(name)) {}
    const std::string& Name() const { return _name; }

    /// Null before the first scene and during a change.
    static Scene* Active();
    static Scene& Persistent();
    /// Where new top-level objects go: the active scene, or the persistent objects when there is none.
    static Scene& ForNewObjects();
    /// The old one must have been emptied.
    static void SetActive(Ptr<Scene> scene);

    /// Takes an object out of wherever it stands to the end of this scene's top level.
    void Adopt(SceneObject& object);
    /// Adds a finished tree without waking it.
    void Add(Ptr<SceneObject> root);
    /// Ends all objects, also those that their ends create.
    void DestroyAll();
    std::vector<Ref<SceneObject>> Roots() const;

    /// May be none.
    Ptr<SceneSettings> Settings;

private:
    friend class SceneObject;
    std::string _name;
    std::vector<Ptr<SceneObject>> _roots;
};

}  // namespace engine
