/*
 * Plays the repairs of the home scene from payment to finished building, with restarts in between.
 * Pay and Claim raise the events of the panels, while Broken, Part and LeftOf read what became of
 * them. A repair goes through payment, work on a timer, readiness and a claim, after which the
 * broken thing is gone and another stands in its place. The cages go the same way, with gems,
 * cards and saved data on top. The last tests play the whole opening with random interruptions and
 * measure what the camera shows of a drone at work.
 */
#include "game/economy/currency/IHardCurrencyService.h"
#include "game/economy/timers/ITimerService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/gacha/ApeRescueCageInfo.h"
#include "game/gacha/cages/RescueCageView.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairableController.h"
#include "game/home/repairs/RepairedObject.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/loot/LootableController.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/QuietMoment.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

constexpr Vector3 BeforeTerminal{0, 0, 11.6f};
constexpr Vector3 Away{0, 0, 3};
constexpr Vector3 BeforeMagpie{-2.6f, 0, -15.2f};
constexpr Vector3 BeforeForge{44, 0, 9.6f};
constexpr Vector3 BehindGate{34, 0, 0};

/// Of those that stand there, by its name on the map.
Ref<RepairableController> Broken(std::string_view name) {
    // Empty once nothing of that name is broken any more, which the tests use as the sign of a
    // finished repair. It searches afresh on each call, so conditions and checks after ComeBack
    // call it again instead of keeping an old reference.
    for (const Ref<RepairableController>& each : FindAll<RepairableController>()) {
        if (each->Owner().Name() == name) return each;
    }
    return {};
}
/// What has taken its place.
Ref<SceneObject> Part(std::string_view thing, std::string_view part) {
    // Several things may bear the same name, so one without the part doesn't end the search.
    for (const Ref<Transform>& each : FindAll<Transform>()) {
        if (each->Owner().Name() != thing) continue;
        if (const Ref<SceneObject> found = each->Owner().FindBelow(part)) return found;
    }
    return {};
}
bool IsShown(std::string_view thing, std::string_view part) {
    const Ref<SceneObject> found = Part(thing, part);
    // False for a missing part as well as for one switched off; a false result alone doesn't tell
    // which.
    return found && found->IsActive();
}

void Pay(std::string_view resource, Vector3 place = {}) {
    // The event names a resource and a place but no repair. Which one is paid depends on where she
    // stands, so walk there and play a moment before calling this.
    EventHolder<FixableEvents::OnFixPayment>::CallEvent(
        {Assets::Load<ResourceData>("Resources/" + std::string(resource)), place});
}
void Claim(const Ref<RepairableController>& repair) {
    // Unlike a payment, this names its repair, so it works from afar. The repair must still exist,
    // since its data is read here.
    EventHolder<FixableEvents::OnFixCompleted>::CallEvent({repair->Data()});
}
int LeftOf(const Ref<RepairableController>& repair) {
    int sum = 0;
    // Adds up all resources: a cage that still wants 6 panels and 6 metal gives 12.
    for (const ResourceLeftEntry& part : repair->Model().OnProgressionGet()) sum += part.Count;
    return sum;
}
std::vector<Ref<LootableController>> Saplings() {
    std::vector<Ref<LootableController>> found = FindAll<LootableController>();
    // Destroyed ones may still be found, and would otherwise be picked as the next to cut or
    // counted as standing.
    std::erase_if(found, [](const auto& thing) { return thing->Owner().Name() != "Sapling" || thing->IsDestroyed(); });
    return found;
}
void SavePicture(Visit& visit, const std::string& name) {
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(folder + ("/" + name + ".png"));
}

