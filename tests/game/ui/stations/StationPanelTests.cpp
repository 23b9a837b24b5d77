/*
 * Plays through visits to the game's stations and checks what their panels show against what she
 * owns. A test builds a Visit, hands out resources, moves her before a station, presses elements
 * by path and lets game time run with Play or PlayUntil before it looks again. Stock, payments and
 * choices carry over from step to step within a test, so the order of its lines matters. A
 * ComeBack in the middle of a job checks that what was paid and begun is still there afterwards.
 * Some tests order through the RecipesWindow instead, without walking to a station.
 */
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/home/repairs/IRepairableSaveHandler.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/craft/ICraftSaveHandler.h"
#include "game/home/stations/workshop/ToolWorkshopController.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/rendering/cameras/states/CameraSMController.h"
#include "game/save/ILevelSaveService.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/toolkit/widgets/DefaultResourceCounter.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

constexpr Vector3 BeforePress{-9.4f, 0, 5.2f};
constexpr Vector3 BeforeTerminal{0, 0, 11.6f};
constexpr Vector3 BeforeMagpie{-2.6f, 0, -15.2f};
constexpr Vector3 BeforeWorkshop{9.7f, 0, 5.6f};
// At least 8.6 units from the four places above, BeforeTerminal being the nearest (11.6 - 3). From
// here a job at the press shows as its collapsed icon.
constexpr Vector3 Away{0, 0, 3};

void SavePicture(Visit& visit, const std::string& name) {
    // Does nothing when the variable is unset. The inner brackets make "/" + name a std::string
    // first; folder + "/" would add two pointers and not compile.
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(folder + ("/" + name + ".png"));
}
// Asks the same variable as SavePicture, so a visit is set up for pictures in just those runs that
// write them.
VisitOptions WithPictures() { return {.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr}; }

TEST(StationPanels, SheOrdersPanelsWalksAwayAndClaimsThem) {
    Visit visit(WithPictures());
    visit.Get<ILevelSaveService>().SaveCheckPoint(BeforePress);  // on her way she would take the cutter
    visit.ComeBack();
    visit.Give("Wood", 1);
    visit.Play(0.5);
    // A panel costs two wood (ten buy five below), so a single one leaves her short and the search
    // button takes the place of the order button.
    EXPECT_TRUE(visit.IsShown("NotEnough/Search"));
    EXPECT_FALSE(visit.IsShown("Enough/Order"));
    SavePicture(visit, "craft-poor");
    visit.Press("NotEnough/Search");
    visit.Play(0.3);
    EXPECT_EQ(visit.TextOf("Message/text"), "You have no cutter");

    visit.Give("Wood", 9);
    visit.Play(0.1);
    // Ten wood pay for five panels; half of that is 2.5, and the offer begins at 3.
    EXPECT_EQ(visit.TextOf("Offer/Out/Count"), "3") << "half of what she can pay";
    visit.Press("Amount/Plus");
    visit.Press("Amount/Plus");
    // The third press finds no room: 3, 4, 5 and still 5, since an offer can't go beyond what her
    // wood pays for.
    visit.Press("Amount/Plus");
    EXPECT_EQ(visit.TextOf("Offer/In/Count"), "10/10");
    EXPECT_EQ(visit.TextOf("Offer/Out/Count"), "5");
    SavePicture(visit, "craft-offer");
    visit.Press("Enough/Order");
    // There is no Play between the press and this check, so the offer has to vanish with the order
    // itself. Otherwise it would briefly ask for wood that is already spent.
    EXPECT_FALSE(visit.IsShown("NotEnough")) << "not in a single picture";
    EXPECT_EQ(visit.CountOf("Wood"), 0);
    visit.Play(1);
    EXPECT_TRUE(visit.IsShown("TimerButtons/Video"));
    SavePicture(visit, "craft-job");

    visit.WalkTo(Away, 0.6f);
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("Job/Body/CollapsedIcon"));
    // The job is under way here. It has to outlast the return and finish in the eight seconds
    // after it, with its amount of five intact.
    visit.ComeBack();
    visit.Play(8);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(1);
    SavePicture(visit, "craft-claim");
    EXPECT_EQ(visit.TextOf("Job/Body/Content/Claim/Text"), "Claim 5");
    visit.Press("Job/Body/Content/Claim");
    visit.Play(0.5);
    EXPECT_EQ(visit.CountOf("Panel"), 5);
    // The claim clears the job and the offer is back. Her wood went into the order, so it is the
    // poor form again.
    EXPECT_TRUE(visit.IsShown("NotEnough/Search"));
}

