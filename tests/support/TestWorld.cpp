/*
 * Runs the engine for one test on a virtual clock and clears the state of the process afterwards.
 * The constructor installs the bindings, creates the services from them and enters an empty scene;
 * after that, time passes through Frame, which Step and StepUntil repeat.
 */
#include "support/TestWorld.h"

#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/audio/AudioListener.h"
#include "engine/http/HttpClient.h"
#include "engine/objects/Layers.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scene/Application.h"
#include "engine/time/ClockControl.h"

namespace engine {

void EndProgram() {
    Application::End();
    HttpClient::Instead = nullptr;  // it may refer to what ends with the test
    Scenes::Reset();
    ResetEventHolders();
    AudioListener::Reset();
    Layers::Reset();
    detail::ClockControl::Reset();
}

Ref<SceneObject> Build(std::string_view json) {
    const JsonDocument document(json);
    TreeReader reader(document);
    const Ptr<SceneObject> tree = reader.ReadTree(document.Root());
    reader.Finish();
    Scene::ForNewObjects().Add(tree);
    BuildContainer(Scenes::ActiveContainer(), {tree});
    // Waking comes last, when the tree is in its scene and has its services.
    Lifecycle::Awaken(*tree);
    return tree;
}

TestWorld::TestWorld(const std::function<void(Container&)>& install) {
    detail::ClockControl::UseVirtualTime(true);
    detail::ClockControl::Reset();
    Loop = New<FrameLoop>();
    if (install) install(ProjectContainer());
    ProjectContainer().CreateEager();
    ProjectContainer().Initialize();
    Enter("Test", [](Scene&) {});
}

TestWorld::~TestWorld() {
    Loop = nullptr;
    EndProgram();
}

void TestWorld::Frame(double seconds) { Loop->Frame(seconds); }

void TestWorld::Step(float seconds) {
    // The 1e-6 in the loop takes up rounding: 30 frames may add up to a hair less than 0.5 s and
    // would else cost a 31st.
    const double end = Clock::Now(ClockKind::Unscaled) + seconds;
    while (Clock::Now(ClockKind::Unscaled) < end - 1e-6) Frame();
}

bool TestWorld::StepUntil(const std::function<bool()>& condition, float atMost) {
    // The condition is asked before the first frame, so one that already holds costs no time.
    const double end = Clock::Now(ClockKind::Unscaled) + atMost;
    while (!condition()) {
        if (Clock::Now(ClockKind::Unscaled) >= end) return false;
        Frame();
    }
    return true;
}

void TestWorld::Enter(std::string name, std::function<void(Scene&)> build) {
    Scenes::Define(name, std::move(build));
    const Ptr<SceneLoad> load = Scenes::LoadAsync(name);
    load->Activate();
    // A frame of no length lets the scene begin without moving the clock.
    Frame(0);
}

}  // namespace engine
