/*
 * Lays out every clip of each listed figure as a grid of still poses, draws one frame and checks
 * that the whole grid needs few draw calls. ClipsOf collects the clips from the graph, LayOut
 * places a copy of the figure for each pose, and the test fits camera and window to the grid.
 * Pictures are saved only when the environment names a folder.
 */
#include "engine/animation/AnimatorGraph.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/AssetStore.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/FrameStats.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/Quality.h"
#include "engine/scene/LayerTable.h"
#include "engine/screen/Screen.h"
#include "engine/screen/Window.h"
#include "support/TestWorld.h"

#include <cstdlib>

namespace engine {
namespace {

// Must be at least 2, since LayOut divides by one less.
constexpr int Columns = 8;
constexpr float Width = 2.2f;  // of the place that each pose has
constexpr float Height = 2.5f;

std::vector<Ptr<AnimationClip>> ClipsOf(const AnimatorGraph& graph) {
    std::vector<Ptr<AnimationClip>> clips;
    for (const GraphLayer& layer : graph.Layers()) {
        for (const GraphState& state : layer.States) {
            for (const BlendClip& motion : state.Motions) {
                // States and layers may share a clip; it gets one row, at the place of its first
                // use.
                if (std::ranges::find(clips, motion.Clip) == clips.end()) clips.push_back(motion.Clip);
            }
        }
    }
    return clips;
}

/// A row for each clip, from its beginning on the left to its end on the right.
void LayOut(const SceneObject& prefab, const std::vector<Ptr<AnimationClip>>& clips) {
    for (size_t row = 0; row < clips.size(); ++row) {
        for (int column = 0; column < Columns; ++column) {
            const Vector3 place{(static_cast<float>(column) + 0.5f) * Width, -static_cast<float>(row) * Height, 0};
            const Ref<SceneObject> figure = Instantiate(prefab, {.Position = place, .Rotation = Euler(0, 130, 0)});
            // The animator would otherwise write its own pose over the sampled one.
            figure->Get<Animator>()->SetEnabled(false);
            const Ref<ClipPlayer> player = figure->Add<ClipPlayer>();
            player->SetDefaultClip(clips[row]);
            player->Play();
            // The columns run from 0 / 7 to 7 / 7, so the last one shows the very end of the clip.
            player->FirstState()->SetNormalizedTime(static_cast<float>(column) / (Columns - 1));
            // Writes the pose at once. Stopping comes after it, so that the pose stands still when
            // it is drawn.
            player->Sample();
            player->Stop();
        }
    }
}

}  // namespace

/// CINDERHOLD_PICTURES=folder keeps a picture of each figure in all poses there.
TEST(FigurePictures, ShowEveryClipInFewDrawCalls) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    const Ptr<Screen> screen = New<Screen>();
    const Ptr<Window> window = New<Window>(*screen, WindowSettings{.Title = "Figures", .Size = {160, 90}});
    const Quality quality({{.Name = "High", .Msaa = folder ? 4 : 0}});
    TestWorld world;
    AssetStore::Current().AddRoot("content");
    LayerTable::Apply();
    for (const std::string name :
         {"Juno", "Walker", "Runner", "Bulk", "SpitterShell", "DualLaser", "TurretPreview", "Chest"}) {
        world.Enter(name, [](Scene&) {});
        const auto prefab = Assets::Load<SceneObject>("Figures/" + name);
        const std::vector<Ptr<AnimationClip>> clips = ClipsOf(*prefab->Get<Animator>()->Graph());
        LayOut(*prefab, clips);

        const Vector2 size{Columns * Width, static_cast<float>(clips.size()) * Height};
        // 90 pixels for each unit: 8 * 2.2 = 17.6 units make 1584 pixels in width.
        if (folder) window->SetSize({RoundToInt(size.X * 90), RoundToInt(size.Y * 90)});
        const Ref<Camera> camera = world.Spawn<Camera>("Camera");
        camera->SetMain(true);
        camera->SetClear(ClearMode::SolidColor);
        camera->SetBackground(*Color::FromHex("E8D5B0"));
        camera->SetFieldOfView(8);
        // Half of the 8 degrees lies above the middle, hence the tangent of 4. One row of 2.5
        // gives 1.25 / 0.0699, about 17.9 units. The narrow angle keeps the outer figures almost
        // free of perspective.
        const float away = size.Y / 2 / std::tan(4 * static_cast<float>(M_PI) / 180);
        // The poses stand at depth 0, so 5 units before and behind them are drawn.
        camera->SetNearClip(away - 5);
        camera->SetFarClip(away + 5);
        // Row 0 stands at height 0 and the others below it. The extra 0.2 leaves a margin under
        // the feet of the last row.
        camera->Owner().Transform().SetPosition({size.X / 2, Height - size.Y / 2 - 0.2f, -away});
        const Ref<Light> sun = world.Spawn<Light>("Sun");
        sun->Owner().Transform().SetEulerAngles({40, -35, 0});
        // No time passes; the frame is only there to draw.
        world.Frame(0);
        if (folder) EXPECT_TRUE(Drawing::SaveScreenshot(std::filesystem::path(folder) / (name + ".png")));
        // Equal parts of all figures go together.
        EXPECT_GT(FrameStats::Last().DrawCalls, 0) << name;
        // The limit is for the whole grid: with five clips there are already 40 figures, so one
        // call for each would be too many.
        EXPECT_LT(FrameStats::Last().DrawCalls, 40) << name;
    }
}

}  // namespace engine
