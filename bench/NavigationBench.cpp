/*
 * Measures navigation in a base full of buildings: 60 agents that walk to random places or chase
 * one target, the rescan of a single building, and the scan of the whole scene. Base owns the
 * physics, the navigation and the objects, and its constructor scans once everything stands. After
 * that the benchmarks drive it through Frame(), which moves the clock and then the navigation.
 */
#include "engine/navigation/AvoidanceAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationGraph.h"
#include "engine/navigation/PathAgent.h"
#include "engine/physics/Physics.h"
#include "engine/time/ClockControl.h"

#include <benchmark/benchmark.h>
#include <ctime>
#include <random>

namespace engine {
namespace {

constexpr int AgentCount = 60;

/// A base of 100 x 100 m with some hundred buildings.
class Base {
public:
    Base() {
        // The floor is 1 m thick with its centre at -0.5, so its top lies at height 0, where the
        // buildings begin and the agents are placed.
        AddBox({0, -0.5f, 0}, {110, 1, 110});
        for (int x = -45; x <= 45; x += 10) {
            for (int z = -45; z <= 45; z += 10) {
                // Ten by ten buildings, 10 m apart. The yaw grows by 70 degrees from one x to the
                // next and by 30 from one z to the next, so the walls don't line up.
                AddBox({static_cast<float>(x), 1.5f, static_cast<float>(z)}, {5, 3, 3},
                       static_cast<float>(x * 7 + z * 3));
            }
        }
        const Ref<NavigationGraph> graph = CreateObject("Graph")->Add<NavigationGraph>();
        graph->SetSolid(LayerMask::All);
        graph->SetArea({{0, 2, 0}, {50, 5, 50}});
        // The scan comes after the boxes and the settings of the graph, since it has to find both.
        Navigation::ScanScene();
        Objects.push_back(Ref<SceneObject>(&graph->Owner()));
    }
    // The body runs before the fields are destroyed, so the objects go while physics and
    // navigation still exist.
    ~Base() {
        for (const Ref<SceneObject>& object : Objects) DestroyNow(*object);
    }
    void AddBox(Vector3 center, Vector3 size, float yaw = 0) {
        const Ref<BoxCollider> box = CreateObject("Box")->Add<BoxCollider>();
        box->SetSize(size);
        box->Owner().Transform().SetPosition(center);
        box->Owner().Transform().SetEulerAngles({0, yaw, 0});
        Objects.emplace_back(box->Owner());
    }
    void Frame() {
        detail::ClockControl::BeginFrame(1.0 / 60);
        Navigation::Advance();
    }
    // A random spot may lie inside a building, so the nearest walkable one is taken, and the raw
    // spot only if there is none. Braces evaluate from left to right, so x is drawn before z.
    Vector3 RandomPlace() {
        const Vector3 place{_place(_random), 0, _place(_random)};
        return Service->NearestWalkable(place).value_or(place);
    }

    Ptr<Physics> Engine = New<Physics>();
    Ptr<Navigation> Service = New<Navigation>();
    std::vector<Ref<SceneObject>> Objects;

private:
    // Has the default seed, so each new Base deals out the same places in the same order and runs
    // can be compared.
    std::mt19937 _random;
    std::uniform_real_distribution<float> _place{-48, 48};
};

/// Each walks to places of its own; with `isHunt` all run after one target that moves in every frame.
void WalkAgents(benchmark::State& state, bool isHunt) {
    Base base;
    std::vector<Ref<PathAgent>> agents;
    for (int i = 0; i < AgentCount; ++i) {
        const Ref<SceneObject> object = CreateObject("Agent");
        base.Objects.push_back(object);
        object->Transform().SetPosition(base.RandomPlace());
        object->Add<AvoidanceAgent>();
        agents.push_back(object->Add<PathAgent>());
        agents.back()->SetDestination(base.RandomPlace());
    }
    float time = 0;
    for (auto _ : state) {
        time += 1.f / 60;
        for (const Ref<PathAgent>& agent : agents) {
            if (isHunt) {
                // The target runs on a circle of 40 m radius. An angle of time / 8 makes that 5
                // m/s, about 8 cm a frame, and one round takes some 50 s.
                agent->SetDestination({40 * std::sin(time / 8), 0, 40 * std::cos(time / 8)});
            } else if (agent->ReachedEndOfPath()) {
                agent->SetDestination(base.RandomPlace());
            }
        }
        base.Frame();
    }
}
void AgentsWalk(benchmark::State& state) { WalkAgents(state, false); }
void AgentsHunt(benchmark::State& state) { WalkAgents(state, true); }
BENCHMARK(AgentsWalk)->Unit(benchmark::kMillisecond);
BENCHMARK(AgentsHunt)->Unit(benchmark::kMillisecond);

/// The counter is the longest of the frames over which the rescan is spread.
void RescanOneBuilding(benchmark::State& state) {
    // Processor time of the calling thread in milliseconds: 2 s and 500,000 ns give 2000.5. Work
    // on other threads isn't in it.
    const auto worked = [] {  // other programs don't count
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    Base base;
    double longest = 0;
    for (auto _ : state) {
        base.Service->UpdateArea({{5, 1.5f, 5}, {3, 2, 3}});
        // At least one frame follows each UpdateArea, and a round lasts until the rescan is done.
        // The benchmark's own time is therefore the whole rescan, the counter its worst frame.
        do {
            const double begin = worked();
            base.Frame();
            longest = std::max(longest, worked() - begin);
        } while (base.Service->IsUpdating());
    }
    state.counters["longest frame ms"] = longest;
}
BENCHMARK(RescanOneBuilding)->Unit(benchmark::kMillisecond);

void ScanScene(benchmark::State& state) {
    // Base lives for one round only, so building the scene and destroying it are timed together
    // with the scan.
    for (auto _ : state) Base base;
}
BENCHMARK(ScanScene)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