TEST(RepairPlay, TheHoldWakesWhenItsTerminalIsRepaired) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    visit.Give("Panel", 3);
    visit.WalkTo(BeforeTerminal);
    visit.Play(0.3);
    // The price is 5 panels: these 3 leave 2, and of the 4 given after the restart 2 are taken and
    // 2 remain.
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
    Pay("Panel");
    // Claimed in the same moment as the last payment, before the work has begun, so it must have
    // no effect.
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
    // The timer is dropped at the claim itself, while the broken terminal stays in place for some
    // seconds more.
    EXPECT_FALSE(visit.Get<ITimerService>().TryGetTimer("Repair_TerminalHQ"));
    visit.Play(0.2);
    SavePicture(visit, "TerminalClaim");
    visit.Play(3.2);
    EXPECT_FALSE(Broken("Repair_TerminalHQ"));
    SavePicture(visit, "TerminalLit");

    // The same checks run twice, first in the running game and then after a restart, when the lit
    // terminal and the open gate have to come from what was saved.
    for (const bool isRestarted : {false, true}) {
        if (isRestarted) visit.ComeBack();
        visit.Play(2);
        EXPECT_FALSE(Broken("Repair_TerminalHQ"));
        EXPECT_TRUE(IsShown("HoldTerminal", "ScreenLit"));
        EXPECT_FALSE(IsShown("HoldTerminal", "Ruin"));
        EXPECT_TRUE(IsShown("yard_lantern", "Light"));
        EXPECT_TRUE(IsShown("gate_east", "LampOpen"));
        for (const auto& enemy : FindAll<DefaultEnemyController>()) enemy->ImmediatelyRemove();  // nobody waits for her
        visit.WalkTo(BehindGate, 1);
        SavePicture(visit, isRestarted ? "GateAgain" : "Gate");
    }
}

TEST(RepairPlay, MagpieAndForgeAreRepairedWhileSheIsElsewhere) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr});
    visit.Give("Panel", 16);
    visit.Give("Metal", 10);
    visit.Give("Scrap", 10);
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
    // Too early for this one, as its work goes on. It must survive the claim, and is found broken
    // but ready after the restart.
    Claim(Broken("Repair_Dropship"));
    Claim(Broken("Repair_CraftMetal"));
    visit.Play(4);
    SavePicture(visit, "Forge");
    EXPECT_FALSE(Broken("Repair_CraftMetal"));
    EXPECT_TRUE(Part("MetalForgeWorking", "Station"));

    // Nothing is played during this minute; the timer has to count the time away by itself.
    visit.ComeBack(TimeSpan::FromSeconds(60));
    visit.Play(0.5);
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

TEST(RepairPlay, WhoWaitsInACageIsFreedOnce) {
    Visit visit({.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr, .Adverts = AdvertPlay::Show});
    visit.Give("Panel", 8);
    visit.Give("Metal", 8);
    const int cards = visit.Get<SquadService>().TryGetCardDataById("finch_9")->CurrentCardAmount;
    constexpr int Panel = 11, Metal = 12;
    // The price is given by resource ids, so Panel and Metal have to match the ids of the
    // resources that Give and Pay name. The last number is how many cards she gets.
    const ApeRescueCageInfo info{"finch_9", {{Panel, 6}, {Metal, 6}}, 2};
    const auto place = [&] {
        const Ref<SceneObject> cage = Scenes::ActiveContainer().Instantiate(
            *Assets::Load<SceneObject>("Gameplay/RescueCage"), {.Position = Vector3(-6, 0, -1)});
        // Filled before it is switched on, so that it has its unit, price and id by the time it
        // becomes active. The id 1 makes the key cage_1 for its timer and its saved data.
        cage->Get<RescueCageView>()->Fill(*visit.Get<SquadService>().TryGetUnitMainDataById(info.UnitId), info, 1);
        cage->SetActive(true);
        visit.Play(0.2);
    };
    place();
    visit.WalkTo({-6, 0, -3}, 0.6f);
    visit.Play(0.3);
    EXPECT_EQ(Broken("RescueCage")->Data()->StaticGemPrice, 25);
    Pay("Panel");
    Pay("Metal");
    EXPECT_TRUE(visit.PlayUntil([] { return Broken("RescueCage")->Model().IsTimerSet(); }, 4));
    SavePicture(visit, "Cage");
    EXPECT_EQ(Broken("RescueCage")->Model().Timer()->TotalDurationInSeconds(), 60);

    // Its time has a fixed price, in place of the usual skips.
    visit.Get<IHardCurrencyService>().AddGems(30, "test", 0);
    visit.Play(0.5);
    SavePicture(visit, "CagePrice");
    EXPECT_FALSE(visit.IsShown("TimerButtons/Gems"));
    visit.Press("TimerButtons/WholeForGems");
    // The 30 gems less the fixed price of 25.
    EXPECT_EQ(visit.Get<IHardCurrencyService>().GemsCount(), 5);
    EXPECT_TRUE(visit.PlayUntil([] { return Broken("RescueCage")->Model().IsReady(); }, 1));
    visit.Play(0.5);
    EXPECT_EQ(visit.TextOf("Claim/Text"), "Free");
    Claim(Broken("RescueCage"));
    // The second claim must bring nothing: the cards are counted further down as two more, not
    // four.
    Claim(Broken("RescueCage"));
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Cards/Continue"); }, 4));
    visit.Press("Cards/Continue");
    visit.Play(4);
    EXPECT_FALSE(Broken("RescueCage"));

    visit.ComeBack();
    // The cage is placed again under the same id, and the save has to remember that it was opened.
    // It takes itself away, and no second payment or reward follows.
    place();
    EXPECT_FALSE(Broken("RescueCage"));
    EXPECT_EQ(visit.Get<SquadService>().TryGetCardDataById("finch_9")->CurrentCardAmount, cards + 2);
    EXPECT_EQ(visit.CountOf("Panel"), 2);
    EXPECT_EQ(visit.CountOf("Metal"), 2);

    // The next one of that zone begins anew, whatever became of this one.
    visit.Get<ITimerService>().StartTimer("cage_1", TimeSpan::FromSeconds(9));
    visit.Get<IRepairableSaveHandler>().ClearAllData("cage_1");
    place();
    EXPECT_EQ(LeftOf(Broken("RescueCage")), 12);
    EXPECT_FALSE(visit.Get<ITimerService>().TryGetTimer("cage_1"));
}

