/*
 * Takes three pictures for looking at rather than checking: all cutters in rows, the press at
 * work, and the forge and workshop at work together. Each scene is set up through services and
 * events, then played up to the moment worth seeing. The scenes build on one another in a single
 * visit, so their order matters.
 */
#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/home/stations/CraftEvent.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

// CINDERHOLD_PICTURES=/tmp build/debug/tests/test_game_home_stations --gtest_filter=StationPictures*
TEST(StationPictures, ShowAllCuttersAndStationsAtWork) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    if (!folder) GTEST_SKIP();
    Visit visit({.HasPictures = true});
    const auto save = [&](const std::string& name) { visit.SavePicture(folder + ("/" + name + ".png")); };

    for (const Ptr<ToolData>& level : GameConfig::Instance->Tool->ToolLevelContainer.Levels()) {
        // Ten to a row: level 1 is at x = -4.5 and z = -6, level 10 at x = 4.5, and level 11
        // begins the next row at z = -8. The row needs the whole-number division before the cast.
        const float column = static_cast<float>((level->Level - 1) % 10);
        const float row = static_cast<float>((level->Level - 1) / 10);
        const Ref<SceneObject> shown =
            Instantiate(*level->ItemPrefab, {.Position = Vector3(column - 4.5f, 1, -6 - row * 2)});
        shown->Transform().SetLocalEulerAngles({-60, 100, 0});
        shown->Transform().SetLocalScale(Vector3::One * 1.3f);
    }
    visit.Play(0.2);
    save("cutters");

    visit.Get<IToolProgressService>().SetLevel(6);
    visit.Give("Wood", 40);
    visit.WalkTo({-9.4f, 0, 5.2f}, 0.6f);
    visit.Play(0.5);
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({20, "CraftPlastic"});
    visit.Play(2.05);
    save("press");

    visit.Get<IToolX2BoostService>().NotifyBoostStarted();
    Build(R"({ "prefab": "@Props/Stations/MetalForgeWorking", "position": [5, 0, 4] })");
    visit.Give("Scrap", 10);
    // Set back from 6 before the upgrade is asked for, as that starts from the current level.
    visit.Get<IToolProgressService>().SetLevel(2);
    visit.Give("Panel", 6);
    visit.Give("Metal", 11);
    visit.WalkTo({8.5f, 0, 5.4f}, 0.6f);
    visit.Play(0.3);
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({5, "CraftMetal"});
    EventHolder<UpgradeToolEvents::OnProgress>::CallEvent({});
    visit.Play(2.5);
    save("workshop");
}

}  // namespace
}  // namespace game
