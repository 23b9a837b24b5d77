/*
 * The hero waits beside a stash box, first breaking off and then staying, to check that it opens a
 * single time and pays in full even if it is destroyed right after. The fixture counts the opening
 * messages and collects the haptic ticks, which show how the wait proceeds. The one test runs
 * twice, with drop particles and without.
 */
#include "game/device/TapticFeedback.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/loot/LootableEvents.h"
#include "game/loot/StashBoxController.h"
#include "game/messaging/IMessagingService.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

// A stash box in the home scene until raids have theirs. CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

// Null when the variable isn't set; then the visit runs without pictures and Photograph does
// nothing.
const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");

class StashBox : public testing::TestWithParam<bool> {
protected:
    StashBox() {
        Player.Hero().Owner().Transform().SetPosition({0, 0, -9});
        Player.Get<IMessagingService>().Subscribe<StashBoxOpenedMessage>(Bind([this] { ++Openings; }), {});
        TapticFeedback::Use(Phone);
    }
    void Place(bool hasParticles) {
        Box = Build(std::string(R"({"prefab": "@Gameplay/StashBox", "position": [4, 0, -8],
                                   "set": {"StashBoxController.IsEmitDropResource": )") +
                    (hasParticles ? "true}}" : "false}}"))
                  ->Get<StashBoxController>();
        Player.Play(0.5);
    }
    // The order of the names fixes the expected text: "80 4 4 1 " means 80 Coins, 4 Panel, 4 Metal
    // and 1 Basic Shard, with a space after each.
    std::string Carried() {
        std::string all;
        for (const char* name : {"Coins", "Panel", "Metal", "Basic Shard"}) {
            all += std::to_string(Player.CountOf(name)) + " ";
        }
        return all;
    }
    void Photograph(const std::string& name) {
        if (Pictures) Player.SavePicture(std::string(Pictures) + "/" + name + ".png");
    }
    Visit Player{{.HasPictures = Pictures != nullptr}};
    Ptr<ScriptedHaptics> Phone = New<ScriptedHaptics>();
    Ref<StashBoxController> Box;
    int Openings = 0;
};
INSTANTIATE_TEST_SUITE_P(ParticlesAndIcons, StashBox, testing::Bool());

TEST_P(StashBox, OpensOnceForWhoeverWaitsAndLosesNothing) {
    Place(GetParam());
    Player.WalkTo({2.4f, 0, -8.8f}, 0.2f);
    // Four seconds are just too short. Had they been kept, the box would open within the first two
    // seconds of the second wait.
    Player.Play(4);
    Photograph("stash_box_waits");
    Player.WalkTo({0, 0, -9});
    Player.Play(3);
    EXPECT_EQ(Openings, 0);

    Player.WalkTo({2.4f, 0, -8.8f}, 0.2f);
    Phone->Played.clear();
    Player.Play(2);
    const size_t ticksAtFirst = Phone->Played.size();
    EXPECT_EQ(Openings, 0) << "the wait begins anew";
    Player.Play(2);
    // The ticks must come faster towards the end: after 5 in the first two seconds, there must be
    // at least 11 after four.
    EXPECT_GT(Phone->Played.size(), ticksAtFirst * 2);
    ASSERT_TRUE(Player.PlayUntil([&] { return Openings == 1; }, 1.2));
    EXPECT_FALSE(Box->IsAvailable());
    Player.Play(0.35);
    Photograph("stash_box_opens");

    Destroy(Ref<Object>(Box->Owner()));  // the raid's chunk goes with it
    Player.Play(5);
    EXPECT_EQ(Carried(), "80 4 4 1 ");
    EXPECT_EQ(Openings, 1);
}

}  // namespace
}  // namespace game
