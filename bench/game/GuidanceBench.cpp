// What leading the player costs. 400 marked things may wake in 2 ms, ten arrows over pulsing things and a glow add
// 0.05 ms to a frame, 1,000 targets of the hand come and go in 1 ms. The task window adds 0.01 ms to a frame at rest,
// 0.1 ms while it types.
#include "engine/interface/Canvas.h"
#include "game/guidance/taskwindow/TaskWindowView.h"
#include "game/guidance/tutorial/TutorialRegistry.h"
#include "game/loot/LootableColliderResolver.h"
#include "game/loot/LootableSaveService.h"
#include "game/raids/SceneLootables.h"
#include "game/rendering/highlight/HighlightTaskConfig.h"
#include "game/tasks/ArrowTaskConfig.h"
#include "game/tasks/BaseSubtask.h"
#include "game/tasks/SingleStepTask.h"
#include "game/tasks/TaskObjectsRegistry.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Measures what guides the player, each part in its own setup: waking marked objects, registering
// tutorial targets, running frames with arrows over trees, and running frames with the task
// window. All but the registry benchmark build a flight world with these bindings. Groups of
// objects are built asleep, so that waking them can be timed, or ids given first. The two frame
// benchmarks take 0 as the plain scene, and the cost of the guidance is the difference from it.
void Install(Container& container) {
    container.Bind<ILootableSaveService>().To<LootableSaveService>().Single();
    container.Bind<ISceneLootables>().To<SceneLootables>().Single();
    container.Bind<LootableColliderResolver>().ToSelf().Single();
    container.Bind<ITaskObjectsRegistry>().To<TaskObjectsRegistry>().Single();
    container.Bind<ITutorialRegistry>().To<TutorialRegistry>().Single();
    container.Bind<IHighlightTaskConfigProvider>().To<HighlightTaskConfigProvider>().Single();
    container.Bind<IArrowTaskConfigProvider>().To<ArrowTaskConfigProvider>().Single();
}

/// So many of them, side by side.
std::string Repeat(int count, const std::function<std::string(int)>& object) {
    // The parent is inactive, so the children do not wake while they are built; the caller wakes
    // them with SetActive(true). The comma stands before each object but the first, and a count of
    // 0 gives an empty list.
    std::string all = R"({ "active": false, "children": [)";
    for (int i = 0; i < count; ++i) all += (i > 0 ? "," : "") + object(i);
    return all + "] }";
}

void WakeMarkedThings(benchmark::State& state) {
    FlightWorld world({1920, 1080}, Install);
    const std::string things = Repeat(400, [](int i) {
        return R"({ "components": [{ "type": "SimpleTaskObject", "ID": "thing)" + std::to_string(i) + R"(" }] })";
    });
    for (auto _ : state) {
        state.PauseTiming();
        const Ref<SceneObject> group = world.Game.Build(things);
        state.ResumeTiming();
        // Only this call is timed. The group is then destroyed at once, not later, so that the
        // next pass does not build thing0 to thing399 beside the old ones.
        group->SetActive(true);
        state.PauseTiming();
        DestroyNow(*group);
        state.ResumeTiming();
    }
}
BENCHMARK(WakeMarkedThings)->Unit(benchmark::kMillisecond);

void OpenPanelsWithTargets(benchmark::State& state) {
    const auto registry = New<TutorialRegistry>();
    struct Part final : ITutorialPart {
        std::string Id;
        std::string ID() const override { return Id; }
    };
    // The list gets its full size here and is never resized, so the parts keep their addresses
    // while the registry is given references to them.
    std::vector<Part> parts(1000);
    // i / 2 gives each id to two parts: 0 and 1 are both target0, 998 and 999 both target499. The
    // registry thus has to cope with duplicates.
    for (size_t i = 0; i < parts.size(); ++i) parts[i].Id = "target" + std::to_string(i / 2);
    for (auto _ : state) {
        // All 1,000 are registered before the first one leaves, so the registry is measured full,
        // and each pass ends with every part unregistered.
        for (Part& part : parts) registry->Register(part);
        for (Part& part : parts) registry->Unregister(part);
    }
}
BENCHMARK(OpenPanelsWithTargets)->Unit(benchmark::kMillisecond);

/// 0: ten trees. 1: with arrows over them, and one that glows.
void PointAtTrees(benchmark::State& state) {
    FlightWorld world({1920, 1080}, Install);
    const Ref<SceneObject> trees =
        world.Game.Build(Repeat(10, [](int) { return std::string(R"({ "prefab": "@Props/Plants/Pine" })"); }));
    uint32_t id = 0;
    // The ids start at 1 and are given while the group still sleeps, so the trees have them when
    // they wake. Without Inactive::Include the search would pass over them.
    for (const auto& tree : trees->GetAllBelow<LootableController>(Inactive::Include)) tree->SetID(++id);
    trees->SetActive(true);
    for (const auto& tree : trees->GetAllBelow<LootableController>()) tree->InitializeFromQueue();
    world.Game.Step(1);
    const auto marks = trees->GetAllBelow<LootableTaskObject>();
    if (state.range(0) > 0) {
        for (const auto& mark : marks) mark->ShowPointer();
        // Ten trees must show ten arrows. Otherwise the run is marked as failed and the loop below
        // makes no passes, so no cost is reported for arrows that are not there.
        if (FindAll<ArrowPointer>().size() != 10) state.SkipWithError("There are no arrows");
    }
    for (auto _ : state) {
        if (state.range(0) > 0 && state.iterations() % 60 == 0) marks.front()->Show();
        world.Game.Frame();
    }
}
BENCHMARK(PointAtTrees)->DenseRange(0, 1)->Unit(benchmark::kMicrosecond);

// A subtask that starts nothing and refuses to complete by itself, so that the task does not end
// during the measurement.
class Idle final : public BaseSubtask {
public:
    Idle() : BaseSubtask({"idle", "", nullptr}, 10) {}
    bool CanAutoComplete() override { return false; }
    void Initialize() override {}
};

/// 0: without the task window. 1: it rests. 2: it types.
void ShowTask(benchmark::State& state) {
    FlightWorld world({1920, 1080}, Install);
    const auto task = New<SingleStepTask>("idle", TaskInfo("idle", "Press 5 panels", nullptr), New<Idle>());
    Ref<TaskWindowView> window;
    if (state.range(0) > 0) {
        const auto page = world.Game.Build(R"({ "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }] })");
        window = Instantiate(*Assets::Load<SceneObject>("UI/TaskWindow"), {.Parent = page})->Get<TaskWindowView>();
        window->OnTaskStart(*task);
        world.Game.Step(3);
    }
    // Searched for once, after the window's page is built, so that its canvas is among them.
    const std::vector<Ref<Canvas>> canvases = FindAll<Canvas>();
    int frame = 0;
    for (auto _ : state) {
        // With 2 the same task starts anew in passes 0, 40, 80 and so on, which keeps the typing
        // going. The start itself is not timed, the frames after it are. With 0 there is no
        // window, and the first condition keeps the empty reference from being used.
        if (state.range(0) > 1 && frame++ % 40 == 0) {
            state.PauseTiming();
            window->OnTaskStart(*task);
            state.ResumeTiming();
        }
        world.Game.Frame();
        for (const Ref<Canvas>& canvas : canvases) canvas->Picture();  // drawn anew after a change
    }
}
BENCHMARK(ShowTask)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
