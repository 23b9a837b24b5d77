// Events are sent in the middle of play: one may cost 10 µs up to the phone's own side. The reminder of a press that starts
// a station costs 0.01 ms (0.1 at most), until its plan is on the way to the disk, the greetings of a week 0.12 ms (1).
#include "Home.h"
#include "WorkedMs.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/QuorvelHandler.h"
#include "game/publisher/notifications/InteractiveNotificationsController.h"
#include "game/publisher/notifications/NotificationsController.h"
#include "support/ScriptedPhone.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

void SendOneEvent(benchmark::State& state) {
    const auto phone = New<ScriptedPhoneBridge>();
    TestGame game([&](Container& container) {
        container.Bind<IPhoneBridge>().Instance(*phone);
        container.Bind<PellmarkPlatformManager>().ToSelf().Single();
    });
    Pellmark::initialized = true;
    for (auto _ : state) {
        QuorvelHandler::StartWave(1, 2);
        if (phone->Events.empty()) state.SkipWithError("Nothing was sent");
        phone->Events.clear();
    }
    Pellmark::initialized = false;
}
BENCHMARK(SendOneEvent)->Unit(benchmark::kMicrosecond);

/// What a frame costs more in which this happens.
template <class Plan>
void MeasureInFrame(benchmark::State& state, Home& home, Plan plan) {
    double more = 0;
    for (auto _ : state) {
        const double start = WorkedMs();
        home.Frame();
        const double middle = WorkedMs();
        plan();
        home.Frame();
        home.Frame();  // a plan is written in the next one
        more += WorkedMs() - middle - 2 * (middle - start);
    }
    state.counters["ms"] = more / static_cast<double>(state.iterations());
}

void PlanReminder(benchmark::State& state) {
    Home home;
    home.Play(5);
    auto& reminders = ProjectContainer().Resolve<InteractiveNotificationProxy>();
    int seconds = 100;
    MeasureInFrame(state, home, [&] { reminders.ScheduleNotification("CraftMetal", ++seconds); });
}
BENCHMARK(PlanReminder)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void PlanWeek(benchmark::State& state) {
    Home home;
    home.Play(5);
    MeasureInFrame(state, home, [] { engine::detail::CreateInjected<NotificationsController>(ProjectContainer()); });
}
BENCHMARK(PlanWeek)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
