/*
 * Puts a row of chests into the yard and opens them for gems or for a video. The first test plays
 * random turns with sudden breakdowns and compares gems, inventory and opened chests after each
 * turn. The second leaves the chest while its video runs. Chests are built by the tests, so they
 * have to be put there again after each restart, and their save keys tie them to what was stored.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/inventory/IInventoryService.h"
#include "game/lootbox/LootboxSpawnerSaveHandler.h"
#include "game/publisher/PublisherAds.h"
#include "support/ScriptedPhone.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

namespace game {
namespace {

constexpr int Places = 6;
// Places are 3 apart, from -7.5 for the first to 7.5 for the sixth.
Vector3 PlaceOf(int i) { return {-7.5f + 3.f * static_cast<float>(i), 0, 1.5f}; }
// Depends on the place alone, so a chest that is built again after a restart finds its earlier
// state.
std::string KeyOf(int i) { return "trial" + std::to_string(i); }

/// In a row on the way through the yard, for 30 Gems each.
void PutChests() {
    for (int i = 0; i < Places; ++i) {
        const std::string x = std::to_string(PlaceOf(i).X);
        Build(R"({"prefab": "@Gameplay/Chest", "position": [)" + x + R"(, 0, 1.5],
                  "set": {"LootboxSpawner.SaveKey": ")" +
              KeyOf(i) + R"(", "LootboxSpawner.DropID": "chest_common"}})");
    }
}
int Opened(Visit& visit) {
    int count = 0;
    // IsCollected counts as 0 or 1 here.
    for (int i = 0; i < Places; ++i) count += visit.Get<LootboxSpawnerSaveHandler>().IsCollected(KeyOf(i));
    return count;
}
int ThingsOf(Visit& visit) { return static_cast<int>(visit.Get<IInventoryService>().GetAllItems().size()); }

// Whenever the power fails: each payment has opened one chest, and no chest gave twice.
TEST(WorldChests, GiveForEachPaymentOnceWheneverTheGameDies) {
    // 5 * 30 + 10 = 160 gems: five chests can be paid, and the 10 left over don't buy the sixth.
    constexpr int Price = 30, Gems = 5 * Price + 10;  // for one fewer than there are
    Visit visit({.Adverts = AdvertPlay::Show});
    visit.Give("Gems", Gems);
    const int things = ThingsOf(visit);
    visit.ComeBack();
    PutChests();
    // A fixed seed, so a failing turn can be played again.
    Random dice(64);
    for (int turn = 0; turn < 40; ++turn) {
        SCOPED_TRACE(turn);
        visit.Hero().SetTo(PlaceOf(dice.Range(0, Places)) + Vector3{0, 0, -1.4f});
        // Sometimes too short for the bar to appear, and then this turn presses nothing.
        visit.Play(dice.Range(0.05f, 0.6f));
        if (visit.IsShown("BesideOffer")) {  // she has no gems left
            if (visit.CanPress("CloseOffer")) visit.Press("CloseOffer");
        } else if (visit.IsShown("ChestBar/Pay")) {
            visit.Press("ChestBar/Pay");
            // About every second time the button is pressed again if it still shows. A double
            // press must not pay twice.
            if (visit.IsShown("ChestBar/Pay") && dice.Range(0, 2) == 0)
                visit.Hand().Press(visit.PlaceOf("ChestBar/Pay"));
        }
        // Up to 89 frames, about a second and a half, so a breakdown can hit different stages of
        // the opening.
        for (int frames = dice.Range(0, 90); frames > 0; --frames) visit.Play(1.0 / 60);
        if (visit.IsShown("LootboxWindow/Continue")) visit.Press("LootboxWindow/Continue");
        if (dice.Range(0, 4) == 0) {
            visit.BreakDown();
            PutChests();
        }
        // With 2 chests opened, 60 gems must be gone and 2 things must have come. A payment
        // without its chest, or a chest that gave twice, breaks one of the two equations.
        ASSERT_EQ(Gems - visit.CountOf("Gems"), Price * Opened(visit));
        ASSERT_EQ(ThingsOf(visit) - things, Opened(visit));
    }
    // The run is long enough to spend the gems on all five.
    EXPECT_EQ(Opened(visit), 5);
}

TEST(WorldChests, OpenForTheVideoThatSheWatchedWhereverSheIs) {
    Visit visit;
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    adverts->Init({.rewarded_id = "video"});
    PutChests();
    visit.Hero().SetTo(PlaceOf(1) + Vector3{0, 0, -1.4f});
    visit.Play(0.5);
    visit.Press("ChestBar/Watch");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Message")) << "there is no video";
    EXPECT_EQ(Opened(visit), 0);

    phone->Ready = {"video"};
    visit.Press("ChestBar/Watch");
    phone->OnEvent({.Step = AdStep::Displayed, .Unit = "video"});
    // She goes from the second chest to the fifth while the advert is shown. The reward belongs to
    // the chest where she pressed Watch, not to the nearest one.
    visit.Hero().SetTo(PlaceOf(4) + Vector3{0, 0, -1.4f});
    visit.Play(2);
    phone->OnEvent({.Step = AdStep::Rewarded, .Unit = "video"});
    phone->OnEvent({.Step = AdStep::Hidden, .Unit = "video"});
    visit.Play(3);
    EXPECT_TRUE(visit.Get<LootboxSpawnerSaveHandler>().IsCollected(KeyOf(1)));
    EXPECT_EQ(Opened(visit), 1);
    visit.Press("LootboxWindow/Continue");
    visit.Play(1);
    // The bar is back for the fifth chest, which the video has left closed.
    EXPECT_TRUE(visit.IsShown("ChestBar/Pay")) << "of the one beside her";
}

}  // namespace
}  // namespace game
