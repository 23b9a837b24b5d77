// What everything else stands on, each against the plain form of the same work.
#include "engine/objects/Lifecycle.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scene.h"
#include "engine/time/ClockControl.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

struct ICounter {
    virtual ~ICounter() = default;
    virtual void Count(int value) = 0;
};
// Serves both sides of the comparison: the event binds Count directly, the plain form calls it
// through ICounter. The work per call is the same, so the difference is the cost of the event.
struct Counter : Object, ICounter {
    void Count(int value) override { Sum += value; }
    int64_t Sum = 0;
};

void RaiseEvent(benchmark::State& state) {
    std::vector<Ptr<Counter>> counters;
    // Declared after the counters, so it is destroyed before the objects its handlers point to.
    Event<int> raised;
    for (int i = 0; i < 8; ++i) {
        counters.push_back(New<Counter>());
        raised.Add(Bind<&Counter::Count>(counters.back().Get()));
    }
    for (auto _ : state) raised(1);
}
BENCHMARK(RaiseEvent);

void RaiseEventPlain(benchmark::State& state) {
    std::vector<std::unique_ptr<ICounter>> counters;
    for (int i = 0; i < 8; ++i) counters.push_back(std::make_unique<Counter>());
    for (auto _ : state) {
        for (const auto& counter : counters) counter->Count(1);
        // Makes the compiler treat the sums as read by others, so it has to store them in each
        // round and can't merge the rounds into one addition.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(RaiseEventPlain);

class Mover : public Component {
public:
    void OnUpdate() override { Way += 0.5f; }
    float Way = 0;
};
// Overrides OnStart but not OnUpdate. The benchmark with 100,000 of these shows whether components
// without an update still cost time in a frame.
class Idler : public Component {
public:
    void OnStart() override {}
};

/// Components of the running scene, and all of them gone afterwards.
template <class T>
class Crowd {
public:
    // All components sit on one object. The starts are run here, so that the timed updates don't
    // include them.
    explicit Crowd(int count) {
        const Ref<SceneObject> object = CreateObject("Crowd");
        for (int i = 0; i < count; ++i) object->Add<T>();
        Lifecycle::RunStarts();
    }
    ~Crowd() { Application::End(); }
};

void UpdateComponents(benchmark::State& state) {
    const Crowd<Mover> crowd(10000);
    for (auto _ : state) Lifecycle::RunUpdates();
}
BENCHMARK(UpdateComponents);

void UpdateComponentsPlain(benchmark::State& state) {
    std::vector<std::unique_ptr<Component>> movers;
    for (int i = 0; i < 10000; ++i) movers.push_back(std::make_unique<Mover>());
    for (auto _ : state) {
        for (const auto& mover : movers) mover->OnUpdate();
        benchmark::ClobberMemory();
    }
}
BENCHMARK(UpdateComponentsPlain);

void UpdateIdleComponents(benchmark::State& state) {
    const Crowd<Idler> crowd(100000);
    for (auto _ : state) Lifecycle::RunUpdates();
}
BENCHMARK(UpdateIdleComponents);

// The loop never ends by itself: each waiter wakes once a frame and goes straight back to waiting,
// so almost nothing but the resuming is measured.
struct Waiter : Object {
    Task<> Loop() {
        while (true) co_await NextFrame();
    }
};

void ResumeWaitingTasks(benchmark::State& state) {
    constexpr int Count = 10000;
    // Keeps the objects alive while their forgotten loops run on them.
    std::vector<Ptr<Waiter>> waiters;
    for (int i = 0; i < Count; ++i) {
        waiters.push_back(New<Waiter>());
        waiters.back()->Loop().Forget();
    }
    for (auto _ : state) {
        // One frame by hand: the clock first, then the frame points, then the Update point.
        detail::ClockControl::BeginFrame(0.01);
        detail::FramePoints::BeginFrame();
        detail::FramePoints::RunPoint(FramePoint::Update);
    }
    // Counts each waiter in each round as an item, so the report also gives a rate per resumed
    // task and not just per frame.
    state.SetItemsProcessed(state.iterations() * Count);
}
BENCHMARK(ResumeWaitingTasks);

struct Service : Object {};
class Part : public Component {
public:
    void Construct(Service& service) { _service = Ref<Service>(&service); }
    float Size = 1;
    int Kind = 2;
    Vector3 Offset;
    Ref<SceneObject> Neighbour;
    REFLECT(Part, Size, Kind, Offset, Neighbour)

private:
    // Not in the REFLECT list above; it is set through Construct alone. This is why CopyPrefab
    // binds Service before it makes copies.
    Ref<Service> _service;
};

void CopyPrefab(benchmark::State& state) {
    ProjectContainer().Bind<Service>().ToSelf().Single();
    const auto prefab = New<SceneObject>("Prefab");
    for (int i = 0; i < 10; ++i) {
        const auto child = i == 0 ? prefab : New<SceneObject>("Child");
        // Ten objects with three parts each make 30 parts. Each one points at the root of the
        // prefab, so a copy has to deal with references into the very tree that is copied.
        for (int part = 0; part < 3; ++part) child->Add<Part>()->Neighbour = prefab;
        if (i > 0) child->JoinAsleep(*prefab);
    }
    for (auto _ : state) {
        const Ref<SceneObject> copy = ProjectContainer().Instantiate(*prefab);
        // Only the copying is to count, so the clock stands still while the copy is destroyed. It
        // has to be destroyed in each round, or the scene would grow with the number of rounds.
        state.PauseTiming();
        DestroyNow(*copy);
        state.ResumeTiming();
    }
    Application::End();
}
BENCHMARK(CopyPrefab);

}  // namespace
}  // namespace engine
