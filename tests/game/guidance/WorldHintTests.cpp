/*
 * Checks the hints that tell what works, what is finished and what a known building still lacks,
 * as plates in the world and as entries on the screen. The tests move the hero, give resources or
 * raise game events, play a little so that the display can follow, then look at elements by path
 * or collect the display objects. One of them uses a small world with TestTurretStand instead of a
 * whole visit. The last plays seeded random actions and compares two summaries after each step:
 * Look reads the stations, ReadDisplay the screen.
 */
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/UpgradeToolEvents.h"
#include "game/guidance/TestTurretStand.h"
#include "game/guidance/worldhints/RepairableHintDisplay.h"
#include "game/guidance/worldhints/SingleHintTimerDisplay.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/home/repairs/FixableEvents.h"
#include "game/home/repairs/RepairableController.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/CraftController.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/ui/toolkit/FlightWorld.h"
#include "support/Visit.h"

#include <cstdlib>

// CINDERHOLD_PICTURES names a folder for pictures.

namespace game {
namespace {

const char* const Pictures = std::getenv("CINDERHOLD_PICTURES");
void SavePicture(Visit& visit, const std::string& name) {
    // Does nothing when the variable is unset, so the calls can stay in the tests.
    if (Pictures) visit.SavePicture(std::string(Pictures) + "/" + name + ".png");
}

// Places to put the hero. NearPress is 5.2 m from BeforePress: there the idle press shows its
// plate, while at BeforePress the plate is hidden.
constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};
constexpr Vector3 NearPress{-9.4f, 0, 0};
constexpr Vector3 BeforeTerminal{0, 0, 11.6f};
constexpr Vector3 BeforeMagpie{-2.6f, 0, -15.2f};
constexpr Vector3 BeforeForge{44, 0, 9.6f};
constexpr Vector3 BeforeWorkshop{9.7f, 0, 5.6f};
constexpr Vector3 Away{0, 0, 3};

template <class T>
void Raise(const T& event = {}) {
    EventHolder<T>::CallEvent(event);
}
Ref<RepairableController> Broken(std::string_view id) {
    // The ID alone is compared, so a repaired building is found as well; an ID that no building
    // has gives an empty Ref.
    for (const auto& repair : FindAll<RepairableController>()) {
        if (repair->Data()->ID == id) return repair;
    }
    return {};
}
bool IsCameraAway(Visit& visit) { return visit.Get<CameraSMController>().IsCurrentStateTaskObserve(); }

TEST(WorldHints, AStationThatHasTimeShowsItsProductUntilSheStandsBeforeIt) {
    Visit visit({.HasPictures = Pictures != nullptr});
    visit.WalkTo({0, 0, -6});
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("IconPlate"));
    visit.WalkTo(NearPress);
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("IconPlate"));
    SavePicture(visit, "idle press");
    visit.WalkTo(BeforePress);
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("IconPlate"));
}

TEST(WorldHints, TheStripShowsWhatWorksAndLeadsThere) {
    Visit visit({.HasPictures = Pictures != nullptr});
    Broken("Repair_TerminalHQ")->RepairableCheat();
    Broken("Repair_CraftMetal")->RepairableCheat();
    visit.Give("Wood", 40);
    visit.Give("Scrap", 40);
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("Strip/Station"));
    Raise<CraftEvent::OnResourcesSwapApply>({8, "CraftPlastic"});
    visit.Play(0.5);
    SavePicture(visit, "one job");
    ASSERT_TRUE(visit.IsShown("Strip/Station/Gear"));
    EXPECT_FALSE(visit.IsShown("Strip/Arrow")) << "there is nothing to spread out";
    // One piece of metal is done before the eight of plastic, so it must take the first place
    // though it was ordered later.
    Raise<CraftEvent::OnResourcesSwapApply>({1, "CraftMetal"});
    visit.Play(0.5);
    const auto first = [] { return FindAll<SingleHintTimerDisplay>().back()->Zone(); };  // drawn last
    EXPECT_EQ(first()->Icon(), visit.Resource("Metal")->Icon) << "it ends first";

    visit.Press("Strip/Arrow");
    visit.Play(1);
    SavePicture(visit, "two jobs");
    visit.Press("Strip/Station");
    visit.Play(0.2);
    EXPECT_TRUE(IsCameraAway(visit));
    EXPECT_TRUE(visit.PlayUntil([&] { return !IsCameraAway(visit); }));
    // The arrow has spread the strip out; with nothing more pressed it must have folded when these
    // seconds are over.
    visit.Play(5.5);
    const float folded = visit.Element("Strip/Window")->Size().X;
    EXPECT_LT(folded, 150) << "it closes by itself";

    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("Strip/Station/CheckMark"); }, 60));
    Raise<CraftEvent::OnClaimClick>({"CraftMetal"});
    Raise<CraftEvent::OnClaimClick>({"CraftPlastic"});
    visit.Play(0.5);
}

