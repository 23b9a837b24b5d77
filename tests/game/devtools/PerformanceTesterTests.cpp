/*
 * Opens the performance tester in a visit with the debug flag and presses its switches in pairs.
 * The first press must take a drawing cost away and the second must bring back what was there, be
 * it the shadow distance, the sky, the fog or the lit shader.
 */
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quality.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/Shader.h"
#include "support/RemoteBalance.h"
#include "support/Visit.h"

namespace game {
namespace {

// Counts renderers, not materials, and looks at the first material alone. Renderers without
// materials, or with an empty first place, are left out.
int MaterialsWith(std::string_view shader) {
    const auto isDrawnWith = [&](const Ref<MeshRenderer>& renderer) {
        const auto& materials = renderer->SharedMaterials();
        return !materials.empty() && materials[0] && materials[0]->Shader()->Key() == shader;
    };
    return static_cast<int>(std::ranges::count_if(FindAll<MeshRenderer>(), isDrawnWith));
}

TEST(PerformanceTester, SwitchesCostsOffAndBack) {
    BeginWithConfiguration(R"({"game_config": {}, "debug": true})");
    Visit visit;
    EXPECT_TRUE(visit.IsShown("StatsPanel"));
    visit.Press("DeveloperTools/Tester");
    visit.Play(0.5);

    auto& quality = visit.Get<Quality>();
    const float shadows = quality.ShadowDistance();
    const auto press = [&](const std::string& button) {
        visit.Press("Controls/" + button);
        visit.Play(0.1);
    };
    press("Shadows");
    EXPECT_EQ(quality.ShadowDistance(), 0);
    press("Shadows");
    EXPECT_EQ(quality.ShadowDistance(), shadows);
    press("Skybox");
    EXPECT_FALSE(RenderSettings::Current().Sky);
    press("Skybox");
    EXPECT_TRUE(RenderSettings::Current().Sky);
    press("Fog");
    EXPECT_FALSE(RenderSettings::Current().Fog);
    press("Fog");
    EXPECT_TRUE(RenderSettings::Current().Fog);

    const int lit = MaterialsWith("Shaders/Lit");
    // The lit materials are collected before the switch is pressed. Its second press has to
    // restore the count taken above.
    press("Collect Materials: Lit");
    press("Unlit");
    EXPECT_EQ(MaterialsWith("Shaders/Lit"), 0);
    press("Unlit");
    EXPECT_EQ(MaterialsWith("Shaders/Lit"), lit);
}

}  // namespace
}  // namespace game
