/*
 * Fills three rows of the perk prefab through InitSkill and reads back which texts and marks they
 * show. The rows stand for an open perk of a unit, one still closed, and one from the character's
 * own levels. They are built on a page of their own, so the squad panel needn't be open.
 */
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/progression/ICharacterLevelSystem.h"
#include "game/progression/Perk.h"
#include "game/ui/squad/PerkInfoSetter.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

/// Set CINDERHOLD_PICTURES to a folder to look at the lines there.
TEST(PerkInfoSetter, SaysWhatAPerkGivesAndFromWhichLevelOn) {
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    const auto page = Build(R"({ "id": "page", "rect": { "at": "Center", "size": [700, 400] },
        "components": [{ "type": "Canvas", "SortingOrder": 60 }], "children": [
            { "prefab": "@UI/Squad/PerkRow", "name": "First", "rect": { "position": [0, 100] } },
            { "prefab": "@UI/Squad/PerkRow", "name": "Second" },
            { "prefab": "@UI/Squad/PerkRow", "name": "Third", "rect": { "position": [0, -100] } }] })");
    const auto rows = page->GetAllBelow<PerkInfoSetter>();
    // The rows are filled by index but checked by name, so they must come in the order of the
    // children above.
    ASSERT_EQ(rows.size(), 3u);
    const auto& perks = visit.Get<SquadService>().TryGetUnitMainDataById("brock_3")->PerksByLevel;
    // The last argument chooses between Unlocked and Locked. The level given here is only shown,
    // as "Level 5".
    rows[0]->InitSkill(perks[0].OpenLevelLevel, *perks[0].Perk, true);
    rows[1]->InitSkill(perks[1].OpenLevelLevel, *perks[1].Perk, false);
    // This perk belongs to a character level and not to a unit, and its row is the one that shows
    // Extra.
    rows[2]->InitSkill(15, *visit.Get<ICharacterLevelSystem>().GetVirtualLevel(8)->Perks[0], false);
    visit.Play(0.5);

    const auto text = [&](std::string_view path) { return visit.TextOf(path); };
    EXPECT_EQ(text("First/Level"), "Level 5");
    EXPECT_EQ(text("First/Text"), "Squad health");
    EXPECT_EQ(text("First/Value"), "+5%");
    EXPECT_TRUE(visit.IsShown("First/Unlocked") && !visit.IsShown("First/Locked"));
    EXPECT_TRUE(visit.IsShown("Second/Locked") && !visit.IsShown("Second/Unlocked"));
    EXPECT_TRUE(visit.IsShown("Third/Extra") && !visit.IsShown("First/Extra"));
    visit.Press("Second");
    if (folder) visit.SavePicture(std::filesystem::path(folder) / "perkRows.png");
}

}  // namespace
}  // namespace game
