#pragma once

#include "engine/scene/Scene.h"
#include "engine/scene/Scenes.h"
#include "engine/time/FrameLoop.h"

namespace engine {

/// Ends the program that runs in this process and forgets all that a new one wouldn't know. The clocks begin anew;
/// files and the date stay.
void EndProgram();

/// One object with all below it, as it would stand in the running scene's file. It gets the scene's services, and its
/// installers add to them.
Ref<SceneObject> Build(std::string_view json);

/// A small world for one test: real services, no screen, and a clock that only the test moves. Everything is fresh at
/// the beginning and must be gone at the end.
///
///     TestWorld world;
///     const auto hero = world.Spawn<HeroMovement>("Hero");
///     world.Step(0.5f);
class TestWorld {
public:
    /// The project's bindings, if the test needs any.
    explicit TestWorld(const std::function<void(Container&)>& install = {});
    ~TestWorld();
    TestWorld(const TestWorld&) = delete;
    TestWorld& operator=(const TestWorld&) = delete;

    /// Frames of 1/60 s until the time has passed.
    void Step(float seconds);
    /// One frame of exactly this length.
    void Frame(double seconds = 1.0 / 60);
    /// False when the condition didn't come true within so many seconds.
    bool StepUntil(const std::function<bool()>& condition, float atMost = 10);

    /// An object in the running scene with one component.
    template <class T>
    Ref<T> Spawn(std::string name) {
        return CreateObject(std::move(name))->Add<T>();
    }
    Ref<SceneObject> Build(std::string_view json) { return engine::Build(json); }
    /// Changes to a scene that code builds, and runs the frame in which it begins.
    void Enter(std::string name, std::function<void(Scene&)> build);

    Ptr<FrameLoop> Loop;
};

}  // namespace engine