TEST(WorldHints, ABrokenBuildingThatSheKnowsTellsWhatIsMissing) {
    Visit visit({.HasPictures = Pictures != nullptr});
    visit.GiveCutter();
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("Buildings/Building"));
    // Standing before the building makes it known. Its entry then outlasts both leaving and coming
    // back.
    visit.WalkTo(BeforeMagpie, 1);
    visit.Play(0.5);
    visit.Hero().SetTo(Away);
    visit.Play(0.5);
    visit.ComeBack();
    visit.Play(0.5);
    visit.Press("Building/Missing/Resource");
    visit.Play(0.2);
    EXPECT_TRUE(IsCameraAway(visit)) << "she can get it";
    EXPECT_TRUE(visit.PlayUntil([&] { return !IsCameraAway(visit); }));
    visit.Give("Panel", 10);
    visit.Give("Metal", 3);
    visit.Play(0.5);
    SavePicture(visit, "known Magpie");
    const auto counters = FindAll<RepairableHintResourceCounter>();
    ASSERT_EQ(counters.size(), 2);
    // Counters show what is still missing, not the price: the panels are covered, and one metal is
    // lacking after 3 were given.
    EXPECT_TRUE(counters[0]->IsCompleted());
    EXPECT_EQ(counters[1]->Count(), 1);

    visit.Press("Building/Place");
    visit.Play(0.2);
    EXPECT_TRUE(IsCameraAway(visit));
    EXPECT_TRUE(visit.PlayUntil([&] { return !IsCameraAway(visit); }));
}

TEST(WorldHints, TheBuildingThatSheFoundLastStandsNearestToTheStrip) {
    Visit visit;
    // The order of these visits is the order expected below, with the last found at the end, and
    // it must survive the return.
    for (const Vector3 place : {BeforeForge, BeforeMagpie, BeforeTerminal, Away}) {
        visit.Hero().SetTo(place);
        visit.Play(0.5);
    }
    visit.ComeBack();
    visit.Play(0.5);
    std::vector<std::string> shown;
    for (const auto& building : FindAll<RepairableHintDisplay>()) {
        shown.push_back(building->Zone()->RepairTarget()->Data()->ID);
    }
    EXPECT_EQ(shown, (std::vector<std::string>{"Repair_CraftMetal", "Repair_Dropship", "Repair_TerminalHQ"}));
}

