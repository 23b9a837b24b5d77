/*
 * Plays repairs from the first payment to the finished building, with restarts in between. The
 * tests walk the hero to a place, raise the payment and completion events, and then read what is
 * left, the timer and the readiness from the repair's model. Order matters: a payment counts while
 * she stands there, work follows full payment, and a claim counts once the work is ready. Broken
 * finds a repair while it still stands, Part and IsShown look at what replaces it. Pictures are
 * taken only if CINDERHOLD_PICTURES names a folder.
 */
#include "engine/assets/Assets.h"
#include "engine/events/EventHolder.h"
#include "engine/objects/Transform.h"
#include "game/base/repairs/RepairableController.h"
#include "game/base/stations/CraftEvent.h"
#include "game/base/stations/FixableEvents.h"
#include "game/economy/timers/ITimerService.h"
#include "support/Visit.h"

#include <cstdlib>
#include <gtest/gtest.h>

// Until the repair panel raises them, these tests raise its events.

namespace game {
namespace {

constexpr Vector3 BeforeTerminal{0, 0, 11.6f};
constexpr Vector3 Away{0, 0, 3};
constexpr Vector3 BeforeMagpie{-2.6f, 0, -15.2f};
constexpr Vector3 BeforeForge{44, 0, 9.6f};
constexpr Vector3 BehindGate{34, 0, 0};

/// Of those that stand there, by its name on the map.
Ref<RepairableController> Broken(std::string_view name) {
    for (const Ref<RepairableController>& each : FindAll<RepairableController>()) {
        if (each->Owner().Name() == name) return each;
    }
    return {};
}
/// What has taken its place.
Ref<SceneObject> Part(std::string_view thing, std::string_view part) {
    for (const Ref<Transform>& each : FindAll<Transform>()) {
        // Goes on after a thing of that name without the part, as several objects may share a
        // name.
        if (each->Owner().Name() != thing) continue;
        if (const Ref<SceneObject> found = each->Owner().FindBelow(part)) return found;
    }
    return {};
}
// False both for a part that is hidden and for one that doesn't exist.
bool IsShown(std::string_view thing, std::string_view part) {
    const Ref<SceneObject> found = Part(thing, part);
    return found && found->IsActive();
}

void Pay(std::string_view resource, Vector3 place = {}) {
    EventHolder<FixableEvents::OnFixPayment>::CallEvent(
        {Assets::Load<ResourceData>("Resources/" + std::string(resource)), place});
}
// Reads the repair's data at once, so it must still stand.
void Claim(const Ref<RepairableController>& repair) {
    EventHolder<FixableEvents::OnFixCompleted>::CallEvent({repair->Data()});
}
// Adds up what is still owed over all resources: a terminal that needs five panels gives 2 after
// three were paid.
int LeftOf(const Ref<RepairableController>& repair) {
    int sum = 0;
    for (const ResourceLeftEntry& part : repair->Model().OnProgressionGet()) sum += part.Count;
    return sum;
}
void SavePicture(Visit& visit, const std::string& name) {
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(folder + ("/" + name + ".png"));
}

TEST(RepairPlay, TheHoldWakesWhenItsTerminalIsRepaired) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    visit.Give("Panel", 3);
    visit.WalkTo(BeforeTerminal);
    visit.Play(0.3);
    Pay("Panel");
    EXPECT_EQ(visit.CountOf("Panel"), 0);
    EXPECT_EQ(LeftOf(Broken("Repair_TerminalHQ")), 2);

    // Killed before the icons have landed, and short of the rest.
    visit.ComeBack();
    EXPECT_EQ(LeftOf(Broken("Repair_TerminalHQ")), 2);
    visit.Give("Panel", 4);
    visit.WalkTo(Away);
    Pay("Panel");
    EXPECT_EQ(visit.CountOf("Panel"), 4) << "she isn't there";
    visit.WalkTo(BeforeTerminal);
    visit.Play(0.3);
    // Pays no more than is owed: 2 of her 4 panels go, and 2 stay with her.
    Pay("Panel");
    // Claimed when paid in full but before any work was done, so this must change nothing.
    Claim(Broken("Repair_TerminalHQ"));
    EXPECT_EQ(visit.CountOf("Panel"), 2);
    EXPECT_FALSE(Broken("Repair_TerminalHQ")->Model().IsRepaired()) << "it hasn't been worked on";
    EXPECT_TRUE(visit.PlayUntil([] { return Broken("Repair_TerminalHQ")->Model().IsTimerSet(); }, 4));
    visit.Play(1);
    EXPECT_TRUE(IsShown("Repair_TerminalHQ", "Work"));
    SavePicture(visit, "TerminalWork");

