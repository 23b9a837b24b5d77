#include "../GameContent.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

/// A raid shows up to 60 enemies of 15 parts. Their animation may take 0.3 ms of a frame.
void MoveEnemies(benchmark::State& state) {
    const GameContent content;
    const auto prefab = Assets::Load<SceneObject>("Figures/Walker");
    std::vector<Ref<Animator>> enemies;
    for (int i = 0; i < 60; ++i) {
        const Ref<Animator> enemy = Instantiate(*prefab)->Get<Animator>();
        enemy->SetBool("Motion", true);
        enemy->SetFloat("Speed", 0.5f);  // two clips at once
        enemy->SetFloat("WalkingType", static_cast<float>(i) / 60);
        enemies.push_back(enemy);
    }
    int frame = 0;
    for (auto _ : state) {
        enemies[static_cast<size_t>(++frame) % enemies.size()]->SetTrigger("DamageLayer");
        for (const Ref<Animator>& enemy : enemies) enemy->Update(1.0f / 60);
    }
    for (const Ref<Animator>& enemy : enemies) DestroyNow(enemy->Owner());
}
BENCHMARK(MoveEnemies)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
