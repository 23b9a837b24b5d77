// Resources come one by one: 100 changes in a frame may cost five build spots 0.2 ms, while the hero stands on one.
#include "game/economy/resources/ResourceMessages.h"
#include "game/economy/timers/TimerService.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/interaction/BaseInteractionTrigger.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/choices/ChoiceService.h"
#include "game/turrets/buildspots/BuildInteractionLock.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Times a burst of resource messages together with one update of five build spots. The setup binds
// the services the spots need, stores a state for each spot before its prefab is built under the
// same id, and sends the hero's collider into the trigger of spot 1. Each measured pass then
// publishes 100 messages and updates the five spots once by hand. The setup runs before the loop
// and is not timed.
void CountBesideBuildSpots(benchmark::State& state) {
    const auto timers = New<TimerService>();
    FlightWorld world{
        {1920, 1080}, [&](Container& container) {
            container.Bind<ITimerService>().Instance(*timers);
            container.Bind<IBuildInteractionLock>().To<BuildInteractionLock>().Single();
            container.Bind<ITurretBuildSpotSaveContext>().To<DefaultTurretBuildSpotSaveContext>().Single();
            container.Bind<TurretBuildSpotSaveHandler>().ToSelf().Single();
            container.Bind<EnemyColliderResolver>().ToSelf().Single();
            container.Bind<IChoiceService>().To<ChoiceService>().Single();
        }};
    std::vector<Ref<TurretBuildSpotController>> spots;
    for (int i = 0; i < 5; ++i) {
        const std::string id = "spot" + std::to_string(i);
        // i % 2 * 3 is worked out from left to right: spots 0, 2 and 4 get state 0, spots 1 and 3
        // get state 3.
        world.Game.Get<TurretBuildSpotSaveHandler>().GetOrCreate(id).State = i % 2 * 3;
        spots.push_back(
            world.Game
                .Build(R"({ "prefab": "@Gameplay/BuildSpot", "set": { "TurretBuildSpotController.SpotId": ")" + id +
                       R"(" } })")
                ->Get<TurretBuildSpotController>());
    }
    const auto hero = world.Game.Build(R"({ "tag": "Player", "components": [{ "type": "SphereCollider" }] })");
    world.Game.Step(1);
    // The handler is called directly, so no physics step has to find the contact.
    spots[1]->Trigger()->OnTriggerEnter(*hero->Get<Collider>());
    auto& bus = world.Game.Get<IMessagingService>();
    int count = 0;
    for (auto _ : state) {
        // The ids cycle from 11 to 14. The amount grows by one per message modulo 99, so an id
        // never gets the same amount twice running: 11 gets 1, then 5, then 9.
        for (int i = 0; i < 100; ++i) bus.Publish(ResourceValueUpdatedMessage{11 + i % 4, ++count % 99});
        for (const auto& spot : spots) spot->OnUpdate();
    }
}
BENCHMARK(CountBesideBuildSpots)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
