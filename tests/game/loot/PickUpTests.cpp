/*
 * The hero is set down on or beside pick-ups in a running game, and what she owns is read
 * afterwards. The tests cover pick-ups that must pay once across a return, unnamed ones that must
 * each pay, a tool whose pick-up event throws, and a large drop that must be counted in time. Time
 * passes through Play and PlayUntil, so the order of moving her, building things and playing
 * decides what is touched when.
 */
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/resources/ResourceData.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/loot/IPickUpSaveHandler.h"
#include "game/loot/IResourceParticleService.h"
#include "game/loot/PickUpController.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

TEST(PickUps, ArePaidOnceInHerLife) {
    constexpr Vector3 place{0, 0, 4};
    const char* folder = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = folder != nullptr});
    // Both things carry fixed IDs, so laying them out a second time gives the same pick-ups as far
    // as the save can tell.
    const auto layOut = [] {
        Build(R"({ "prefab": "@Gameplay/ResourcePickUp", "position": [0, 0, 4], "set": {
            "ResourcePickUpController.Model.ID": "test_wood",
            "ResourcePickUpController.Model.Resource": { "Data": "@Resources/Wood", "Capacity": 3 } } })");
        Build(R"({ "prefab": "@Gameplay/DrawTokenPickUp", "position": [0.5, 0, 4],
                   "set": { "PickUpController.Model.ID": "test_token" } })");
    };
    layOut();
    visit.Hero().SetTo(place - Vector3{0, 0, 3});
    visit.Play(0.5);
    if (folder) visit.SavePicture(std::string(folder) + "/pickups.png");
    visit.Hero().SetTo(place);
    visit.Play(0.3);
    visit.Hero().SetTo({0, 0, -8});
    visit.Play(0.3);
    visit.Hero().SetTo(place);  // before it has gone
    visit.Play(6);
    EXPECT_EQ(visit.CountOf("Wood"), 3);
    EXPECT_EQ(visit.Get<IHardCurrencyService>().SilverGachaKeysCount(), 1);

    visit.ComeBack();
    visit.Hero().SetTo(place);
    visit.Play(0.3);
    // She is already standing there when they appear, so they are touched without a step from her.
    // The counts must still be 3 and 1.
    layOut();  // the scene has them again, and she stands there
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Wood"), 3);
    EXPECT_EQ(visit.Get<IHardCurrencyService>().SilverGachaKeysCount(), 1);
}

TEST(PickUps, ThatRaidsMakeAreNotTakenForEachOther) {
    Visit visit;
    for (int bundle = 1; bundle <= 2; ++bundle) {
        // No ID is set here. If the second bundle were taken for the first, the count would stay
        // at 3 and never reach 6.
        const auto made = Build(R"({ "prefab": "@Gameplay/ResourcePickUp", "position": [0, 0, 4], "set": {
            "ResourcePickUpController.Model.Resource": { "Data": "@Resources/Wood", "Capacity": 3 } } })");
        // She steps back before any time passes, as in the second round the bundle is built right
        // where she stands.
        visit.Hero().SetTo({0, 0, 1});
        visit.Play(0.5);
        visit.Hero().SetTo({0, 0, 4});
        EXPECT_TRUE(visit.PlayUntil([&] { return visit.CountOf("Wood") == 3 * bundle; }, 3));
    }
}

TEST(PickUps, TheCutterIsHersThoughSomethingFailsAsSheTakesIt) {
    Visit visit;
    // Searches anew at each call, since the cutter found before ComeBack isn't the one found after
    // it.
    const auto cutters = [] { return FindAll<ToolPickUpController>(); };
    visit.Get<IPickUpSaveHandler>().AddID(cutters().front()->ID());  // noted as taken, but she never got it
    visit.ComeBack();
    ASSERT_FALSE(cutters().empty());
    visit.ExpectError("a fault elsewhere");
    // The listener throws in the middle of the pick-up; the tool level must reach 1 all the same.
    cutters().front()->OnPickUp.Add(Bind([] { throw std::runtime_error("a fault elsewhere"); }));
    visit.WalkTo({-3.5f, 0, -2.9f}, 0.6f);
    visit.Play(0.5);
    EXPECT_EQ(visit.Get<IToolProgressService>().Level(), 1);
    visit.ComeBack();
    EXPECT_TRUE(cutters().empty());
}

TEST(Drops, OfABossAreNotCountedOutCoinByCoin) {
    Visit visit({.FramesPerSecond = 30});
    const int before = visit.CountOf("Coins");
    visit.Get<IResourceParticleService>().Drop({visit.Resource("Coins"), 200}, visit.Hero().GetPosition());
    // 4.5 seconds at 30 frames are 135 frames, so 200 coins can't arrive in time at one per frame.
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.CountOf("Coins") == before + 200; }, 4.5));
}

}  // namespace
}  // namespace game
