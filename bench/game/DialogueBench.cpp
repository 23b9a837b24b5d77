// What a line on the screen costs: 0.03 ms a frame, in a bubble or in the radio's box, once it stands there.
#include "game/story/dialogues/DialogueObject.h"
#include "game/story/dialogues/DialoguePlayerService.h"
#include "game/ui/toolkit/FlightWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// 0: nobody speaks. 1: a bubble. 2: the radio.
void Speak(benchmark::State& state) {
    FlightWorld world;
    for (const char* cover : {"curtain", "NoInternet"})  // bubbles need room
        world.Interface->FindBelow(cover)->SetActive(false);
    const auto player = world.Interface->GetBelow<DialoguePlayerService>();
    player->Initialize(0);
    const Ref<SceneObject> speaker = world.Game.Build(R"({ "name": "Speaker" })");
    const Ref<Transform> anchor = state.range(0) == 1 ? Ref<Transform>(speaker->Transform()) : Ref<Transform>();
    const DialogueReplica line{.Text = "I have to tell you something. There was a fire. I closed the doors.",
                               .ReplicaId = "line",
                               .AudioDuration = 1e9f};
    if (state.range(0) > 0) player->PlayAsync("dialogue", line, nullptr, anchor).Forget();
    world.Game.Step(5);
    if (state.range(0) == 1 && player->CurrentType() != ReplicaPlayerType::ChatBubble)
        throw std::logic_error("The speaker is out of sight");
    for (auto _ : state) world.Game.Frame();
}
BENCHMARK(Speak)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
