/*
 * Walks a player onto build spots and checks the panels that appear there, from the first order
 * through choice, timer and claim to the next upgrade. The fixture starts her at Away, outside the
 * spots; StepOnto brings her to one and BuildDualLaser pays for a turret there. One test follows
 * this path with restarts, another hides, locks and destroys the spot under its panel. The last
 * writes finished turrets straight into the save to compare the values shown.
 */
#include "game/save/ILevelSaveService.h"
#include "game/turrets/BaseTurretController.h"
#include "game/turrets/buildspots/IBuildInteractionLock.h"
#include "game/turrets/buildspots/TurretBuildSpotController.h"
#include "game/turrets/buildspots/TurretBuildSpotSaveHandler.h"
#include "game/turrets/buildspots/TurretBuildSpotState.h"
#include "game/ui/buildspots/BuildSpotProgressionPanelController.h"
#include "support/Visit.h"

#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures, on screens of three shapes.

namespace game {
namespace {

// Null without the variable. Then Photograph does nothing and only the first screen is tested.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
constexpr Vector3 FirstSpot{60.4f, 0, 0.5f};
constexpr Vector3 SecondSpot{66.4f, 0, 6};
// About 3.4 from the first spot, far enough for its panel to close.
constexpr Vector3 Away{57, 0, 1};

// Gives an empty Ref if no spot has the id; the tests use the result unchecked, so the id must
// exist in the scene.
Ref<TurretBuildSpotController> FindSpot(const std::string& id) {
    for (const auto& spot : FindAll<TurretBuildSpotController>()) {
        if (spot->SpotId() == id) return spot;
    }
    return {};
}

class BuildSpotPanels : public testing::TestWithParam<Vector2Int> {
protected:
    BuildSpotPanels() {
        // The checkpoint is saved first, because ComeBack puts her where the save says.
        Player.Get<ILevelSaveService>().SaveCheckPoint(Away);
        Player.ComeBack();
        Player.Play(5.5);  // the breach is shown to her
    }

    void StepOnto(Vector3 spot) {
        Player.WalkTo(spot, 0.6f);
        Player.Play(0.7);
    }
    void Photograph(const std::string& name) {
        if (!Pictures) return;
        // The shape goes into the name so that the screens don't overwrite each other's pictures,
        // as in build-1920x1080.png.
        const std::string shape = std::to_string(GetParam().X) + "x" + std::to_string(GetParam().Y);
        Player.SavePicture(std::string(Pictures) + "/" + name + "-" + shape + ".png");
    }
    // She must already stand on an empty spot and carry none of the three resources: what is given
    // here is the exact price, and the sum has to be zero afterwards.
    void BuildDualLaser() {
        Player.Give("Panel", 4);
        Player.Give("Metal", 3);
        Player.Give("Coins", 100);
        Player.Play(0.5);
        Photograph("build");
        Player.Press("Offer/Order");
        Player.Play(1);
        EXPECT_FALSE(Player.IsShown("Offer/Order"));
        Photograph("choice");
        Player.Press("TurretCard");
        Player.Play(0.6);
        Player.Press("TurretPanel/Choose");
        Player.Play(1);
        EXPECT_EQ(Player.CountOf("Panel") + Player.CountOf("Metal") + Player.CountOf("Coins"), 0);
        EXPECT_TRUE(Player.IsShown("Job/Timer"));
        Photograph("building");
    }