TEST(StationPanels, HoldingPlusRunsFasterAndFasterToTheMost) {
    Visit visit;
    visit.Give("Wood", 200);
    visit.WalkTo(BeforePress, 0.6f);
    visit.Play(0.5);
    visit.Press("Amount/Minus");
    const auto made = [&] { return std::stoi(visit.TextOf("Offer/Out/Count")); };
    // 200 wood pay for 100 panels, so the offer begins at 50 and one press of minus makes it 49.
    EXPECT_EQ(made(), 49);

    const Vector2 plus = visit.PlaceOf("Amount/Plus");
    visit.Hand().Press(plus);
    // The press itself counts one step, from 49 to 50. After 0.4 s the repeating hasn't added
    // another yet.
    visit.Play(0.4);
    EXPECT_EQ(made(), 50);
    visit.Play(1.1);
    // The tolerances leave room for the frames in which the steps fall. The pace is what counts:
    // about 13 steps in these 1.1 s, then about 19 in the next second.
    EXPECT_NEAR(made(), 63, 3);
    visit.Play(1);
    EXPECT_NEAR(made(), 82, 4);
    visit.Hand().Release(plus);
    visit.Play(0.5);
    // After the release the number has to stand still. Had it run on at the last pace, half a
    // second would have carried it past 90.
    EXPECT_LT(made(), 90);

    visit.Hand().Press(plus);
    visit.Play(5);
    visit.Hand().Release(plus);
    EXPECT_EQ(made(), 100);

    visit.Press("Amount/Minus");
    visit.Give("Wood", 20);
    visit.Play(0.1);
    // The new wood raises the most she could order from 100 to 110. The offer is set to half only
    // until she has touched it; her 99 stays.
    EXPECT_EQ(made(), 99) << "more arrives, but she has chosen";

    auto& messages = visit.Get<IMessagingService>();
    messages.Publish(CraftEvent::OnForceSliderMaximum{"CraftPlastic", 15});
    // The forced maximum pulls the offer down from 99 to 15 without any Play in between, and
    // neither more wood nor plus gets past it until the reset.
    EXPECT_EQ(made(), 15) << "as a lesson wants it";
    visit.Give("Wood", 20);
    visit.Play(0.1);
    visit.Press("Amount/Plus");
    EXPECT_EQ(made(), 15);
    messages.Publish(CraftEvent::OnResetSliderMaximum{"CraftPlastic"});
    visit.Press("Amount/Plus");
    // Lifting the limit doesn't bring the old 99 back; she goes on from 15.
    EXPECT_EQ(made(), 16);
}