/// As raids put them there, for so many of these resources.
void PlaceCage(Visit& visit, int id, Vector3 place, std::vector<ResourceLeftEntry> price) {
    // The container is asked for on each call, so the cage lands in the scene that is active now,
    // also after a restart.
    const Ref<SceneObject> cage =
        Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Gameplay/RescueCage"), {.Position = place});
    const ApeRescueCageInfo info{"finch_9", std::move(price), 1};
    cage->Get<RescueCageView>()->Fill(*visit.Get<SquadService>().TryGetUnitMainDataById(info.UnitId), info, id);
    cage->SetActive(true);
}

TEST(RepairPlay, OfTwoCagesSideBySideTheOneIsPaidWhosePanelSheSees) {
    constexpr int Panel = 11, Metal = 12;
    Visit visit;
    visit.Give("Panel", 9);
    visit.Give("Metal", 9);
    PlaceCage(visit, 1, {-6, 0, -1}, {{Panel, 6}});
    // The cages stand 3.5 apart, near enough for her to be before both at x = -4.2. Their first
    // prices differ, so the text of the panel tells which cage it belongs to.
    PlaceCage(visit, 2, {-2.5f, 0, -1}, {{Metal, 4}, {Panel, 2}});
    const auto price = [&](float x) {
        visit.WalkTo({x, 0, -3});
        visit.Play(0.5);
        return visit.TextOf("First/Count");
    };
    EXPECT_EQ(price(-7), "6/6");
    EXPECT_EQ(price(-4.2f), "4/4") << "she is before both, and came to this one last";
    visit.Press("First/Button");
    visit.Press("Second/Button");
    visit.Play(0.5);
    // Of 9 each, the second cage takes 4 metal and 2 panels, which leaves 5 and 7. Had the first
    // cage taken panels from the same presses, fewer would be left and its own price would no
    // longer read 6/6.
    EXPECT_EQ(visit.CountOf("Metal"), 5);
    EXPECT_EQ(visit.CountOf("Panel"), 7) << "only once";
    EXPECT_EQ(price(-7), "6/6");
}