    // Created before the constructor's body, which already plays with it; the screen size comes
    // from the test's parameter.
    Visit Player{{.Size = GetParam(), .HasPictures = Pictures != nullptr}};
};

TEST_P(BuildSpotPanels, LeadHerFromAnEmptySpotToATurretOfLevelTwo) {
    StepOnto(FirstSpot);
    Photograph("build-poor");
    // She has no resources yet, so the order must lead to a hint and not to the choice of turrets.
    Player.Press("Offer/Order");
    Player.Play(7);  // she is shown where panels come from
    EXPECT_FALSE(Player.IsShown("TurretPanel"));

    BuildDualLaser();
    StepOnto(SecondSpot);
    EXPECT_TRUE(Player.IsShown("Build/Order")) << "each spot has its own panel";
    Photograph("second");
    // The build goes on across the restart and ends within the six seconds, so the panel offers
    // the claim.
    Player.ComeBack();
    Player.Play(6);
    StepOnto(FirstSpot);
    Photograph("claim");
    Player.Press("Job/Claim");
    Player.Play(2);
    EXPECT_FALSE(Player.IsShown("Job"));

    EXPECT_EQ(Player.TextOf("Upgrade/Levels"), "1 → 2");
    EXPECT_EQ(Player.TextOf("Damage/Current") + " " + Player.TextOf("Damage/Next"), "9 11");
    EXPECT_EQ(Player.TextOf("Range/Current") + " " + Player.TextOf("Range/Next"), "9.00 9.20");
    // Only values that the next level changes get a row; damage goes from 9 to 11 and range from
    // 9.00 to 9.20.
    EXPECT_FALSE(Player.IsShown("Upgrade/Speed"));
    Player.Give("Panel", 6);
    Player.Give("Metal", 10);
    Player.Play(0.3);
    Photograph("upgrade");
    Player.Press("Offer/Order");
    Player.Play(1);
    Photograph("upgrading");
    Player.ComeBack();
    StepOnto(Away);
    StepOnto(FirstSpot);
    Player.Press("TimerButtons/Video");  // free, so shortly before the end
    Player.Play(0.7);
    Player.Press("Job/Claim");
    Player.Play(3);
    EXPECT_EQ(Player.TextOf("Upgrade/Levels"), "2 → 3");
    Photograph("next");
    Player.WalkTo(Away);
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("Offer/Order"));
    Photograph("away");
}

TEST_P(BuildSpotPanels, ComeAndGoWithTheirSpot) {
    // Stays valid because the scene isn't reloaded in this test; after Destroy below it must not
    // be used any more.
    SceneObject& spot = FindSpot("row_spot_1")->Owner();
    const auto panels = [] { return FindAll<BuildSpotProgressionPanelController>().size(); };
    StepOnto(FirstSpot);
    auto& lock = Player.Get<IBuildInteractionLock>();
    lock.Lock();
    Player.Play(0.3);
    EXPECT_FALSE(Player.IsShown("Offer/Order"));
    lock.Unlock();
    Player.Play(0.3);
    EXPECT_TRUE(Player.IsShown("Offer/Order"));

    BuildDualLaser();
    spot.SetActive(false);
    Player.Play(0.5);
    EXPECT_FALSE(Player.IsShown("Job")) << "nothing floats over a place that isn't there";
    spot.SetActive(true);
    Player.Play(0.5);
    EXPECT_TRUE(Player.IsShown("Job/Timer"));
    // Switching the spot off and on must bring back its one panel, not add a second.
    EXPECT_EQ(panels(), 1);
    Player.Play(6);
    Player.Press("Job/Claim");
    Player.Play(2);
    // The progress panel lives only as long as a job: it goes with the claim, and below with the
    // destroyed spot.
    EXPECT_EQ(panels(), 0);

    Player.Give("Panel", 6);
    Player.Give("Metal", 10);
    Player.Play(0.3);
    Player.Press("Offer/Order");
    Player.Play(0.5);
    EXPECT_TRUE(Player.IsShown("Job/Timer"));
    Destroy(spot);
    Player.Play(0.5);
    EXPECT_EQ(panels(), 0);
}

TEST(BuildSpotPanel, NamesTheDamageThatATurretDoes) {
    constexpr int Flame = 1;
    constexpr int Tar = 2;
    Visit visit;
    // Replaces the whole record of the spot, so nothing of the turret before remains, and persists
    // it ahead of the restart that loads it.
    const auto comeBackTo = [&](int kind, int level) {
        auto& spots = visit.Get<TurretBuildSpotSaveHandler>();
        const int built = static_cast<int>(TurretBuildSpotState::Built);
        spots.GetOrCreate("row_spot_1") = {.State = built, .SelectedOptionIndex = kind, .UpgradeLevel = level};
        spots.Persist();
        visit.Get<ILevelSaveService>().SaveCheckPoint(Away);
        visit.ComeBack();
        visit.Play(5.5);  // the breach is shown to her
        visit.WalkTo(FirstSpot, 0.6f);
        visit.Play(0.7);
    };
    comeBackTo(Flame, 1);
    EXPECT_EQ(FindSpot("row_spot_1")->Turret()->Context().Damage(), 8);
    EXPECT_EQ(visit.TextOf("Damage/Current") + " " + visit.TextOf("Damage/Next"), "8 9");
    comeBackTo(Tar, 0);
    EXPECT_TRUE(visit.IsShown("Upgrade/Range"));
    // Tar's damage is the same at the next level, so its row is left out, while range still grows.
    EXPECT_FALSE(visit.IsShown("Upgrade/Damage")) << "2 stays 2";
}

const std::vector<Vector2Int> Screens{{1920, 1080}, {1440, 1080}, {2520, 1080}};
// Runs all three shapes when pictures are wanted, otherwise 1920 by 1080 alone.
INSTANTIATE_TEST_SUITE_P(Screens, BuildSpotPanels,
                         testing::ValuesIn(Screens.begin(), Screens.begin() + (Pictures ? 3 : 1)));

}  // namespace
}  // namespace game
