/*
 * Plays visits in which the hero lacks resources and checks when a pile of them appears, what it
 * gives and when it goes away. A test sets up the remote configuration where delays matter, places
 * her, lets game time run and then looks for the pile's view in the scene. The steps build on one
 * another: a pile taken or left behind decides when the next one is due. The last test asks the
 * service directly what it would offer.
 */
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/lootbox/piles/RewardedResourcePileService.h"
#include "game/lootbox/piles/RewardedResourcePileView.h"
#include "game/publisher/PublisherAds.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/Visit.h"

namespace game {
namespace {

// Gives the first view found or an empty Ref, so a test can ask for the pile as a yes or no before
// it uses it.
Ref<RewardedResourcePileView> Pile() {
    const auto piles = FindAll<RewardedResourcePileView>();
    return piles.empty() ? Ref<RewardedResourcePileView>() : Ref<RewardedResourcePileView>(piles.front());
}

// The ship in the yard wants 10 Panels and 10 Metal.
TEST(Piles, BringWhatSheLacksForAVideo) {
    // The settings are themselves a JSON text inside the JSON, hence the escaped quotes. They are
    // set before Visit begins the game.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {
        "RewardedResourcePileSettings": "{\"MinTaskIndex\": 0}" }}}})");
    Visit visit;
    visit.WalkTo({1.5f, 0, -14}, 1);
    ASSERT_TRUE(visit.PlayUntil([] { return bool(Pile()); }, 120));
    const auto walkThere = [&] { visit.WalkTo(Pile()->Owner().Transform().Position(), 1); };

    walkThere();
    visit.Press("Holder/Take");
    visit.Play(2);
    // One pile brings 20, twice the 10 Panels that are wanted.
    EXPECT_EQ(visit.CountOf("Panel"), 20);
    EXPECT_FALSE(Pile());

    // Metal is what she still lacks. She looks at it and lets it go: behind her back.
    visit.Play(118);
    // By now 120 seconds have gone since the pile was taken. The next one is due within the 5
    // seconds that follow.
    EXPECT_FALSE(Pile());
    visit.Play(5);
    ASSERT_TRUE(Pile());
    walkThere();
    visit.Play(65);
    // The same 65 seconds are waited twice: beside the pile they don't remove it, far from it they
    // do.
    EXPECT_TRUE(Pile());
    visit.Hero().SetTo({-18, 0, 8});
    visit.Play(65);
    EXPECT_FALSE(Pile());
    EXPECT_EQ(visit.CountOf("Metal"), 0);
    visit.Hero().SetTo({1.5f, 0, -14});

    // The phone is declared before the adverts that are built on it, so it outlives them.
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    adverts->Init({.rewarded_id = "video"});
    ASSERT_TRUE(visit.PlayUntil([] { return bool(Pile()); }, 125));
    walkThere();
    visit.Press("Holder/Take");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Message")) << "there is no video";
    phone->Ready = {"video"};
    visit.Press("Holder/Take");
    phone->OnEvent({.Step = AdStep::Displayed, .Unit = "video"});
    // Longer than the 65 seconds above. The pile has to be there still when the reward comes.
    visit.Play(70);
    EXPECT_TRUE(Pile()) << "its time stands still meanwhile";
    phone->OnEvent({.Step = AdStep::Rewarded, .Unit = "video"});
    phone->OnEvent({.Step = AdStep::Hidden, .Unit = "video"});
    visit.Play(2);
    EXPECT_EQ(visit.CountOf("Metal"), 20);
}

TEST(Piles, ComeBeforeHerEyes) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {
        "RewardedResourcePileSettings": "{\"MinTaskIndex\": 0, \"InitialDelay\": 5}" }}}})");
    Visit visit;
    visit.WalkTo({1.5f, 0, -14}, 1);
    visit.Hero().SetTo({-18, 0, 8});
    visit.Play(20);
    // She has been away for 20 seconds, well past the delay of 5, so it is the place that is
    // missing and not the time. Back in the yard the pile needs 3 seconds at most.
    EXPECT_FALSE(Pile()) << "there is no place for one";
    visit.Hero().SetTo({1.5f, 0, -14});
    EXPECT_TRUE(visit.PlayUntil([] { return bool(Pile()); }, 3));
}

TEST(Piles, ComeAgainForWhatSheHasSpentElsewhere) {
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {
        "RewardedResourcePileSettings": "{\"MinTaskIndex\": 0, \"InitialDelay\": 5, \"SpawnDelay\": 5}" }}}})");
    Visit visit;
    const auto comes = [&] { return visit.PlayUntil([] { return bool(Pile()); }, 20); };
    visit.WalkTo({1.5f, 0, -14}, 1);
    // Two rounds, one pile for each of the two resources.
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(comes());
        visit.WalkTo(Pile()->Owner().Transform().Position(), 1);
        visit.Press("Holder/Take");
        visit.Play(2);
    }
    for (const char* spent : {"Panel", "Metal"}) {  // for a turret and a better cutter
        // Takes away the 20 that a pile gives, so that the demand is open again.
        visit.Get<IResourcesService>().RemoveResource(visit.Resource(spent), 20);
    }
    visit.WalkTo({1.5f, 0, -14}, 1);
    EXPECT_TRUE(comes()) << "she lacks both again";
}

// The Magpie wants 10 Panels and 4 Metal. She never has them all at once.
TEST(Piles, AreNotForWhatSheHasPaidInParts) {
    Visit visit;
    visit.WalkTo({-2.6f, 0, -15.2f}, 1);
    visit.Play(0.5);
    EXPECT_TRUE(visit.Get<RewardedResourcePileService>().TryResolveNextPile());
    // Two halves make 5 + 5 Panels and 2 + 2 Metal, the full price, though no single gift covers
    // it. What has been paid must count towards the demand, or a pile would still be offered to
    // her.
    for (int half = 0; half < 2; ++half) {
        visit.Give("Panel", 5);
        visit.Give("Metal", 2);
        visit.Play(0.5);
        visit.Press("First/Button");
        visit.Press("Second/Button");
        visit.Play(3);
    }
    EXPECT_FALSE(visit.Get<RewardedResourcePileService>().TryResolveNextPile());
}

}  // namespace
}  // namespace game
