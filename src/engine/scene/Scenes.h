#pragma once

#include "engine/events/Event.h"
#include "engine/tasks/Waits.h"

namespace engine {

class Container;
class Scene;
class SceneObject;

/// One change of scenes under way. Reading and checking go on while the old scene runs.
class SceneLoad final : public Object {
public:
    explicit SceneLoad(std::string name) : _name(std::move(name)) {}
    const std::string& Name() const { return _name; }

    /// Up to 0.9 while activation is held, 1 when done.
    float Progress() const;
    /// The change happens at the beginning of a later frame, as soon as reading is finished.
    void Activate() { _isActivated = true; }
    /// Leaves the old scene running. False if it is too late for that.
    bool Cancel();
    bool IsDone() const { return _stage == Stage::Done; }
    bool Failed() const { return _stage == Stage::Failed; }

private:
    friend class Scenes;
    enum class Stage { Reading, Ready, Done, Failed };

    std::string _name;
    Ptr<Scene> _scene;
    Stage _stage = Stage::Reading;
    bool _isActivated = false;
};

/// One scene is active; beside it live the persistent objects.
class Scenes {
public:
    static bool Exists(std::string_view name);
    /// Replaces the active scene, which stays untouched until the new one was read without a fault. None, with an error
    /// line, for an unknown name and while another load is running.
    static Ptr<SceneLoad> LoadAsync(std::string_view name);
    static std::string_view ActiveName();
    static Container& ActiveContainer();

    /// Raised at every change, after the old scene's services were disposed and before anything of the next is
    /// injected.
    static Event<std::string_view> OnUnloaded;

    /// For top-level objects that use no services of their scene.
    static void KeepAcrossLoads(SceneObject& root);
    static void MoveToActiveScene(SceneObject& root);

    /// A scene that code builds: for tests and tools. It hides a file of the same name.
    static void Define(std::string name, std::function<void(Scene&)> build);

    // For the frame loop and the application.
    static void ChangeIfDue();
    static void Close();
    static void Reset();

private:
    static void Read(SceneLoad& load);
    static void Begin(SceneLoad& load);
};

}  // namespace engine
