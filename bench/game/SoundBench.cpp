// 200 sounds in one frame may cost 0.2 ms, and allocate nothing.
#include "Home.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// Times 200 calls that play the same sound at the hero's position, with the third argument
// alternating between true and false. The frame after each batch runs while the timer is paused,
// so that only the calls count.
void PlayTwoHundredSounds(benchmark::State& state) {
    Home home;
    auto& sounds = ProjectContainer().Resolve<SoundHandler>();
    const Ptr<AudioData> hit = sounds.Config().MeleeHits.GetNext();
    const Vector3 place = home.Hero->GetPosition();
    for (auto _ : state) {
        for (int i = 0; i < 200; ++i) sounds.PlayLootables(hit, place, i % 2 == 0, false);
        state.PauseTiming();
        home.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(PlayTwoHundredSounds)->Unit(benchmark::kMicrosecond)->Iterations(500);

}  // namespace
}  // namespace game
