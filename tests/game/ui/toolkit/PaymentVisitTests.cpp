/*
 * Plays whole visits to the game and checks paying where windows, flying icons and time get in
 * each other's way. A test gives goods, opens a window by a message, an event or a press, and lets
 * the game play on between presses. One part follows icons from a counter to a button and in front
 * of windows. The other watches presses that come twice, too early, or while the price is
 * changing, and counts gems or fuel to see what was really paid.
 */
#include "engine/interface/Canvas.h"
#include "game/core/InputEvents.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/craft/CraftData.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherAds.h"
#include "game/raids/RaidMainInfo.h"
#include "game/raids/RaidSessionController.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/INoInternetConnectionCanvas.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"
#include "game/ui/toolkit/flights/IconMotionController.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"
#include "support/RemoteBalance.h"
#include "support/ScriptedPhone.h"
#include "support/Visit.h"

namespace game {
namespace {

/// In the real game: 12 panels burst out of their station and are counted when they land, and a window that came up
/// meanwhile is closed by thumb.
TEST(PaymentVisit, CountsWhatFliesInAndClosesTheWindow) {
    Visit visit;
    visit.Give("Panel", 3);
    const auto panel = Assets::Load<ResourceData>("Resources/Panel");
    auto& store = visit.Get<IResourcesService>();
    const auto shown = [&] { return visit.TextOf("Panel/Number"); };
    // Added without telling the counter: the store holds 15 while the display stays at 3.
    store.AddResourceSilent(panel, 12);
    // Handed to the flight as its callback. It reads the count when it is called, so the display
    // jumps to 15 and not before the icons arrive.
    const auto tell = [&] {
        visit.Get<IResourceCounterRefreshService>().RefreshCounter(panel, visit.CountOf("Panel"));
    };
    visit.Get<IConvertedPickupMotionPlayer>().Play(panel, Vector3{-2, 1, -6}, ResourceCounterType::Resource, 12,
                                                   Bind(tell));
    // The icons are still in the air, so the old number must be showing.
    visit.Play(0.4);
    EXPECT_EQ(shown(), "3");
    visit.Get<INoInternetConnectionCanvas>().Show();
    visit.Play(1.5);
    EXPECT_EQ(shown(), "15");
    // The open window holds the hero still, and closing it must set her free again.
    EXPECT_FALSE(HeroControl::IsFree());
    visit.Press("NoInternet/close");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("NoInternet"));
    EXPECT_TRUE(HeroControl::IsFree());
}

bool FliesTo(Visit& visit, std::string_view element) {
    return visit.PlayUntil([&] {
        return std::ranges::any_of(visit.Get<IconMotionPool>().Flying(), [&](const auto& icon) {
            // Near means less than 80 on the screen. Both places are read anew at each check, so a
            // moving element is followed too.
            return Distance(icon->Rect().ScreenPoint(), visit.PlaceOf(element)) < 80;
        });
    });
}

/// The game is paused then, and its display has gone.
TEST(PaymentVisit, FliesWhereSheSeesItBehindWindows) {
    Visit visit;
    auto& messages = visit.Get<IMessagingService>();
    visit.Get<SquadService>().AddCardToUnit("stellaria_1", 9);
    visit.Give("Orbs", 500);
    messages.Publish(AskSquadPanelOpen{});
    visit.Play(0.6);
    visit.Press("stellaria_1");
    visit.Play(0.6);
    visit.Press("UnitInFull/Upgrade");
    // The order of the two checks gives the direction: an icon is first seen near the orbs and
    // later near the button.
    EXPECT_TRUE(FliesTo(visit, "SquadWindow/Orbs/Icon"));
    EXPECT_TRUE(FliesTo(visit, "UnitInFull/Upgrade"));
    messages.Publish(AskSquadPanelClose{});
    // Lets the icons of the upgrade go, so that they can't be taken for those of the next part.
    visit.Play(3);

    visit.Give("Wood", 20);
    EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({2, "CraftPlastic"});
    visit.Play(0.5);
    auto& timers = visit.Get<ITimerService>();
    // Completes the craft at once instead of waiting for its time to run out.
    timers.CompleteTimer(timers.TryGetTimer(CraftTimerId::For("CraftPlastic")));
    messages.Publish(CraftEvent::OnOpenCraftPanel{});
    visit.Play(0.7);
    visit.Press("CraftPlastic/Claim");
    EXPECT_TRUE(FliesTo(visit, "RewardLanding"));
    // A canvas with a higher sorting order is drawn later, so the icons land in front of the
    // window.
    EXPECT_GT(visit.Element("RewardLanding")->Canvas()->SortingOrder(),
              visit.Element("RecipesWindow")->Canvas()->SortingOrder());
}

/// A real network takes a second to begin. What stands beside the button mustn't slide below her thumb meanwhile.
TEST(PaymentVisit, ASecondTapOnAVideoPaysNothingElse) {
    Visit visit({.FramesPerSecond = 30, .Adverts = AdvertPlay::Show});
    const auto phone = New<ScriptedAdverts>();
    const auto adverts = New<PublisherAds>(*phone);
    phone->Ready = {"video"};
    adverts->Init({.rewarded_id = "video"});
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Loot/loot_1"));
    visit.Arrive();
    // Enough to pay for a revival, so a tap that slid onto the gem button would show in the count.
    visit.Give("Gems", 100);
    visit.Hero().ApplyDamage({.Damage = 99999});
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Revive/Ways/Video"); }));
    visit.Play(1);
    // A fifth of the way from the video button to the gems: with centres at 300 and 700 the thumb
    // is at 380. The place is fixed before the first tap, so the second hits the same spot even if
    // the buttons have moved.
    const Vector2 thumb = Lerp(visit.PlaceOf("Revive/Ways/Video"), visit.PlaceOf("Revive/Ways/Gems"), 0.2f);
    for (int tap = 0; tap < 2; ++tap) {
        visit.Hand().Press(thumb);
        // About two frames at 30 frames a second, like a short tap.
        visit.Play(0.07);
        visit.Hand().Release(thumb);
        visit.Play(0.4);
    }
    visit.Play(1);
    EXPECT_TRUE(adverts->IsShowing());
    EXPECT_EQ(visit.CountOf("Gems"), 100);
}

/// The window comes up below a thumb that still walks and fights.
TEST(PaymentVisit, APressThatWasMeantForTheFightDoesntRevive) {
    Visit visit({.FramesPerSecond = 30});
    visit.Get<RaidSessionController>().LoadRaid(Assets::Load<RaidMainInfo>("Raids/Loot/loot_1"));
    visit.Arrive();
    visit.Give("Gems", 100);
    visit.Hero().ApplyDamage({.Damage = 99999});
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Revive/Ways/Video"); }));
    visit.Play(1);
    // The first revival is by video and leaves the gems alone, so the count is still 100 when she
    // falls again.
    visit.Press("Revive/Ways/Video");
    ASSERT_TRUE(visit.PlayUntil([&] { return !visit.IsShown("Revive"); }));
    visit.Play(2);
    visit.Hero().ApplyDamage({.Damage = 99999});
    // Ends as soon as the button could be pressed, so the next press comes right as the window
    // opens and must be ignored.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.CanPress("Revive/Ways/Gems"); }));
    visit.Press("Revive/Ways/Gems");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 100);
    // The same press a second later is meant for the window, so now the 60 gems are taken.
    visit.Press("Revive/Ways/Gems");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Gems"), 100 - 60);
}

/// A unit of fuel comes back by itself while she buys what she lacks for a full tank: that costs less now.
TEST(PaymentVisit, APressThatBecameCheaperStillCounts) {
    // Has to come before the visit, which starts the game with this configuration.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0}}}})");
    Visit visit({.FramesPerSecond = 30});
    visit.Play(0.5);
    auto& fuel = visit.Get<IFuelService>();
    visit.Get<UISMController>().OpenShop(ShopFocusTarget::Fuel);
    visit.Play(2);
    fuel.TryConsumeFuel(30);
    // Stops five seconds before the next unit of fuel. The ten seconds after the press carry the
    // game past that moment, so the price falls while she is still buying gems.
    visit.Play(fuel.RegenIntervalSeconds() - 5);
    visit.Press("fuel_full/Buy");
    visit.Play(10);
    visit.Press("GemPack1/Buy");
    visit.Play(2);
    // The tank is full without a second press on the fuel, so the first one was kept although its
    // price had changed.
    EXPECT_EQ(fuel.CurrentFuel(), fuel.MaxFuel());
}

}  // namespace
}  // namespace game