TEST(StationPanels, SheRepairsTheTerminalInTwoVisits) {
    Visit visit(WithPictures());
    visit.WalkTo(BeforeTerminal);
    visit.Play(0.8);
    EXPECT_EQ(visit.TextOf("First/Count"), "0/5");
    EXPECT_FALSE(visit.IsShown("Second/Count"));
    visit.Press("First/Button");  // she has none, and is shown where to get some
    visit.Play(6);
    EXPECT_EQ(visit.TextOf("First/Count"), "0/5");

    visit.Give("Panel", 3);
    visit.Play(0.1);
    visit.Press("First/Button");
    EXPECT_EQ(visit.CountOf("Panel"), 0);
    // The button takes what she has, even if it isn't the full price: three of five are paid and
    // the stock is empty at once, before the panels have flown over.
    EXPECT_EQ(visit.TextOf("First/Count"), "3/5");
    // At rest a part has scale 1, so any other value means that it is in the middle of its jump.
    const auto jumps = [&](const char* part) { return visit.Element(part)->LocalScale().X != 1; };
    EXPECT_TRUE(visit.PlayUntil([&] { return jumps("First/Icon"); }, 4)) << "where the panels land";
    // PlayUntil stops in the first picture in which the icon jumps, so this checks that count and
    // button jump together with it.
    EXPECT_TRUE(jumps("First/Count") && jumps("First/Button"));
    SavePicture(visit, "repair-pay");
    visit.ComeBack();
    visit.Give("Panel", 4);
    visit.WalkTo(Away);
    visit.WalkTo(BeforeTerminal);
    visit.Play(0.8);
    // The count adds what is paid to what she carries, up to the price: 3 + 4 makes 7, shown as
    // 5/5 although two panels are still owed.
    EXPECT_EQ(visit.TextOf("First/Count"), "5/5");
    visit.Press("First/Button");
    visit.Press("First/Button");
    // The first press takes the two that are missing, 4 - 2 = 2. The second, hasty one must not
    // take more.
    EXPECT_EQ(visit.CountOf("Panel"), 2);

    // The job begins some time after the payment, hence the wait. ASSERT ends the test here,
    // because the steps below need a running job.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("TimerButtons/Video"); }, 6));
    visit.Play(0.3);
    SavePicture(visit, "repair-job");
    visit.ComeBack();
    visit.Play(0.5);
    visit.WalkTo(Away);
    visit.WalkTo(BeforeTerminal);
    visit.Play(6);
    SavePicture(visit, "repair-claim");
    // The workshop and the RecipesWindow have a claim button with the same ending, so the path
    // starts at the canvas of the repairs.
    visit.Press("Repairs/Canvas/Place/Job/Body/Content/Claim");
    visit.Play(4);
    EXPECT_FALSE(visit.IsShown("Repairs/Canvas"));
    SavePicture(visit, "repair-done");
}

// Whoever runs off at once, too.
TEST(StationPanels, AJobStaysOverItsStationUntilItIsClaimed) {
    Visit visit(WithPictures());
    visit.GiveCutter();
    // Just enough for both jobs below: the workshop takes three panels and five metal, the
    // terminal five panels.
    visit.Give("Panel", 8);
    visit.Give("Metal", 5);
    // Anchor is the point in the world, 3.4 above the ground, over which the job's icon is
    // expected to float.
    struct Job {
        std::string Panel, Order;
        Vector3 Before, Anchor;
    };
    for (const Job& job : {Job{"Workshop/Canvas/Place/Job", "Offer/Order", BeforeWorkshop, {10, 3.4f, 8}},
                           Job{"Repairs/Canvas/Place/Job", "First/Button", BeforeTerminal, {0, 3.4f, 14}}}) {
        SCOPED_TRACE(job.Panel);
        // Puts her at x on the line z = 7 and looks for the icon within 120 of the anchor's place
        // on the screen. The anchor is projected after Play, because the camera has moved with her
        // by then.
        const auto expectIcon = [&](float x) {
            visit.Hero().SetTo({x, 0, 7});
            visit.Play(1);
            ASSERT_TRUE(visit.IsShown(job.Panel + "/Body/CollapsedIcon"));
            const Vector3 station = Camera::Main()->WorldToScreen(job.Anchor);
            EXPECT_LT(Distance(visit.PlaceOf(job.Panel), Vector2(station.X, station.Y)), 120);
        };
        visit.Hero().SetTo(job.Before);
        visit.Play(0.8);
        visit.Press(job.Order);
        // She is gone right after the press, before the payment has had time to play out. The job
        // has to appear over its station all the same.
        visit.Hero().SetTo({3, 0, 7});
        visit.Play(1);
        expectIcon(3);
        SavePicture(visit, "job-alone");
        visit.Play(8);  // it is done
        // Far enough away to take the station out of view. Coming back from there, the finished
        // job has to be found in its place from two different spots.
        visit.Hero().SetTo(BeforeMagpie);
        visit.Play(1);
        expectIcon(6);
        expectIcon(2);
    }
}

TEST(StationPanels, TheMagpieAsksForTwoThings) {
    Visit visit(WithPictures());
    visit.Give("Panel", 10);
    visit.Give("Metal", 4);
    visit.WalkTo(BeforeMagpie, 1);
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("First/Count"), "10/10");
    EXPECT_EQ(visit.TextOf("Second/Count"), "4/4");
    SavePicture(visit, "repair-two");
    // Here the repair has two prices, paid with a button each. The job is awaited after both.
    visit.Press("First/Button");
    visit.Press("Second/Button");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("TimerButtons/Video"); }, 6));
    visit.Play(0.5);
    // Cuts the wait short: half a second later the job can be claimed.
    visit.Press("TimerButtons/Video");
    visit.Play(0.5);
    visit.Press("Repairs/Canvas/Place/Job/Body/Content/Claim");
    visit.Play(4);
    EXPECT_FALSE(visit.IsShown("Repairs/Canvas"));
}

