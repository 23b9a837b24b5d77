// Events are sent in the middle of play: one may cost 10 µs up to the phone's own side.
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/QuorvelHandler.h"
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

}  // namespace
}  // namespace game