    visit.ComeBack();
    visit.Play(0.2);
    EXPECT_TRUE(Broken("Repair_TerminalHQ")->Model().IsTimerSet()) << "its time goes on";
    visit.WalkTo(BeforeTerminal);
    EXPECT_TRUE(visit.PlayUntil([] { return Broken("Repair_TerminalHQ")->Model().IsReady(); }, 5));
    visit.Play(0.3);
    Claim(Broken("Repair_TerminalHQ"));
    // The timer goes with the claim; one left behind would be found again under the same name.
    EXPECT_FALSE(visit.Get<ITimerService>().TryGetTimer("Repair_TerminalHQ"));
    visit.Play(0.2);
    SavePicture(visit, "TerminalClaim");
    visit.Play(3.2);
    EXPECT_FALSE(Broken("Repair_TerminalHQ"));
    SavePicture(visit, "TerminalLit");

    // Looks at the same things twice, first as the repair left them and then as a restart builds
    // them from the save.
    for (const bool isRestarted : {false, true}) {
        if (isRestarted) visit.ComeBack();
        visit.Play(2);
        EXPECT_FALSE(Broken("Repair_TerminalHQ"));
        EXPECT_TRUE(IsShown("HoldTerminal", "ScreenLit"));
        EXPECT_FALSE(IsShown("HoldTerminal", "Ruin"));
        EXPECT_TRUE(IsShown("yard_lantern", "Light"));
        EXPECT_TRUE(IsShown("gate_east", "LampOpen"));
        visit.WalkTo(BehindGate, 1);
        SavePicture(visit, isRestarted ? "GateAgain" : "Gate");
    }
}

TEST(RepairPlay, MagpieAndForgeAreRepairedWhileSheIsElsewhere) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    visit.Give("Panel", 16);
    visit.Give("Metal", 10);
    visit.Give("Scrap", 10);
    // The first test has shown that the terminal opens the east gate. The forge at x 44 lies
    // further out than the spot behind that gate at x 34, so the terminal is dealt with before she
    // sets out.
    Broken("Repair_TerminalHQ")->RepairableCheat();
    visit.WalkTo(BeforeMagpie, 1);
    visit.Play(0.3);
    Pay("Panel");
    Pay("Metal");
    visit.WalkTo(BeforeForge, 1);
    visit.Play(0.3);
    Pay("Scrap");
    Pay("Panel");
    EXPECT_TRUE(visit.PlayUntil([] { return Broken("Repair_CraftMetal")->Model().IsReady(); }, 14));
    // The Dropship isn't done at this point, so its claim has to be ignored. It is found standing
    // and ready after the restart below, and is claimed there in earnest.
    Claim(Broken("Repair_Dropship"));
    Claim(Broken("Repair_CraftMetal"));
    visit.Play(4);
    SavePicture(visit, "Forge");
    EXPECT_FALSE(Broken("Repair_CraftMetal"));
    EXPECT_TRUE(Part("MetalForgeWorking", "Station"));

    // The 60 seconds pass with the game closed, so the repair has to be finished by the clock and
    // not by play.
    visit.ComeBack(TimeSpan::FromSeconds(60));
    visit.Play(0.5);
    // An ASSERT, because the next line reads the model and can't go on without it.
    ASSERT_TRUE(Broken("Repair_Dropship"));
    EXPECT_TRUE(Broken("Repair_Dropship")->Model().IsReady()) << "done while the game was closed";
    EXPECT_TRUE(Part("MetalForgeWorking", "Station"));
    visit.WalkTo(BeforeMagpie, 1);
    visit.Play(0.3);
    Claim(Broken("Repair_Dropship"));
    visit.Play(4);
    // Where its wreckage lay.
    visit.WalkTo({1.5f, 0, -21.2f}, 1);
    SavePicture(visit, "Magpie");
}

}  // namespace
}  // namespace game