TEST(StationPanels, OnUprightScreensSheCanAlsoPayAtTheEndOfSomethingLong) {
    VisitOptions options = WithPictures();
    options.Size = {720, 1280};
    Visit visit(options);
    visit.Give("Panel", 1);
    visit.Hero().SetTo({-0.3f, 0, -20.8f});  // the middle of the Magpie is out of sight
    visit.Play(1.5);
    SavePicture(visit, "repair-upright");
    visit.Press("First/Button");
    // One panel doesn't cover the Magpie's price of ten, but it is taken as a part payment. The
    // empty stock shows that the button was within reach.
    EXPECT_EQ(visit.CountOf("Panel"), 0);
}

TEST(StationPanels, SheImprovesHerCutterAndSeesWhatItBreaks) {
    Visit visit(WithPictures());
    visit.GiveCutter();
    visit.Give("Panel", 3);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(0.8);
    SavePicture(visit, "tool-poor");
    visit.Press("Workshop/Canvas/Place/Offer/Order");
    const auto isShownTheForge = [&] { return visit.Get<CameraSMController>().IsCurrentStateTaskObserve(); };
    EXPECT_TRUE(visit.PlayUntil(isShownTheForge, 2)) << "metal is missing";
    EXPECT_TRUE(visit.PlayUntil([&] { return !isShownTheForge(); }));
    visit.Play(1);
    // Unlike a repair, the workshop takes no part payment: with the metal missing, the three
    // panels stay hers.
    EXPECT_EQ(visit.CountOf("Panel"), 3);

    visit.Give("Metal", 5);
    visit.Play(0.1);
    visit.Press("Workshop/Canvas/Place/Offer/Order");
    // The stock covers the price once, so this second press finds nothing to pay with. It must not
    // keep the job from starting.
    visit.Press("Workshop/Canvas/Place/Offer/Order");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("TimerButtons/Video"); }, 5));
    EXPECT_EQ(visit.CountOf("Panel") + visit.CountOf("Metal"), 0);
    visit.ComeBack();
    visit.WalkTo(Away);
    visit.Play(8);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(0.8);
    visit.Press("Workshop/Canvas/Place/Job/Body/Content/Claim");
    visit.Play(0.6);
    // The result first shows the old level and changes to the new one while she watches, so it is
    // read twice: at 0.6 s and three seconds later.
    EXPECT_EQ(visit.TextOf("ToolResult/Content/Level"), "LEVEL 1");
    SavePicture(visit, "tool-result-early");
    visit.Play(3);
    EXPECT_EQ(visit.TextOf("ToolResult/Content/Level"), "LEVEL 2");
    EXPECT_EQ(visit.TextOf("ToolResult/Content/Gain"), "+6");
    SavePicture(visit, "tool-result");
    visit.Press("ToolResult/Content/Continue");
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("Workshop/Canvas/Place/Offer/Levels"), "2 → 3");
    SavePicture(visit, "tool-next");

    // What a perk takes off the price isn't asked for either.
    visit.Get<PerksBonusProvider>().AddDebugPercentageBonus(PerkType::CheaperToolPrice, 50);
    visit.Give("Panel", 3);
    visit.Give("Metal", 3);
    visit.Play(0.1);
    visit.Press("Workshop/Canvas/Place/Offer/Order");
    visit.Play(2);
    // Both are used up, so with half of it taken off the price is exactly three panels and three
    // metal. Had the order asked for more, it would have taken nothing.
    EXPECT_EQ(visit.CountOf("Panel") + visit.CountOf("Metal"), 0);
}

TEST(StationPanels, AskForEachPartOfALongPrice) {
    Visit visit(WithPictures());
    visit.GiveCutter(10);
    visit.WalkTo(BeforeWorkshop, 0.6f);
    visit.Play(1);
    SavePicture(visit, "tool-late");
    const auto counters = visit.Element("Workshop/Canvas/Place/Offer")->Owner().GetAllBelow<DefaultResourceCounter>();
    // Compares with the controller's own price instead of a fixed number, so the test holds when
    // prices change. A panel with too few counters for a long price fails here.
    EXPECT_EQ(counters.size(), Find<ToolWorkshopController>()->Price().size());
}

