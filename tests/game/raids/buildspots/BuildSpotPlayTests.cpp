/*
 * Pays for a turret at one build spot, waits out the build and claims it. The fixture returns to a
 * checkpoint first; the test then mixes direct calls on the spot's controller with presses in the
 * interface. Progress is read from the controller, which is looked up afresh at each use.
 */
#include "engine/objects/Transform.h"
#include "game/core/PauseService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/raids/buildspots/TurretBuildSpotController.h"
#include "game/raids/buildspots/TurretBuildSpotPanelData.h"
#include "game/raids/towerdefense/TurretBuildSpotEvents.h"
#include "game/raids/turrets/BaseTurretController.h"
#include "game/save/ILevelSaveService.h"
#include "support/Visit.h"

#include <gtest/gtest.h>

// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
using enum TurretBuildSpotState;

class BuildSpotPlay : public testing::Test {
protected:
    BuildSpotPlay() {
        // Saved before ComeBack, since a checkpoint set afterwards could not decide where she
        // returns.
        Player.Get<ILevelSaveService>().SaveCheckPoint({59, 0, 3.2f});
        Player.ComeBack();
    }
    Ref<TurretBuildSpotController> Spot(const std::string& id = "row_spot_1") {
        for (const auto& spot : FindAll<TurretBuildSpotController>(Inactive::Include)) {
            if (spot->SpotId() == id) return spot;
        }
        return {};
    }
    void Photograph(const std::string& name) {
        // An empty variable counts as unset; otherwise the path would start at the root, as in
        // /plate.png.
        if (Pictures && *Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    void ChooseDualLaser() {
        Spot()->StartBuild();
        Player.Play(1);
        Player.Press("TurretCard");
        Player.Play(0.6);
        Photograph("choice");
        Player.Press("TurretPanel/Choose");
        Player.Play(0.5);
    }

    Visit Player{{.HasPictures = Pictures != nullptr}};
};

TEST_F(BuildSpotPlay, GivesATurretThatIsPaidBuiltAndClaimed) {
    Photograph("plate");
    Player.Give("Panel", 5);
    Player.Give("Metal", 6);
    Player.WalkTo({60.4f, 0, 0.5f});
    Player.Play(0.5);
    Photograph("entered");
    ChooseDualLaser();
    // Of the 5 Panel and 6 Metal given above, the choice has taken 4 and 6.
    EXPECT_EQ(Player.CountOf("Panel"), 1);
    EXPECT_EQ(Player.CountOf("Metal"), 0);
    EXPECT_EQ(Spot()->CurrentState(), Building);
    Player.Play(2);
    Photograph("building");
    // Only 2.5 s have passed since Choose, so this claim must change nothing; the 4 s that follow
    // make it 6.5, and by then the build must be ready.
    Spot()->ClaimBuild();
    EXPECT_EQ(Spot()->CurrentState(), Building) << "it isn't finished";
    Player.Play(4);
    ASSERT_EQ(Spot()->CurrentState(), BuildReady);
    EXPECT_FALSE(Spot()->Turret());
    Photograph("ready");
    Spot()->ClaimBuild();
    Player.Play(0.3);
    Photograph("claimed");
    Player.Play(1);
    ASSERT_TRUE(Spot()->Turret());
    EXPECT_EQ(Spot()->Turret()->Context().Damage(), 9);
    Photograph("built");
    Player.WalkTo({59, 0, 3.2f});
}

}  // namespace
}  // namespace game
