/*
 * Measures writing and reading a save record with 1000 entries as JSON. MakeLevel() fills the
 * record, and the REFLECT lists name the fields that belong to it. Both benchmarks prepare their
 * input before the loop, so that each times one direction only.
 */
#include "engine/data/Json.h"

#include <benchmark/benchmark.h>

// Some save records are written at every hit and every collected unit.

namespace engine {
namespace {

struct Lootable {
    std::string Id;
    int Collected = 0;
    int64_t RespawnDate = 0;
    float Health = 0;
    bool IsLooted = false;
    REFLECT(Lootable, Id, Collected, RespawnDate, Health, IsLooted)
};

struct Level {
    int Version = 3;
    std::vector<Lootable> Lootables;
    REFLECT(Level, Version, Lootables)
};

Level MakeLevel() {
    Level level;
    for (int i = 0; i < 1000; ++i) {
        // The values vary from entry to entry. The dates lie above 2^53, so they need all the
        // digits of a 64-bit integer and would lose some as a double. The long factor makes the
        // product 64 bits wide.
        level.Lootables.push_back({.Id = "forest/stone_" + std::to_string(i),
                                   .Collected = i % 17,
                                   .RespawnDate = 638'000'000'000'000'000 + i * 7'654'321'000,
                                   .Health = static_cast<float>(i) / 7,
                                   .IsLooted = i % 3 == 0});
    }
    return level;
}

void WriteLevel(benchmark::State& state) {
    const Level level = MakeLevel();
    for (auto _ : state) benchmark::DoNotOptimize(Json::Write(level));
}
BENCHMARK(WriteLevel)->Unit(benchmark::kMicrosecond);

void ReadLevel(benchmark::State& state) {
    const std::string text = Json::Write(MakeLevel());
    for (auto _ : state) benchmark::DoNotOptimize(Json::Read<Level>(text, Json::Mode::Save));
}
BENCHMARK(ReadLevel)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