TEST(RepairPlay, ACageOpensThoughItsPriceNamesWhatNoLongerExists) {
    constexpr int Panel = 11, OfLastYear = 999;
    Visit visit;
    // Announced before the cages are placed, as their prices are what brings up the error.
    visit.ExpectError("ResourceData not found for ID: 999");
    visit.Give("Panel", 6);
    PlaceCage(visit, 1, {-6, 0, -1}, {{Panel, 6}, {OfLastYear, 3}});
    // Nothing in this price can be paid, so the cage must count as paid by itself. She has no
    // panels left by then either, as the first cage took all 6.
    PlaceCage(visit, 2, {4, 0, -6}, {{OfLastYear, 3}});
    for (const auto& [id, place] : {std::pair("cage_1", Vector3(-6, 0, -3)), {"cage_2", Vector3(4, 0, -8)}}) {
        visit.WalkTo(place, 0.6f);
        visit.Play(0.5);
        Pay("Panel");
        EXPECT_TRUE(visit.PlayUntil([&] { return visit.Get<ITimerService>().TryGetTimer(id) != nullptr; }, 4)) << id;
    }
}

TEST(RepairPlay, GemsThatCameTooLateForOneCageOpenNoOther) {
    constexpr int Panel = 11;
    Visit visit({.Adverts = AdvertPlay::Show});
    visit.Give("Panel", 2);
    PlaceCage(visit, 1, {-6, 0, -1}, {{Panel, 1}});
    PlaceCage(visit, 2, {4, 0, -6}, {{Panel, 1}});
    const auto payAt = [&](Vector3 place) {
        visit.WalkTo(place, 0.6f);
        visit.Play(0.5);
        visit.Press("First/Button");
        visit.Play(2);
    };
    payAt({-6, 0, -3});
    visit.Press("TimerButtons/WholeForGems");  // she has none, and is offered some
    // The offer stays open for longer than the cage's own minute of work, so there is nothing left
    // to skip when the gems arrive.
    visit.Play(60);
    visit.Press("GemPack1/Buy");
    visit.Play(1);
    payAt({4, 0, -8});
    // All gems of the pack are still hers. A purchase still remembered from the first cage would
    // have been spent on the second as soon as its timer ran.
    EXPECT_EQ(visit.CountOf("Gems"), 160);
}

/// What she does next on the way to a lit terminal; true when it is lit.
bool DoNextStep(Visit& visit) {
    // Every decision is read from the game and none is kept between calls, so the next call finds
    // its way from whatever state a restart or breakdown has left.
    if (visit.Get<IToolProgressService>().Level() == 0) {
        visit.WalkTo({-3.5f, 0, -2.9f}, 0.6f);
        return false;
    }
    const Ref<RepairableController> terminal = Broken("Repair_TerminalHQ");
    // She has her cutter by now, so a missing terminal can only mean that its repair is finished.
    if (!terminal) return true;
    const int left = LeftOf(terminal);
    auto& orders = visit.Get<ICraftSaveHandler>();
    if (terminal->Model().IsRepaired()) {
        visit.Play(1);
    } else if (left <= visit.CountOf("Panel")) {
        visit.WalkTo(BeforeTerminal);
        visit.Play(0.3);
        Pay("Panel");
        Claim(terminal);
    } else if (orders.HasClaimableCraft()) {
        EventHolder<CraftEvent::OnClaimClick>::CallEvent({"CraftPlastic"});
    } else if (orders.TryGetData("CraftPlastic")) {
        visit.Play(1);
    } else if (visit.CountOf("Wood") >= 2 * left) {
        // The press takes 2 wood for a panel, so the 5 panels of an untouched terminal need 10
        // wood. The order is for exactly what is missing.
        visit.WalkTo({-9.4f, 0, 5.2f}, 0.6f);
        visit.Play(0.3);
        EventHolder<CraftEvent::OnResourcesSwapApply>::CallEvent({left, "CraftPlastic"});
    } else if (const auto saplings = Saplings(); !saplings.empty()) {
        const Ref<LootableController> sapling = saplings.front();
        visit.WalkTo(sapling->GetClosestPoint(visit.Hero().GetPosition()), 1);
        // The outcome doesn't matter: if the sapling still stands after 4 seconds, the next call
        // chooses again. The reference may turn empty while she cuts, hence the first condition.
        visit.PlayUntil([&] { return !sapling || sapling->IsDestroyed(); }, 4);
    } else {
        visit.Play(1);  // what she has broken is still on its way
    }
    return false;
}

class FirstMinutes : public testing::TestWithParam<uint64_t> {};
// The seed fixes all pauses and interruptions, so a failing run can be repeated as it was.
INSTANTIATE_TEST_SUITE_P(Seeds, FirstMinutes, testing::Values(5, 28));

