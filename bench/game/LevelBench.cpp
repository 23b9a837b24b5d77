// The road of levels: opening it may take 5 ms, and a frame in which it is scrolled 1 ms. 60 orbs of experience may
// cost 0.02 ms a frame while they lie there.
#include "engine/interface/scrolling/ScrollView.h"
#include "engine/objects/Pool.h"
#include "game/progression/CharacterLevelSystem.h"
#include "game/progression/ExperienceEntity.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/ui/level/roadmap/LevelsRoad.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// The members are made in the order they are declared: the world first, then the level system
// taken from its container. The road is built last, in the constructor's body, when the levels are
// initialized.
struct LevelWorld {
    LevelWorld() {
        Levels.Initialize();
        const auto page = World.Game.Build(R"({ "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }] })");
        Road = Scenes::ActiveContainer()
                   .Instantiate(*Assets::Load<SceneObject>("UI/Level/Road/Road"), {.Parent = page})
                   ->Get<LevelsRoad>();
    }
    FlightWorld World{
        {1920, 1080}, [](Container& container) {
            container.Bind<PerksBonusProvider>().ToSelf().Single();
            // One single object under both types, so that Levels below is the same one that others
            // get through the interface.
            container.Bind<ICharacterLevelSystem, CharacterLevelSystem>().To<CharacterLevelSystem>().Single();
        }};
    CharacterLevelSystem& Levels = World.Game.Get<CharacterLevelSystem>();
    Ref<LevelsRoad> Road;
};

// One iteration is a whole opening: switching on, moving to the focus and the frame that follows.
void OpenTheRoad(benchmark::State& state) {
    LevelWorld world;
    for (auto _ : state) {
        // The road is still on from the round before; without this the next line would change
        // nothing.
        world.Road->Owner().SetActive(false);
        world.Road->Owner().SetActive(true);
        world.Road->ShowFocus();
        world.World.Game.Frame();
    }
}
BENCHMARK(OpenTheRoad)->Unit(benchmark::kMicrosecond);

void ScrollThroughLevels(benchmark::State& state) {
    LevelWorld world;
    const Ref<RectTransform> content = world.Road->Owner().Get<ScrollView>()->Content();
    world.Road->ShowFocus();
    for (int frame = 0; auto _ : state) {
        // Moves 33 units a frame and jumps back to the top after 800: frame 1 is at -33, frame 799
        // at -26367, frame 800 at 0. The position thus changes in each frame.
        content->SetAnchoredPosition({0, static_cast<float>(++frame % 800) * -33});  // 100 levels
        world.World.Game.Frame();
    }
}
BENCHMARK(ScrollThroughLevels)->Unit(benchmark::kMicrosecond);

/// 0: the same world without them.
void OrbsOnTheGround(benchmark::State& state) {
    LevelWorld world;
    const auto orb = Assets::Load<SceneObject>("Effects/ExperienceOrb");
    for (int i = 0; i < state.range(0); ++i) {
        // Rows of ten, one unit apart: orb 37 lies at x 7, z 3. The division is meant to be one of
        // whole numbers.
        const Vector3 place{static_cast<float>(i % 10), 0, static_cast<float>(i / 10)};
        Pool::Take(*orb, place)->Get<ExperienceEntity>()->InitializeAndDrop(3, world.Levels, {});
    }
    // Passes before the loop, so that the start of the drop isn't timed. Subtract the figure for 0
    // orbs to get what the orbs cost.
    world.World.Game.Step(2);
    for (auto _ : state) world.World.Game.Frame();
}
BENCHMARK(OrbsOnTheGround)->Arg(0)->Arg(60)->Iterations(4000)->Unit(benchmark::kMicrosecond);  // they vanish later

}  // namespace
}  // namespace game
