/*
 * Plays the press, the forge and the tool workshop through their phases: an offer, work on a
 * timer, a claim and, for the workshop, a result. Each test brings her to a station, raises the
 * event that a button would raise, and reads the phase, the timer and her resources. Repeated
 * events and restarts check that nothing is paid or handed out twice, and that work and its yield
 * outlast the session.
 */
#include "game/economy/timers/ITimer.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolController.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/StateSwitcherStationView.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/home/stations/workshop/ToolWorkshopController.h"
#include "support/RemoteBalance.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

// These tests raise the panels' events themselves.

namespace game {
namespace {

constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};
constexpr Vector3 BeforeWorkshop{9.7f, 0, 5.6f};

template <class T>
void Raise(const T& event = {}) {
    // The default argument lets events without data be raised with empty brackets.
    EventHolder<T>::CallEvent(event);
}

template <class T>
Ref<T> StationAt(std::string_view place) {
    // Nothing is checked on the way: the place must exist and have a Station with this component
    // below it.
    return Visit::Thing(place)->FindBelow("Station")->Get<T>();
}

StationPhase PhaseAt(std::string_view place) { return StationAt<StateSwitcherStationView>(place)->CurrentState(); }

void TakeCutter(Visit& visit) {
    visit.WalkTo({-3.5f, 0, -2.9f}, 0.6f);
    visit.Play(0.5);
}

TEST(StationPlay, SheTakesHerFirstCutterOnce) {
    Visit visit;
    auto& tool = visit.Get<IToolProgressService>();
    EXPECT_EQ(tool.Level(), 0);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(0.5);
    // Without a cutter there is nothing to improve, so the workshop makes no offer even with her
    // before it. The same walk at the end of the test brings one.
    EXPECT_EQ(PhaseAt("tool_workshop"), StationPhase::None);
    TakeCutter(visit);
    EXPECT_EQ(tool.Level(), 1);
    visit.Play(6);
    EXPECT_FALSE(Visit::Thing("pickup_cutter"));
    visit.ComeBack();
    visit.Play(0.5);
    EXPECT_FALSE(Visit::Thing("pickup_cutter"));
    // Asked for again after the restart, as the reference in tool was taken before it.
    EXPECT_EQ(visit.Get<IToolProgressService>().Level(), 1);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(0.5);
    EXPECT_EQ(PhaseAt("tool_workshop"), StationPhase::Offer);
}

TEST(StationPlay, ThePressWorksWhileSheIsAwayAndKeepsWhatItMade) {
    Visit visit;
    visit.Give("Wood", 12);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(0.5);
    ASSERT_EQ(PhaseAt("station_panel"), StationPhase::Offer);
    // Seven panels need 14 wood and she has 12. The order is refused as a whole, not cut down to
    // six; the next one for five takes 10 and leaves 2.
    Raise<CraftEvent::OnResourcesSwapApply>({7, "CraftPlastic"});
    EXPECT_EQ(visit.CountOf("Wood"), 12) << "not enough for seven";
    Raise<CraftEvent::OnResourcesSwapApply>({5, "CraftPlastic"});
    EXPECT_EQ(visit.CountOf("Wood"), 2);
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::Progress);
    visit.Play(4);
    visit.ComeBack(TimeSpan::FromSeconds(3));
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::Progress);
    // The 4 seconds played and the 3 away both count towards the order.
    EXPECT_LT(StationAt<CraftController>("station_panel")->Timer()->TimeInSeconds(), 4);
    visit.ComeBack(TimeSpan::FromSeconds(60));
    visit.Play(0.2);
    // She hasn't walked back to the press since the restart, so it shows AwaitClaim and, once
    // emptied, Await. Where she stands before it, the other tests see Claim and Offer.
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::AwaitClaim);
    visit.ComeBack();
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::AwaitClaim);
    EXPECT_EQ(visit.CountOf("Panel"), 0);
    Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
    // The second claim finds the press empty, so there are 5 panels and not 10.
    Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
    EXPECT_EQ(visit.CountOf("Panel"), 5);
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::Await);
}