TEST_P(FirstMinutes, EndWithALitTerminalHoweverOftenTheGameIsClosed) {
    Random random(GetParam());
    Visit visit;
    int step = 0;
    while (!DoNextStep(visit)) {
        // Guards against a dead end, where DoNextStep would go on for ever without lighting the
        // terminal.
        ASSERT_LT(++step, 120);
        if (HasFailure()) return;
        visit.Play(random.Range(0.f, 1.5f));
        const int chance = random.Range(0, 6);
        if (chance == 0) visit.ComeBack(TimeSpan::FromSeconds(random.Range(1, 10)));
        if (chance == 1) visit.BreakDown();
    }
    // One more restart, so that the checks below read what was saved.
    visit.ComeBack();
    visit.Play(3);
    EXPECT_TRUE(IsShown("HoldTerminal", "ScreenLit"));
    EXPECT_EQ(visit.Get<IToolProgressService>().Level(), 1);
    constexpr int WoodOfSapling = 3;
    const int broken = 5 - static_cast<int>(Saplings().size());
    // No wood may be lost or doubled by the interruptions. Of the 5 saplings each broken one gives
    // 3 wood, and a panel is worth 2; the 5 panels in the terminal count too. With 4 broken, 12
    // wood makes 5 panels and leaves 2: 2 + 2 * (0 + 5) = 12.
    EXPECT_EQ(visit.CountOf("Wood") + 2 * (visit.CountOf("Panel") + 5), broken * WoodOfSapling);
}

TEST(FireDrone, PutsTheFireOutBeforeHerEyes) {
    Visit visit({.Size = {720, 1280}, .FramesPerSecond = 20, .HasQuests = true});
    const auto task = [&] { return visit.Get<ITaskProvider>().CurrentTask(); };
    const auto isHere = [&] { return task() && task()->ID() == "task_fire_drone"; };
    // Completes one task after another until the wanted one comes up, and gives up after 200 turns
    // of half a second.
    for (int moments = 0; !isHere() && moments < 200; ++moments) {
        if (task()) task()->Complete(false);
        visit.Play(0.5);
    }
    visit.ComeBack();  // without all the news
    ASSERT_TRUE(visit.PlayUntil(isHere));
    visit.CloseNews();
    visit.Hero().SetTo({40, 0, 26});
    visit.Play(5);
    // Whatever is still being shown has to end first, so that it doesn't take up the time in which
    // the drone should be seen.
    ASSERT_TRUE(visit.PlayUntil([] { return !QuietMoment::IsShownSomething(); }, 60));

    const auto station = Build(R"({"prefab": "@Props/Stations/DroneStationWorking", "position": [40, 0, 30]})");
    station->Get<RepairedObject>()->OnRepair();  // as when she claims it
    task()->Complete(false);
    const Ref<SceneObject> fire = Visit::Thing("fire_wall")->FindBelow("Fire");
    const Ref<SceneObject> drone = station->FindBelow("Drone");
    const auto isSeen = [](const SceneObject& thing) {
        const Vector3 place = Camera::Main()->WorldToViewport(thing.Transform().Position());
        // Z has to be checked as well, since a point behind the camera can also fall within the X
        // and Y limits. The margin is wider at the top.
        return place.Z > 0 && place.X > 0.05f && place.X < 0.95f && place.Y > 0.05f && place.Y < 0.85f;
    };
    double atWork = 0, afterwards = 0;  // seconds in which she sees it
    // Looks ten times a second for 15 seconds and adds up the moments, which needn't follow one
    // another. The wall must be in view for either sum; the drone counts while the fire burns, and
    // the time after it is out counts without the drone.
    for (double time = 0; time < 15; time += 0.1) {
        visit.Play(0.1);
        if (!isSeen(*Visit::Thing("fire_wall"))) continue;
        if (!fire->IsActive()) afterwards += 0.1;
        if (fire->IsActive() && isSeen(*drone)) atWork += 0.1;
    }
    EXPECT_GT(atWork, 1.5);
    EXPECT_GT(afterwards, 1) << "the way is free";
}

}  // namespace
}  // namespace game
