/*
 * Takes the game through its whole life: Run starts it, plays frames until somebody quits or the
 * time is over, shows a failure if there was one, and ends it with an exit code. One State holds
 * the services and flags that all steps share. Exceptions from starting and playing end up in
 * Fail, which keeps the first reason. Start creates the services in the order they need each
 * other, and End lets go of them in reverse.
 */
#include "engine/scene/Application.h"

#include "engine/animation/Tweens.h"
#include "engine/assets/AssetStore.h"
#include "engine/container/Container.h"
#include "engine/container/InstallerComponent.h"
#include "engine/data/DataFolderClaim.h"
#include "engine/data/Files.h"
#include "engine/data/Prefs.h"
#include "engine/device/LargePages.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Quality.h"
#include "engine/events/EventHolder.h"
#include "engine/interface/text/Label.h"
#include "engine/log/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Lifecycle.h"
#include "engine/physics/Physics.h"
#include "engine/scene/EngineServices.h"
#include "engine/scene/LayerTable.h"
#include "engine/scene/ProjectSettings.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Scenes.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "engine/tasks/FramePoints.h"
#include "engine/tasks/Worker.h"
#include "engine/time/ClockControl.h"
#include "engine/time/FrameLoop.h"

namespace engine {

Event<> Application::OnQuitting;

namespace {

// Each StartPhase is used as an index, so a further phase needs a higher count.
constexpr int PhaseCount = 5;

std::array<std::vector<void (*)()>, PhaseCount>& Hooks() {
    // Being local, the array is made on first use, so hooks can be registered while globals are
    // still being constructed.
    static std::array<std::vector<void (*)()>, PhaseCount> hooks;
    return hooks;
}

void RunHooks(StartPhase phase) {
    for (void (*hook)() : Hooks()[static_cast<int>(phase)]) hook();
}

struct State {
    std::optional<DataFolderClaim> Claim;
    Ptr<FrameLoop> Loop;
    Ptr<Screen> Screen;
    Ptr<Window> Window;  // none in a headless run
    Ptr<Quality> Quality;
    Ptr<Physics> Physics;
    Ptr<Navigation> Navigation;
    Ptr<Container> Project;
    bool IsQuitting = false;
    std::string Failure;  // why the game couldn't go on
    std::optional<double> PlayStart;
};

State& Current() {
    static State state;
    return state;
}

/// Else nobody waits for the clock, and no picture is drawn but one that is saved.
bool IsWatched() { return Current().Window && Window::CanBeSeen(); }

// Zero seconds or less set no limit, and before BeginPlay nothing is over. Begun at 3 with 10
// seconds, play ends at 13, so loading doesn't count.
bool IsOver(double seconds) {
    const std::optional<double> start = Current().PlayStart;
    return seconds > 0 && start && Clock::Now(ClockKind::Unscaled) >= *start + seconds;
}

/// The first file that couldn't be read as it is written. Once the player can act, the game goes on as well as it can.
std::string FaultOfStart() { return Current().PlayStart ? std::string() : AssetStore::Current().FirstFault(); }

// Called during the start and after each frame. Once play has begun there is no fault to find and
// this does nothing.
void EndWithFaults() {
    if (const std::string fault = FaultOfStart(); !fault.empty()) throw std::runtime_error(fault);
}

}  // namespace

detail::StartupHook::StartupHook(StartPhase phase, void (*hook)()) { Hooks()[static_cast<int>(phase)].push_back(hook); }

Container& ProjectContainer() {
    // Startup hooks run before StartProject and may ask for the container already. StartProject
    // then fills the same one.
    if (!Current().Project) Current().Project = New<Container>();
    return *Current().Project;
}

void Application::BeginPlay() {
    // Only the first call counts, so the time limit can't be extended by calling again.
    if (Current().PlayStart) return;
    Current().PlayStart = Clock::Now(ClockKind::Unscaled);
    // A window that opened behind another one was told nothing yet.
    if (IsWatched() && !Current().Window->HasFocus()) Lifecycle::TellFocus(false);
}
// This just sets a flag. The running frame is finished before Play looks at it.
void Application::Quit() { Current().IsQuitting = true; }
bool Application::IsQuitting() { return Current().IsQuitting; }
void Application::Fail(const std::string& reason) {
    // The first reason stays, since later ones may just follow from it.
    if (!Current().Failure.empty()) return;
    const std::string fault = FaultOfStart();  // whatever else fails comes of it
    Current().Failure = fault.empty() ? reason : fault;
    Log::Error("The game can't go on: " + Current().Failure);
    Quit();
}

namespace {

void StartProject(const StartOptions& options, const ProjectSettings& settings) {
    Container& container = ProjectContainer();
    container.FailsOnError = true;
    container.Bind<FrameLoop>().Instance(*Current().Loop);
    container.Bind<Screen>().Instance(*Current().Screen);
    container.Bind<Quality>().Instance(*Current().Quality);
    container.Bind<Physics>().Instance(*Current().Physics);
    container.Bind<Navigation>().Instance(*Current().Navigation);
    BindEngineServices(container, options, settings);

    const Ptr<SceneObject> project = Assets::Load<SceneObject>("project/Project");
    if (!project) throw std::runtime_error("The project object is missing");
    // The copy sleeps until the container is built from it, so components wake after the bindings
    // are there. Initialize comes last, when all of them are awake.
    const Ptr<SceneObject> copy = detail::CopyAsleep(*project);
    Scene::Persistent().Add(copy);
    const std::vector<Ref<SceneObject>> roots{Ref<SceneObject>(copy)};
    BuildContainer(container, roots);
    Lifecycle::Awaken(roots);
    container.Initialize();
}

void StartFirstScene(const std::string& name) {
    const Ptr<SceneLoad> load = Scenes::LoadAsync(name);
    if (!load) throw std::runtime_error("The first scene, " + name + ", can't be loaded");
    load->Activate();
    // The change is made here instead of in a frame, so the checks below see the finished scene or
    // its failure.
    Scenes::ChangeIfDue();
    if (!load->IsDone()) throw std::runtime_error("The first scene, " + name + ", has faults");
    if (Scene::Active()->Roots().empty()) throw std::runtime_error("The first scene, " + name + ", is empty");
}

}  // namespace

void Application::Start(const StartOptions& options) {
    UseLargePages(options.Headless ? 88 : 192);
    // The state outlives a run, so what an earlier one left is cleared first.
    Current().IsQuitting = false;
    Current().Failure.clear();
    Current().PlayStart.reset();
    if (options.Headless || !Window::CanBeSeen()) detail::ClockControl::UseVirtualTime(true);
    Current().Loop = New<FrameLoop>();
    // The claim gets no folder passed to it, so the folder has to be chosen before.
    if (!options.DataFolder.empty()) Files::UseFolder(options.DataFolder);
    Current().Claim.emplace();
    AssetStore::Current().AddRoot(options.ContentFolder);
    AssetStore::Current().AddRoot(options.RenderedFolder);
    const Ptr<ProjectSettings> settings = Assets::Load<ProjectSettings>("project/Settings");
    if (!settings) throw std::runtime_error("There is no project in " + options.ContentFolder.string());
    LayerTable::Apply();
    // Faults in the settings or layers end the start before a window opens.
    EndWithFaults();
    Current().Screen = New<Screen>();
    // The size must be set before the window is made, because the window takes it from the screen.
    if (options.WindowSize) Current().Screen->SetSize(*options.WindowSize);
    if (!options.Headless) {
        Current().Window = New<Window>(*Current().Screen, WindowSettings{.Title = settings->ProductName,
                                                                         .Size = Current().Screen->Size(),
                                                                         .IsFitted = !options.WindowSize});
    }
    Current().Quality = New<Quality>();
    Current().Physics = New<Physics>();
    Current().Navigation = New<Navigation>();
    // These four phases run with all services there but before the project object is loaded. The
    // fifth follows the first scene.
    for (const StartPhase phase :
         {StartPhase::Earliest, StartPhase::CodeLoaded, StartPhase::BeforeSplash, StartPhase::BeforeFirstScene}) {
        RunHooks(phase);
    }
    EndWithFaults();
    StartProject(options, *settings);
    StartFirstScene(settings->FirstScene);
    RunHooks(StartPhase::AfterFirstScene);
}

namespace {

// After a shown failure this runs a second time from End, so each step has to cope with having
// nothing left to do.
void EndGame() {
    Current().IsQuitting = true;
    Application::OnQuitting.RaiseGuarded();
    Scenes::Close();
    Scene::Persistent().DestroyAll();
    // The container goes after the scenes, whose objects may still use its services while they are
    // destroyed. The exchange leaves null for a second call.
    if (const Ptr<Container> project = std::exchange(Current().Project, nullptr)) project->Dispose();

    detail::AbandonAllCoroutines();
    // Workers are drained before posted actions are dropped, so what the last jobs post goes as
    // well.
    Worker::Drain();
    detail::DropPostedActions();
    detail::FramePoints::Reset();
    Tweens::Reset();
}

}  // namespace

// Runs after a failed start too, when some of the services were never made. Preferences are saved
// after EndGame, so changes made while quitting are included.
void Application::End() {
    EndGame();
    Prefs::Save();
    AssetStore::Current().Clear();
    Current().Navigation = nullptr;
    Current().Physics = nullptr;
    Current().Quality = nullptr;
    Current().Window = nullptr;
    Current().Screen = nullptr;
    Current().Loop = nullptr;
    // The data folder is given up last, after the preferences are saved.
    Current().Claim.reset();
    Current().IsQuitting = false;
}

namespace {

void Play(double seconds) {
    Current().Loop->DrawsPictures = IsWatched();
    while (!Application::IsQuitting() && !IsOver(seconds)) {
        if (IsWatched()) {
            Current().Loop->RunOne();
        } else {
            // Unwatched frames have a fixed length: 120 of them make two seconds of game time,
            // however quickly they are computed.
            Current().Loop->Frame(1.0 / 60);
        }
        EndWithFaults();
    }
}

/// The scene "Failure" says why, once nothing of the game is left that could fail as well.
void ShowFailure(double seconds) {
    EndGame();
    // EndGame has set the flag, and Play would return at once.
    Current().IsQuitting = false;
    // This gives the failure scene its own time limit. It also silences faults of the start, which
    // would otherwise throw again from Play.
    Current().PlayStart = Clock::Now(ClockKind::Unscaled);
    try {
        // The throw leads to the handler below, which shows the reason without a scene.
        if (!Current().Window) throw WindowError("There is no window yet");
        StartFirstScene("Failure");
        const Ref<Label> reason = Scene::Active()->Roots().front()->FindBelow("Reason")->Get<Label>();
        reason->SetPlain(true);
        reason->SetText(Current().Failure);
        // One frame without passing time brings the scene through the loop even if nobody watches
        // and Play is skipped, as for a screenshot.
        Current().Loop->Frame(0);
        if (IsWatched()) Play(seconds);
    } catch (const std::exception&) {
        if (Window::CanBeSeen()) Window::ShowFailure(Current().Failure);
    }
}

}  // namespace

int Application::Run(const StartOptions& options) {
    try {
        Start(options);
        Play(options.Seconds);
    } catch (const std::exception& exception) {
        Fail(exception.what());
    }
    // Fail may also have been called without an exception, so the stored reason decides.
    bool hasFailed = !Current().Failure.empty();
    if (hasFailed && !options.Headless) ShowFailure(options.Seconds);
    // The picture is taken before End lets go of the scene and the services. If it can't be saved,
    // the run counts as failed.
    if (!options.Screenshot.empty()) hasFailed |= !Drawing::SaveScreenshot(options.Screenshot);
    End();
    return hasFailed ? 1 : 0;
}

}  // namespace engine
