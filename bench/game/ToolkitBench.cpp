// A player who opens a panel sees it in the next frame: showing one of 100 elements may take 2 ms.
#include "../GameContent.h"
#include "engine/animation/Tweens.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/layout/GridLayout.h"
#include "engine/time/FrameLoop.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/flights/IconMotionController.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"
#include "game/ui/toolkit/flights/IconMotions.h"
#include "game/ui/toolkit/flights/UIIconMotionService.h"
#include "support/TestWorld.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// The game's own panel with 50 of its buttons, each with a text.
Ref<SceneObject> MakePanel(const Canvas& canvas) {
    const Ref<SceneObject> panel =
        Instantiate(*Assets::Load<SceneObject>("UI/Toolkit/Panel"), {.Parent = canvas.Owner()});
    // Switched off before it is filled, so that the buttons aren't shown until Show activates the
    // panel.
    panel->SetActive(false);
    panel->Add<GridLayout>();
    const Ptr<SceneObject> button = Assets::Load<SceneObject>("UI/Toolkit/Button");
    for (int i = 0; i < 50; ++i) Instantiate(*button, {.Parent = panel});
    return panel;
}

/// With the first frame in which something of it can be seen, up to what drawing needs.
void Show(const Ref<SceneObject>& panel, Canvas& canvas, FrameLoop& loop) {
    SetActiveWithAnimation(panel);
    loop.Frame(1.0 / 60);
    // Fifty buttons with a quad each, and at least one more for each text, make 100. Without the
    // check a panel that stays invisible would pass as a very fast one. Asking for the picture is
    // also part of the measured time.
    if (canvas.Picture().Quads.size() < 100) throw std::logic_error("The panel isn't there");
}

// One panel serves all iterations, so whatever is made only at its first showing weighs on the
// first iteration alone.
void ShowPanel(benchmark::State& state) {
    const GameContent content;
    const auto loop = New<FrameLoop>();
    const Ref<Canvas> canvas = CreateObject("Canvas")->Add<Canvas>();
    const Ref<SceneObject> panel = MakePanel(*canvas);
    for (auto _ : state) {
        Show(panel, *canvas, *loop);
        state.PauseTiming();
        panel->SetActive(false);
        state.ResumeTiming();
    }
    DestroyNow(canvas->Owner());
}
BENCHMARK(ShowPanel)->Unit(benchmark::kMicrosecond);

// Each iteration gets a new panel, made and destroyed while the timer is paused, so that every
// measured showing is a first one. The canvas stays the same throughout.
void ShowPanelForTheFirstTime(benchmark::State& state) {
    const GameContent content;
    const auto loop = New<FrameLoop>();
    const Ref<Canvas> canvas = CreateObject("Canvas")->Add<Canvas>();
    for (auto _ : state) {
        state.PauseTiming();
        const Ref<SceneObject> panel = MakePanel(*canvas);
        state.ResumeTiming();
        Show(panel, *canvas, *loop);
        state.PauseTiming();
        // Panels left behind would stay on the canvas and add their quads to those that Show
        // counts.
        DestroyNow(*panel);
        state.ResumeTiming();
    }
    DestroyNow(canvas->Owner());
}
BENCHMARK(ShowPanelForTheFirstTime)->Unit(benchmark::kMicrosecond);

