// What a quest costs when one of its things breaks: the next of 60 is chosen in less than 0.05 ms.
#include "Home.h"
#include "game/tasks/ITaskObjectsRegistry.h"
#include "game/tasks/TaskEvents.h"
#include "game/tasks/hints/PointerVisibilityHandler.h"
#include "game/tasks/objects/LootTaskObjects.h"
#include "game/tasks/steps/LootSubtasks.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Times one new choice of target together with the arrows that point to the things.
void ChooseNextThingToBreak(benchmark::State& state) {
    const Home home;
    Container& scene = Scenes::ActiveContainer();
    std::vector<Ref<LootableTaskObject>> things =
        scene.Resolve<ITaskObjectsRegistry>().GetObjectsGroup<LootableTaskObject>();
    // Checked before the resize, which would otherwise fill the list up with empty references.
    if (things.size() < 60) return state.SkipWithError("There is too little to break");
    things.resize(60);
    const auto step = New<LootableDestroySubtask>("bench", things, home.Hero, StepServices(scene));
    int chosen = 0;
    // The listener writes to chosen, a local declared before ear, to which it is bound.
    const auto ear = New<Object>();
    // Counts the hints, as proof that the step really chose something.
    EventHolder<HintRequest>::AddListener(Bind(ear.Get(), [&chosen](const HintRequest&) { ++chosen; }));
    // The same 60 things as references to PointerTaskObject, the type the arrows are given.
    const std::vector<Ref<PointerTaskObject>> marked(things.begin(), things.end());
    PointerVisibilityHandler arrows;
    for (auto _ : state) {
        step->Hint(TaskHintType::Retarget);
        arrows.SetObjects(marked, home.Hero->GetPosition());
        arrows.ShowPointers();
    }
    arrows.HidePointers();
    // A step that sends no hint would be fast and meaningless, so it counts as an error.
    if (chosen == 0) state.SkipWithError("Nothing was chosen");
}
BENCHMARK(ChooseNextThingToBreak)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
