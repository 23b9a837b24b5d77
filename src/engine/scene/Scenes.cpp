/*
 * Changes scenes in steps that ChangeIfDue drives. LoadAsync puts one SceneLoad into the shared
 * state; ChangeIfDue reads it into a scene that isn't active yet, and once it is activated as
 * well, Begin closes the old scene and sets up the new one. A fault while reading marks the load
 * as failed and leaves the old scene running.
 */
#include "engine/scene/Scenes.h"

#include "engine/assets/SceneFile.h"
#include "engine/container/Container.h"
#include "engine/container/InstallerComponent.h"
#include "engine/log/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scene/Scene.h"
#include "engine/time/ClockControl.h"

namespace engine {

Event<std::string_view> Scenes::OnUnloaded;

namespace {

struct State {
    std::map<std::string, std::function<void(Scene&)>, std::less<>> Defined;
    Ptr<SceneLoad> Load;
    Ptr<Container> Container;
};

State& Current() {
    static State state;
    return state;
}

void CloseActive() {
    Scene* old = Scene::Active();
    if (!old) return;
    // Copied, because the scene may be gone by the time the listeners get its name.
    const std::string name = old->Name();
    old->DestroyAll();
    // Taken out of the state before it is disposed: whoever asks for the active container
    // meanwhile gets the project's.
    if (const Ptr<Container> container = std::exchange(Current().Container, nullptr)) container->Dispose();
    Scene::SetActive(nullptr);
    Scenes::OnUnloaded.RaiseGuarded(name);
}

}  // namespace

// Jumps with the stage and measures no work in between; a failed or cancelled load is back at 0.
float SceneLoad::Progress() const {
    switch (_stage) {
        case Stage::Done:
            return 1;
        case Stage::Ready:
            return 0.9f;
        default:
            return 0;
    }
}

bool Scenes::Exists(std::string_view name) { return Current().Defined.contains(name) || SceneFile::Exists(name); }

bool SceneLoad::Cancel() {
    // Once activated, a load can't be cancelled, even if it is still to be read.
    if (_isActivated || _stage == Stage::Done) return false;
    _stage = Stage::Failed;
    _scene = nullptr;
    return true;
}

Ptr<SceneLoad> Scenes::LoadAsync(std::string_view name) {
    // A failed or cancelled load doesn't block a new one, even before ChangeIfDue has dropped it.
    if (Current().Load && !Current().Load->Failed()) {
        Log::Error("Scene " + std::string(name) + " can't be loaded while " + Current().Load->Name() + " is");
        return {};
    }
    if (!Exists(name)) {
        Log::Error("There is no scene " + std::string(name));
        return {};
    }
    Current().Load = New<SceneLoad>(std::string(name));
    return Current().Load;
}

std::string_view Scenes::ActiveName() { return Scene::Active() ? Scene::Active()->Name() : std::string_view(); }

Container& Scenes::ActiveContainer() { return Current().Container ? *Current().Container : ProjectContainer(); }

void Scenes::KeepAcrossLoads(SceneObject& root) { Scene::Persistent().Adopt(root); }

void Scenes::MoveToActiveScene(SceneObject& root) {
    if (Scene::Active()) Scene::Active()->Adopt(root);
}

void Scenes::Define(std::string name, std::function<void(Scene&)> build) {
    Current().Defined[std::move(name)] = std::move(build);
}

void Scenes::Read(SceneLoad& load) {
    const auto scene = New<Scene>(load._name);
    const auto defined = Current().Defined.find(load._name);
    try {
        if (defined != Current().Defined.end()) {
            defined->second(*scene);
        } else {
            SceneFile::Read(load._name, *scene);
        }
        // Set only after the whole scene was built, so a fault halfway leaves no half-made scene
        // in the load.
        load._scene = scene;
        load._stage = SceneLoad::Stage::Ready;
    } catch (...) {
        detail::LogCurrentException(Ref<Object>(&load));
        load._stage = SceneLoad::Stage::Failed;
    }
}

void Scenes::ChangeIfDue() {
    // Held here, since code that runs inside Read or Begin may clear the shared state.
    const Ptr<SceneLoad> load = Current().Load;
    if (!load) return;
    if (load->_stage == SceneLoad::Stage::Reading) Read(*load);
    // A load activated early is read and begun in the same call.
    if (load->_stage == SceneLoad::Stage::Ready && load->_isActivated) Begin(*load);
    // A ready load stays until it is activated. The others go only now, after Begin, so LoadAsync
    // refuses calls from objects that Begin awakens.
    if (load->_stage != SceneLoad::Stage::Ready) Current().Load = nullptr;
}

void Scenes::Begin(SceneLoad& load) {
    CloseActive();

    // Moved out, so that a SceneLoad kept by its caller doesn't keep the scene alive.
    const Ptr<Scene> scene = std::exchange(load._scene, nullptr);
    Scene::SetActive(scene);
    if (scene->Settings) scene->Settings->Apply();

    const Ptr<Container> container = New<Container>(Ref<Container>(&ProjectContainer()));
    // In place before the container is built and the objects awake, so ActiveContainer already
    // gives them the new one.
    Current().Container = container;
    // Taken once: roots added from here on are not in the list that is awakened below.
    const std::vector<Ref<SceneObject>> roots = scene->Roots();
    BuildContainer(*container, roots);

    detail::ClockControl::BeginScene();
    Lifecycle::Awaken(roots);
    Navigation::ScanScene();
    container->Initialize();
    load._stage = SceneLoad::Stage::Done;
}

void Scenes::Close() {
    Current().Load = nullptr;
    CloseActive();
}

void Scenes::Reset() {
    // Comes before the clearing, so listeners still hear of the last scene's end.
    Close();
    Current().Defined.clear();
    OnUnloaded.Clear();
}

}  // namespace engine
