/*
 * Checks the panel that lists ways to more power: when it opens, which ways it offers, and where a
 * choice leads. One test reaches it by hurrying through the quests and pressing the last one, the
 * others by publishing the request themselves. Messages sent in return are counted from the moment
 * a counter is made, so the counters are set up before the first request.
 */
#include "game/entities/squad/SquadEvents.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/guidance/GetPowerMessages.h"
#include "game/inventory/IInventoryService.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/OpenMap.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

/// How often a message came.
template <class T>
struct Count : Object {
    explicit Count(Visit& visit) {
        visit.Get<IMessagingService>().Subscribe<T>(Bind(this, [this] { ++Times; }), SubscriptionType::Disposable);
    }
    int Times = 0;
};

TEST(GetPower, TheLastQuestShowsTheWaysToMorePower) {
    const char* pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = pictures != nullptr, .HasQuests = true});
    auto& tasks = visit.Get<ITaskProvider>();
    visit.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
    visit.ExpectError("there is no stand for 'DualLaserTurret'");  // nobody has repaired it
    // Between two quests there is no current one. The wait at the end of the loop is what lets its
    // condition use the pointer again.
    while (tasks.CurrentTask()->ID() != "soon_power") {
        tasks.CurrentTask()->Complete(false);
        visit.Play(0.1);
        ASSERT_TRUE(visit.PlayUntil([&] { return tasks.CurrentTask() != nullptr; }));
    }
    visit.CloseNews();
    visit.ComeBack();
    // Passes only if five seconds go by without the panel.
    EXPECT_FALSE(visit.PlayUntil([&] { return visit.IsShown("GetPower/Panel"); }, 5)) << "at each start";
    visit.Play(2);  // here a last look over the hold begins, and news of the skipped quests follow
    // A wait whose result isn't checked: the press on the window further down needs it, once news
    // and a possible offer are out of the way.
    visit.PlayUntil([&] { return visit.IsShown("Task/TaskWindow"); }, 20);
    visit.CloseNews();
    if (visit.IsShown("CloseOffer")) visit.Press("CloseOffer");
    visit.Play(1);
    visit.Press("Task/TaskWindow");
    visit.Play(1);
    if (pictures) visit.SavePicture(std::string(pictures) + "/ways to power.png");
    EXPECT_TRUE(visit.IsShown("GetPower/Panel"));
    EXPECT_TRUE(visit.IsShown("Ways/Equipment"));
    visit.Press("Panel/Close");
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("GetPower/Panel"));
    EXPECT_TRUE(visit.IsShown("Task/TaskWindow"));
}

TEST(GetPower, OverTheRaidMapSheIsTakenThereOnceThatHasClosed) {
    Visit visit;
    auto& messages = visit.Get<IMessagingService>();
    const auto squad = New<Count<AskSquadPanelOpen>>(visit);
    const auto selected = New<Count<GetPowerSourceSelectedMessage>>(visit);
    const auto closed = New<Count<GetPowerPanelClosedMessage>>(visit);
    OpenMap map([&visit](double seconds) { visit.Play(seconds); });
    // Over the map, the press sends the choice and the squad panel waits for the dismissal: 0,
    // then 1. Without it, the panel is asked for at once, which makes 2, and the choice count
    // stays at 1. The dismissal published in the second round must not add a third, since nothing
    // is waiting any more.
    for (const bool isOverlay : {true, false}) {
        SCOPED_TRACE(isOverlay);
        messages.Publish(GetPowerPanelRequestedMessage{isOverlay});
        visit.Play(0.5);
        EXPECT_EQ(visit.IsShown("Ways/Equipment"), !isOverlay) << "there is none at first";
        // Opened during the first round, so the second one finds the way to equipment in the list.
        visit.Get<IInventoryService>().UnlockFeature(true);
        visit.Press("Ways/Squad");
        EXPECT_EQ(squad->Times, isOverlay ? 0 : 2) << "the map is still there";
        visit.Play(0.5);
        EXPECT_FALSE(visit.IsShown("GetPower/Panel"));
        EXPECT_FALSE(visit.IsShown("RaidMapWindow"));
        EXPECT_EQ(selected->Times, 1);
        EXPECT_EQ(closed->Times, isOverlay ? 0 : 1);
        messages.Publish(GetPowerOverlayDismissedMessage{});
        EXPECT_EQ(squad->Times, isOverlay ? 1 : 2) << "once for each press";
    }
}

TEST(GetPower, WhoeverHasSomebodyForItIsToldOfOneMorePlace) {
    Visit visit;
    auto& squad = visit.Get<SquadService>();
    struct Case {
        int Units, Gems;
        bool IsThere, HasDot;
    };
    // Three units are too few at any rate; the fourth brings the way to another place, and the dot
    // needs 500 gems, with 499 just short of it. Units are added and not taken away between the
    // cases, so their numbers must not fall from one case to the next.
    for (const auto& [units, gems, isThere, hasDot] :
         {Case{3, 500, false, false}, Case{4, 499, true, false}, Case{4, 500, true, true}}) {
        SCOPED_TRACE(Format("{0} units, {1} gems", units, gems));
        for (int unit = 0; unit < units; ++unit) squad.AddCardToUnit(squad.GetAllUnitData()[unit]->Id, 1);
        squad.AutoActionsHelper->AutoEquipBestUnits();
        // Gives the difference, which may be negative, so that she holds exactly the wanted
        // number.
        visit.Give("Gems", gems - visit.CountOf("Gems"));
        visit.Get<IMessagingService>().Publish(GetPowerPanelRequestedMessage{});
        visit.Play(0.5);
        EXPECT_EQ(visit.IsShown("Ways/Place"), isThere);
        EXPECT_EQ(visit.IsShown("Ways/Place/Dot"), hasDot);
        visit.Press("Panel/Close");
        visit.Play(0.5);
    }
}

}  // namespace
}  // namespace game