TEST(WorldHints, StandsForTurretsAreReadOnceTheyHaveToldAll) {
    FlightWorld world({1920, 1080}, [](Container& container) { container.Bind<WorldTimerHints>().ToSelf().Single(); });
    world.Game.Build(R"({ "prefab": "@UI/Hud", "add": { "Hints": [{ "prefab": "@UI/Hints/Strip" }] } })");
    const auto stand = world.Game
                           .Build(R"({ "components": [{ "type": "TestTurretStand", "Icon": "@UI/Toolkit/Dot" }],
                                       "children": [{ "components": [{ "type": "WorldTimerHintZone" }] }] })")
                           ->Get<TestTurretStand>();
    const auto states = [&] {
        // The step lets the display read the stand again. The stand raises its event before it
        // changes its state, so a hint that read it just once, inside the event, would keep the
        // old state.
        world.Game.Step(0.1);
        std::vector<HintState> shown;
        for (const auto& display : FindAll<SingleHintTimerDisplay>()) shown.push_back(display->Zone()->CurrentState());
        return shown;
    };
    EXPECT_TRUE(states().empty());
    stand->Improve(TimeSpan::FromSeconds(60));
    EXPECT_EQ(states(), std::vector{HintState::ActiveTimer});
    stand->Finish();
    EXPECT_EQ(states(), std::vector{HintState::Completed});
    stand->ClaimUpgrade();
    EXPECT_TRUE(states().empty());
}

TEST(WorldHints, AStandForTurretsTellsWhenItWorks) {
    Visit visit;
    visit.Hero().SetTo({0, 0, -6});
    const auto stand = Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Props/Stations/TurretStand"));
    // At 5 m the idle stand shows its plate; at 1.9 m its order button can be pressed.
    stand->Transform().SetPosition(visit.Hero().GetPosition() + Vector3{0, 0, 5});
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("IconPlate"));
    EXPECT_FALSE(visit.IsShown("Strip/Station"));
    for (const char* resource : {"Panel", "Metal", "Lens", "Nanochip"}) visit.Give(resource, 40);
    stand->Transform().SetPosition(visit.Hero().GetPosition() + Vector3{0, 0, 1.9f});
    visit.Play(1);
    visit.Press("BuildSpots/Upgrade/Order");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Strip/Station/Gear"));
    EXPECT_FALSE(visit.IsShown("IconPlate"));
}

/// What the display should tell, seen from the stations themselves.
struct Truth {
    // Counts crafts, repairs and the tool upgrade together, as each takes one place in the strip.
    int Busy = 0;
    std::map<std::string, std::vector<int>> Missing;  // of the buildings that she knows
    // The order of the counts matters too: counters must stand in the order of the model's parts.
    bool operator==(const Truth&) const = default;
};
// GoogleTest finds this function by its name and prints both sides of a failed comparison with it,
// such as "2 busy, Repair_Dropship 0 1".
void PrintTo(const Truth& truth, std::ostream* out) {
    *out << truth.Busy << " busy";
    for (const auto& [id, counts] : truth.Missing) {
        *out << ", " << id;
        for (const int count : counts) *out << " " << count;
    }
}
Truth Look(Visit& visit, const std::set<std::string>& known) {
    Truth truth;
    for (const auto& station : FindAll<CraftController>()) truth.Busy += station->IsInProgress();
    // Any state other than Await takes one place.
    truth.Busy += visit.Get<IToolProgressService>().ProgressType() != UpgradeProgressType::Await;
    for (const auto& repair : FindAll<RepairableController>()) {
        const RepairableModel& model = repair->Model();
        if (model.IsRepaired()) continue;
        const std::string& id = repair->Data()->ID;
        // A running or finished repair is busy whether or not she knows the building, and then
        // nothing is listed as missing.
        if (model.IsTimerSet() || model.IsTimerCompleted()) {
            ++truth.Busy;
        } else if (known.contains(id)) {
            for (const ResourceLeftEntry& part : model.OnProgressionGet()) {
                const int carried = visit.Get<IResourcesService>().GetResourceCount(part.Id);
                // Needing 4 and carrying 3 gives 1; carrying 6 gives 0, which is kept because a
                // covered part still has its counter.
                truth.Missing[id].push_back(std::max(0, part.Count - carried));
            }
        }
    }
    return truth;
}
Truth ReadDisplay() {
    Truth shown{.Busy = static_cast<int>(FindAll<SingleHintTimerDisplay>().size())};
    for (const auto& building : FindAll<RepairableHintDisplay>()) {
        for (const auto& counter : building->Owner().GetAllBelow<RepairableHintResourceCounter>()) {
            shown.Missing[building->Zone()->RepairTarget()->Data()->ID].push_back(counter->Count());
        }
    }
    return shown;
}