/// A title of 40 letters that drop in one after the other (1), or settle out of wrong ones (2), may cost 0.05 ms a
/// frame, up to what drawing needs. 0: it rests.
void ShowLetters(benchmark::State& state) {
    // 36 frames of 1/60 come to 0.6, a little more than the AnimationTime of 0.5 in Settle.
    constexpr int Frames = 36;  // until all are there
    const GameContent content;
    const auto loop = New<FrameLoop>();
    const Ref<Canvas> canvas = CreateObject("Canvas")->Add<Canvas>();
    constexpr std::string_view Drop = R"(
        { "type": "OnEnableTextFadeAnimation", "Settings": { "AnimationTime": 5, "AnimationTimeMovePercent": 90 } },
        { "type": "OnEnableTextMoveAnimation",
          "Settings": { "Offset": [0, 70, 0], "AnimationTime": 5, "AnimationTimeMovePercent": 90 } })";
    constexpr std::string_view Settle =
        R"({ "type": "OnEnableTextTypewriterAnimation", "Settings": { "Mode": "Decode", "AnimationTime": 0.5 } })";
    // The chosen animations are appended to the open list of components, and the last piece closes
    // it. Only 2 takes Settle; 0 and 1 both take Drop. The text has underscores instead of spaces,
    // so that each of its 40 characters has something to draw.
    const Ref<SceneObject> title = engine::Build(R"({ "rect": { "size": [1500, 90] }, "active": false, "components": [
        { "type": "Label", "Font": "@Fonts/Numbers", "Size": 60, "Text": "Twelve_wagons_and_a_kettle_on_the_roof!!" },
        { "type": "SimpleAnimationOnEnableHelper" }, )" +
                                                 std::string(state.range() == 2 ? Settle : Drop) + "] }");
    title->SetParent(canvas->Owner(), KeepWorld::No);
    const auto show = [&] {
        // Off first, so that every call is a new activation, also when the title is still active
        // from the last one.
        title->SetActive(false);
        SetActiveWithAnimation(title);
    };
    show();
    // One long frame carries the letters to their end, so that the loop measures a title at rest.
    if (state.range() == 0) loop->Frame(10);
    size_t shown = 0;
    for (int frame = 0; auto _ : state) {
        // The counter moves only for 1 and 2. At frames 36, 72 and so on the letters start anew,
        // off the clock; otherwise a long run would mostly measure a title at rest.
        if (state.range() > 0 && ++frame % Frames == 0) {
            state.PauseTiming();
            show();
            state.ResumeTiming();
        }
        loop->Frame(1.0 / 60);
        shown = std::max(shown, canvas->Picture().Quads.size());
    }
    // Each letter needs a quad. The library also tries short runs, and in 36 iterations or fewer
    // the letters may not all have come, so those aren't judged.
    if (shown < 40 && state.iterations() > Frames) state.SkipWithError("Letters are missing");
    DestroyNow(canvas->Owner());
}
BENCHMARK(ShowLetters)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

/// Icons that fly from the scene to a counter, under a camera.
struct Sky {
    Sky() {
        Lens->SetMain(true);
        const Ptr<SceneObject> interface = Assets::Load<SceneObject>("UI/Persistent");
        // Only the part named Icons is instantiated, not the whole interface; it is found even if
        // it is inactive.
        Pool = Instantiate(*interface->FindBelow("Icons", Inactive::Include))->Get<IconMotionPool>();
        Service = New<UIIconMotionService>(*Pool);
    }
    ~Sky() {
        LandAll();
        DestroyNow(Pool->Owner());
        DestroyNow(Lens->Owner());
    }
    void LandAll() {
        // Walks over a copy, since an icon that completes may leave the pool's list during the
        // loop.
        for (const auto& icon : std::vector(Pool->Flying())) icon->ForceComplete();
    }
    void Launch(int count) {
        // So long a flight that no icon lands by itself while it is measured.
        const RadiusSpawnParams longWay{.MotionDuration = 1e6f};
        for (int i = 0; i < count; ++i) {
            Service->Play(
                {},
                WorldPositionToUICounterMotion(Vector3{0, 0, 10}, Vector3{3, 2, 10}, {100, 100}, {40, 40}, 0, longWay),
                {});
        }
    }

    // Stands first, so that it is built before the other members and destroyed after them; the
    // constructor's body already loads an asset.
    GameContent Content;
    Ptr<FrameLoop> Loop = New<FrameLoop>();
    Ref<Camera> Lens = CreateObject("Camera")->Add<Camera>();
    Ref<IconMotionPool> Pool;
    Ptr<UIIconMotionService> Service;
};

/// 100 of them may cost 0.05 ms a frame, without drawing.
void FlyIcons(benchmark::State& state) {
    Sky sky;
    sky.Launch(100);
    for (int i = 0; i < 30; ++i) sky.Loop->Frame(1.0 / 60);
    // Advances only the late tweens instead of running a whole frame, which keeps everything else
    // out of the figure.
    for (auto _ : state) Tweens::Advance(TweenPhase::Late);
}
BENCHMARK(FlyIcons)->Unit(benchmark::kMicrosecond);

/// Ten at once: 0.05 ms.
void LaunchIcons(benchmark::State& state) {
    Sky sky;
    for (auto _ : state) {
        sky.Launch(10);
        state.PauseTiming();
        // Without this each iteration would add ten more icons to those still flying, and later
        // launches would meet a fuller pool.
        sky.LandAll();
        state.ResumeTiming();
    }
}
BENCHMARK(LaunchIcons)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