// Moves the tasks on to index 5 and closes the window that appears then. StationsButton isn't
// shown before this, and the tests press it right afterwards.
void UnlockStationsButton(Visit& visit) {
    visit.Get<ITaskProvider>().OnTaskIndexUpdateTo(5);
    visit.PlayUntil([&] { return visit.IsShown("FeatureUnlockWindow/Close"); });
    visit.Press("FeatureUnlockWindow/Close");
    visit.Play(1.5);
}

TEST(StationPanels, KeepWhatSheHasChosenWhenAnotherStationIsDone) {
    Visit visit;
    // Without this claim CraftMetal shows a lock in the RecipesWindow and couldn't be ordered
    // below.
    visit.Get<IRepairableSaveHandler>().SaveClaimed("Repair_CraftMetal");
    visit.ComeBack();
    visit.Give("Wood", 60);
    visit.Give("Scrap", 20);
    UnlockStationsButton(visit);
    visit.Press("StationsButton/Button");
    visit.Play(0.7);
    visit.Press("RecipesWindow/CraftMetal/Offer/Enough/Order");
    visit.Play(0.3);
    // Moves the choice well away from the half at which an offer begins. Otherwise an offer that
    // was set up anew could show the same number by chance.
    for (int i = 0; i < 8; ++i) visit.Press("RecipesWindow/CraftPlastic/Offer/Enough/Amount/Plus");
    const std::string chosen = visit.TextOf("RecipesWindow/CraftPlastic/Offer/Out/Count");
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.Get<ICraftSaveHandler>().HasClaimableCraft(); }, 60));
    visit.Play(0.2);
    EXPECT_EQ(visit.TextOf("RecipesWindow/CraftPlastic/Offer/Out/Count"), chosen);
}

TEST(StationPanels, LeadFromAMissingPriceInTheirWindowToItsSource) {
    Visit visit;
    // Without a cutter the search for wood ends in a message, as in the first test, and not at the
    // source.
    visit.GiveCutter();
    UnlockStationsButton(visit);
    visit.Press("StationsButton/Button");
    visit.Play(0.7);
    visit.Press("RecipesWindow/CraftPlastic/Offer/In");
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("RecipesWindow"));
    EXPECT_TRUE(visit.Get<CameraSMController>().IsCurrentStateTaskObserve());
}

TEST(StationPanels, SheOrdersFromAfarOnceTheStationsButtonIsThere) {
    Visit visit(WithPictures());
    visit.Give("Wood", 10);
    visit.Play(0.5);
    EXPECT_FALSE(visit.IsShown("StationsButton/Button"));
    UnlockStationsButton(visit);
    visit.Press("StationsButton/Button");
    visit.Play(0.5);
    EXPECT_TRUE(visit.IsShown("CraftMetal/Lock/Icon"));
    SavePicture(visit, "recipes");
    visit.Press("RecipesWindow/CraftPlastic/Offer/Enough/Order");
    EXPECT_FALSE(visit.IsShown("RecipesWindow/CraftPlastic/Offer")) << "it would ask for what she has just paid";
    visit.Play(0.5);
    // Ten wood pay for five panels, the offer begins at three, and three cost six: 10 - 6 = 4.
    EXPECT_EQ(visit.CountOf("Wood"), 4);
    EXPECT_TRUE(visit.IsShown("RecipesWindow/CraftPlastic/Job"));
    visit.Play(7);
    EXPECT_TRUE(visit.IsShown("RecipesWindow/CraftPlastic/Job/Body/Content/Claim"));
    visit.Press("RecipesWindow/Close");
    visit.Play(0.5);
    // With the window closed, the dot on the button is what tells her that something can be
    // claimed.
    EXPECT_TRUE(visit.IsShown("StationsButton/Button/Dot"));
    visit.Press("StationsButton/Button");
    visit.Play(0.5);
    visit.Press("RecipesWindow/CraftPlastic/Job/Body/Content/Claim");
    visit.Play(0.5);
    EXPECT_EQ(visit.CountOf("Panel"), 3);
}

}  // namespace
}  // namespace game