// A long order takes a video, one of less than a minute none.
TEST(StationPlay, SkipsAreEarnedOrFree) {
    // Has to come before the visit, so that the game starts with skips of 900 seconds.
    BeginWithConfiguration(R"({"game_config": {"DefaultConfig": {"Config": {"TimeSkip": 900}}}})");
    Visit visit;
    visit.Give("Wood", 2000);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(0.5);
    const auto press = StationAt<CraftController>("station_panel");
    Raise<CraftEvent::OnResourcesSwapApply>({500, "CraftPlastic"});
    const int seconds = press->Timer()->TimeInSeconds();
    // The order must outlast one skip, or the exact subtraction below couldn't be seen.
    ASSERT_GT(seconds, 900);
    Raise<CraftEvent::OnTimerSkip>({"CraftPlastic"});
    EXPECT_EQ(press->Timer()->TimeInSeconds(), seconds) << "she watches first";
    visit.Play(0.2);
    EXPECT_NEAR(press->Timer()->TimeInSeconds(), seconds - 900, 1);
    // Less than 900 seconds are left now, so this skip finishes the order.
    Raise<CraftEvent::OnTimerSkip>({"CraftPlastic"});
    visit.Play(0.2);
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::Claim);
    Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
    Raise<CraftEvent::OnResourcesSwapApply>({5, "CraftPlastic"});
    Raise<CraftEvent::OnTimerSkip>({"CraftPlastic"});
    // Checked without playing any time in between: a free skip takes effect at once, whereas the
    // video above needed a moment.
    EXPECT_EQ(PhaseAt("station_panel"), StationPhase::Claim);
}

TEST(StationPlay, TheWorkshopMakesABetterCutter) {
    Visit visit;
    TakeCutter(visit);
    visit.Give("Panel", 3);
    visit.Give("Metal", 6);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(0.5);
    Raise<UpgradeToolEvents::OnProgress>();
    // Asked twice while the icons fly, but paid once: 3 panels and 5 of the 6 metal are gone when
    // the work begins.
    Raise<UpgradeToolEvents::OnProgress>();
    EXPECT_EQ(visit.CountOf("Panel"), 3) << "its icons are on their way";
    ASSERT_TRUE(visit.PlayUntil([&] { return PhaseAt("tool_workshop") == StationPhase::Progress; }, 3));
    EXPECT_EQ(visit.CountOf("Panel"), 0);
    EXPECT_EQ(visit.CountOf("Metal"), 1);
    EXPECT_TRUE(visit.PlayUntil([&] { return PhaseAt("tool_workshop") == StationPhase::Claim; }, 9));
    Raise<UpgradeToolEvents::OnClaimUpgrade>();
    Raise<UpgradeToolEvents::OnClaimUpgrade>();
    EXPECT_EQ(PhaseAt("tool_workshop"), StationPhase::Result);
    const auto closeResult = [&visit] {
        visit.PlayUntil([&visit] { return visit.IsShown("ToolResult/Content/Continue"); });
        visit.Play(3);  // until it takes presses
        visit.Press("ToolResult/Content/Continue");
        visit.Play(1);
    };
    closeResult();
    EXPECT_EQ(PhaseAt("tool_workshop"), StationPhase::Offer);

    // The next two right after each other.
    for (int level = 3; level <= 4; ++level) {
        // The price changes with the level, so it is asked for in each round, after the last
        // result has been closed.
        for (const ResourceCapacity& part : StationAt<ToolWorkshopController>("tool_workshop")->Price()) {
            visit.Give(part.Data->Name, part.Capacity);
        }
        Raise<UpgradeToolEvents::OnProgress>();
        ASSERT_TRUE(visit.PlayUntil([&] { return PhaseAt("tool_workshop") == StationPhase::Progress; }, 3));
        Raise<UpgradeToolEvents::OnTimerSkip>();
        ASSERT_TRUE(visit.PlayUntil([&] { return PhaseAt("tool_workshop") == StationPhase::Claim; }, 1));
        Raise<UpgradeToolEvents::OnClaimUpgrade>();
        closeResult();
    }
    visit.ComeBack();
    // From the first cutter at level 1, one upgrade at full length and two with skips make 4, and
    // the restart shows that it was saved.
    EXPECT_EQ(visit.Get<IToolProgressService>().Level(), 4);
}

// As its repair will put it in place.
TEST(StationPlay, TheForgeTurnsScrapIntoMetal) {
    Visit visit;
    visit.Give("Scrap", 4);
    Build(R"({ "prefab": "@Props/Stations/MetalForgeWorking", "position": [4, 0, 5] })");
    visit.WalkTo({4, 0, 2.6f}, 0.5f);
    visit.Play(0.5);
    // Built by the test itself, the forge is found by the name of its prefab and not by a name
    // from the map.
    ASSERT_EQ(PhaseAt("MetalForgeWorking"), StationPhase::Offer);
    Raise<CraftEvent::OnResourcesSwapApply>({2, "CraftMetal"});
    EXPECT_TRUE(visit.PlayUntil([] { return PhaseAt("MetalForgeWorking") == StationPhase::Claim; }, 7));
    Raise<CraftEvent::OnClaimClick>({"CraftMetal"});
    // Two scrap go into each metal, so the 4 scrap are used up for 2 metal.
    EXPECT_EQ(visit.CountOf("Metal"), 2);
    EXPECT_EQ(visit.CountOf("Scrap"), 0);
}

}  // namespace
}  // namespace game
