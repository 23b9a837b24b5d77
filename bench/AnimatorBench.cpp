/*
 * Measures what a frame of animation costs for 60 figures that share one graph. Figure() builds
 * the graph from clips made by Walk(), and MoveFigures() builds the object trees whose node names
 * match those of the clip tracks. Building and destroying stay outside the timed loop, so one
 * round is one Update of 1/60 s for each figure.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorGraph.h"
#include "engine/objects/SceneObject.h"

#include <benchmark/benchmark.h>

// A raid shows up to 60 figures of 15 parts. Their animation may take 0.3 ms of a frame.

namespace engine {
namespace {

constexpr int FigureCount = 60;
constexpr int PartCount = 15;

Ptr<AnimationClip> Walk(std::string name, float reach) {
    std::vector<ClipTrack> tracks;
    for (int part = 0; part < PartCount; ++part) {
        ClipTrack track{.Node = "Part" + std::to_string(part), .Property = "LocalRotation"};
        for (int key = 0; key <= 4; ++key) {
            // Neighbouring keys swing to opposite sides, and odd parts swing against even ones.
            // With a reach of 20, Part0 goes 20, -20, 20, -20, 20 and Part1 the reverse. Keys 0
            // and 4 are equal, so the clip ends in the pose it began with.
            const float turn = (key % 2 ? reach : -reach) * (part % 2 ? 1.0f : -1.0f);
            track.Keys.push_back({static_cast<float>(key) / 4, turn, turn / 3, 0});
        }
        tracks.push_back(std::move(track));
    }
    return AnimationClip::Make(std::move(name), 1, true, std::move(tracks), {{.At = 0.5f, .Call = "Step"}});
}

/// Walks between two paces, with an upper body of its own.
Ptr<AnimatorGraph> Figure() {
    // Speed rests at 0.5, halfway between Walk at 0 and Run at 1, so both clips count in each
    // update. Nothing here sets Dead, so the figures stay in Move.
    return AnimatorGraph::Make(
        {.Floats = {{"Speed", 0.5f}}, .Triggers = {"Dead"}},
        {{.Entry = "Move",
          .States = {{.Name = "Move",
                      .Blend = {.By = {"Speed"},
                                .Clips = {{.At = {0}, .Clip = Walk("Walk", 20)},
                                          {.At = {1}, .Clip = Walk("Run", 45)}}}},
                     {.Name = "Dead"}},
          .Transitions = {{.To = "Dead", .When = {"Dead"}}}},
         {.Weight = 0.5f, .Mask = {"Part8"}, .Entry = "Aim", .States = {{.Name = "Aim", .Clip = Walk("Aim", 5)}}}});
}

void MoveFigures(benchmark::State& state) {
    const Ptr<AnimatorGraph> graph = Figure();
    std::vector<Ref<Animator>> figures;
    for (int i = 0; i < FigureCount; ++i) {
        const Ref<SceneObject> root = CreateObject("Figure");
        for (int part = 0; part < PartCount; ++part) {
            const Ref<SceneObject> node = CreateObject("Part" + std::to_string(part));
            // The parts form a binary tree: 1 and 2 hang on 0, 5 and 6 on 2, 13 and 14 on 6. A
            // parent has a lower number than its children, so it is already below the root when
            // they look for it.
            const Ref<SceneObject> parent = root->FindBelow("Part" + std::to_string((part - 1) / 2));
            node->SetParent(part > 0 && parent ? parent : root, KeepWorld::No);
        }
        figures.push_back(root->Add<Animator>());
        figures.back()->SetGraph(graph);
    }
    for (auto _ : state) {
        for (const Ref<Animator>& figure : figures) figure->Update(1.0f / 60);
    }
    for (const Ref<Animator>& figure : figures) DestroyNow(figure->Owner());
}
BENCHMARK(MoveFigures)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