class HintChaos : public testing::TestWithParam<uint64_t> {};
// Fixed seeds give the same draws at each run, so a failing step can be played again.
INSTANTIATE_TEST_SUITE_P(Seeds, HintChaos, testing::Values(5, 23));

TEST_P(HintChaos, TheDisplayTellsWhatWorksAndWhatIsOwed) {
    // The second value is the ID of the repair that a visit to the place makes known.
    const std::pair<Vector3, const char*> places[] = {{BeforePress, ""},
                                                      {BeforeWorkshop, ""},
                                                      {Away, ""},
                                                      {BeforeTerminal, "Repair_TerminalHQ"},
                                                      {BeforeMagpie, "Repair_Dropship"},
                                                      {BeforeForge, "Repair_CraftMetal"}};
    const char* const resources[] = {"Wood", "Panel", "Scrap", "Metal"};
    Random random(GetParam());
    Visit visit;
    visit.GiveCutter();
    for (const char* resource : resources) visit.Give(resource, 20);
    std::set<std::string> known;
    int most = 0;
    // Each step builds on the state left by the last, so the run ends at the first failure.
    for (int step = 0; step < 90 && !HasFailure(); ++step) {
        // The upper end isn't drawn, so 0 to 19 come up: 5 in 20 move the hero, 4 give resources,
        // 3 pay for repairs, 2 start crafts, and the remaining six actions have one each.
        const int action = random.Range(0, 20);
        if (action < 5) {
            const auto& [place, repair] = places[random.Range(0, 6)];
            visit.Hero().SetTo(place);
            visit.Play(0.3);
            if (Broken(repair)) known.insert(repair);
        } else if (action < 9) {
            visit.Give(resources[random.Range(0, 4)], random.Range(1, 8));
        } else if (action < 12) {
            // Starts at 1 to 3 and runs to the end of the list: 2 pays with scrap and metal. Wood,
            // at index 0, is never paid.
            for (int i = random.Range(1, 4); i < 4; ++i)
                Raise<FixableEvents::OnFixPayment>({visit.Resource(resources[i])});
        } else if (action < 14) {
            // These events are raised whether or not a station is ready for them; the display has
            // to agree with the stations either way.
            Raise<CraftEvent::OnResourcesSwapApply>(
                {random.Range(1, 4), random.Range(0, 2) ? "CraftPlastic" : "CraftMetal"});
        } else if (action < 15) {
            Raise<CraftEvent::OnClaimClick>({random.Range(0, 2) ? "CraftPlastic" : "CraftMetal"});
        } else if (action < 16) {
            Raise<UpgradeToolEvents::OnProgress>();
        } else if (action < 17) {
            Raise<UpgradeToolEvents::OnClaimUpgrade>();
        } else if (action < 18) {
            Raise<FixableEvents::OnFixCompleted>();
        } else if (action < 19) {
            visit.Play(random.Range(0.f, 8.f));
        } else {
            visit.ComeBack(TimeSpan::FromSeconds(random.Range(1, 20)));
        }
        visit.Play(2);  // nothing moves any more
        // The result window of a tool is closed before the comparison.
        if (visit.IsShown("ToolResult/Content/Continue")) {
            visit.Press("ToolResult/Content/Continue");
            visit.Play(1);
        }
        const Truth truth = Look(visit, known);
        EXPECT_EQ(ReadDisplay(), truth) << "after step " << step << ", action " << action;
        most = std::max(most, truth.Busy);
    }
    // Had no two things worked at once, the comparisons would have proved little.
    EXPECT_GT(most, 1) << "nothing much has happened";
}

}  // namespace
}  // namespace game
