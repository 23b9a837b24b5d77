// Events are sent in the middle of play: one may cost 10 µs up to the phone's own side. The reminder of a press that
// starts a station costs 1 µs (100 at most), the greetings of a week 80 µs (1,000). Their plan is written by a thread.
#include "Home.h"
#include "engine/phone/DesktopNotifications.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherSdk.h"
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
        container.Bind<PublisherPlatformManager>().ToSelf().Single();
    });
    PublisherSdk::initialized = true;
    for (auto _ : state) {
        PublisherLink::StartWave(1, 2);
        if (phone->Events.empty()) state.SkipWithError("Nothing was sent");
        phone->Events.clear();
    }
    PublisherSdk::initialized = false;
}
BENCHMARK(SendOneEvent)->Unit(benchmark::kMicrosecond);

void PlanReminder(benchmark::State& state) {
    Home home;
    home.Play(5);
    auto& reminders = ProjectContainer().Resolve<InteractiveNotificationProxy>();
    int seconds = 100;
    for (auto _ : state) reminders.ScheduleNotification("CraftMetal", ++seconds);
    const auto& planned = ProjectContainer().Resolve<DesktopNotifications>().Planned();
    if (planned.size() < 8) state.SkipWithError("Nothing was planned");
}
BENCHMARK(PlanReminder)->Unit(benchmark::kMicrosecond);

void PlanWeek(benchmark::State& state) {
    Home home;
    home.Play(5);
    for (auto _ : state) engine::detail::CreateInjected<NotificationsController>(ProjectContainer());
}
BENCHMARK(PlanWeek)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
