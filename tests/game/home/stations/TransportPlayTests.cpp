/*
 * Plays the transport through its real windows: fuel that refills over time, upgrades bought step
 * by step up to a new level, and a purchase that has to be undone. SkipTo writes a save in which
 * the earlier quests are done and reopens the game from it, so the transport's panel can be
 * reached. The texts on screen are then compared with numbers that follow from the prices, the 300
 * seconds per unit of fuel and the time played.
 */
#include "game/economy/resources/ResourceMessages.h"
#include "game/home/stations/IFuelService.h"
#include "game/home/stations/ITransportService.h"
#include "game/save/ISaveService.h"
#include "game/tasks/TaskData.h"
#include "game/tasks/TaskPool.h"
#include "game/tasks/TaskSaveHandler.h"
#include "game/ui/transport/ITransportUpgradeUiService.h"
#include "support/Visit.h"

#include <cstdlib>

namespace game {
namespace {

// Does nothing unless the environment variable names a folder, so ordinary runs leave no pictures.
void SavePicture(Visit& visit, const std::string& name) {
    if (const char* folder = std::getenv("CINDERHOLD_PICTURES")) visit.SavePicture(folder + ("/" + name + ".png"));
}

/// As if she had just done all quests up to that one.
void SkipTo(Visit& visit, std::string_view quest) {
    TaskSaveData done;
    TaskPoolSaveEntry& home = done.TasksPoolSaves.emplace_back(TaskPoolSaveEntry{"TaskPool_Home", {}});
    const Ptr<TaskPool> quests = Assets::Load<TaskPool>("Tasks/HomePool");
    // Stops before the named quest, which is thus the current one afterwards: at index 5, quests 0
    // to 4 are stored as done.
    for (int i = 0; i < quests->GetTaskIndex(quest); ++i) {
        home.SavedTaskIds.push_back(quests->GetTaskData(i)->Id());
        ++done.GlobalTaskIndex;
    }
    visit.Get<ISaveService>().Save(TaskSaveData::SaveKey, done);
    visit.ComeBack();
    visit.CloseNews();
    SavePicture(visit, "home");
}

VisitOptions WithQuests() { return {.HasPictures = std::getenv("CINDERHOLD_PICTURES") != nullptr, .HasQuests = true}; }

void OpenPanel(Visit& visit) {
    visit.Press("TransportButton/Open");
    // A failed ASSERT leaves only this helper, so the calling test goes on after it.
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.IsShown("TransportWindow"); }));
    visit.Play(0.5);
}

TEST(TransportPlay, TheTankFillsUpAlsoWhileTheGameIsClosed) {
    Visit visit(WithQuests());
    SkipTo(visit, "task_bigger_trunk");
    visit.Play(2);
    EXPECT_EQ(visit.TextOf("Fuel/Number"), "100");
    EXPECT_FALSE(visit.IsShown("Fuel/Time"));
    visit.Get<IFuelService>().TryConsumeFuel(10);
    visit.Play(10.5);
    EXPECT_EQ(visit.TextOf("Fuel/Number"), "90");
    // Of the 300 seconds for a unit 10.5 have passed; the 289.5 left are shown as 4m 49s.
    EXPECT_EQ(visit.TextOf("Fuel/Time"), "4m 49s");
    SavePicture(visit, "fuel");
    visit.ComeBack(TimeSpan::FromMinutes(16));
    // 16 minutes are 960 seconds; with the 10.5 from before that makes three whole units, so 90
    // becomes 93.
    EXPECT_EQ(visit.TextOf("Fuel/Number"), "93");
    visit.ComeBack(TimeSpan::FromDays(1));
    EXPECT_EQ(visit.TextOf("Fuel/Number"), "100");
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("Fuel/Time"));
}

TEST(TransportPlay, HerMagpieGrowsStepByStepAndThenALevel) {
    Visit visit(WithQuests());
    SkipTo(visit, "task_bigger_trunk");
    OpenPanel(visit);
    EXPECT_EQ(visit.TextOf("TransportWindow/Level"), "Level 1");
    EXPECT_EQ(visit.TextOf("TransportWindow/Health"), "1000");
    EXPECT_EQ(visit.TextOf("Trunk/Value"), "20");
    SavePicture(visit, "panel");
    visit.Press("Trunk/Buy");
    visit.Play(1);
    EXPECT_FALSE(visit.IsShown("TransportWindow")) << "she is shown where metal comes from";
    visit.Play(8);

    visit.Give("Metal", 9);
    visit.Play(1);
    OpenPanel(visit);
    visit.Press("Trunk/Buy");
    visit.Play(0.3);
    SavePicture(visit, "larger trunk");
    visit.Play(2);
    EXPECT_EQ(visit.TextOf("Trunk/Value"), "25");
    EXPECT_EQ(visit.CountOf("Metal"), 0);

    // Exactly the price of the eight steps left, three each for tank and engine and two for the
    // trunk: 56 panels and 111 metal. The check for zero after the loop relies on that.
    visit.Give("Panel", 8 + 18 + 30);
    visit.Give("Metal", 8 + 18 + 30 + 20 + 35);
    for (const char* card : {"Cards/Tank/Buy", "Cards/Engine/Buy", "Cards/Trunk/Buy"}) {
        while (visit.IsShown(card)) {
            visit.Press(card);
            visit.Play(0.5);
        }
        SavePicture(visit, std::string("maxed ") + std::to_string(visit.CountOf("Metal")));
    }
    EXPECT_EQ(visit.CountOf("Panel") + visit.CountOf("Metal"), 0);
    // Three tank steps of 4 units each raise 100 to 112, and the fuel rises with them.
    EXPECT_EQ(visit.Get<IFuelService>().CurrentFuel(), 112) << "a larger tank comes filled";

    ASSERT_TRUE(visit.IsShown("Breakthrough/Buy"));
    visit.Give("Power Cell", 3);
    visit.Play(1);
    SavePicture(visit, "next level");
    visit.Press("Breakthrough/Buy");
    visit.Play(0.3);
    SavePicture(visit, "level 2");
    visit.Play(1);
    EXPECT_EQ(visit.TextOf("TransportWindow/Level"), "Level 2");
    EXPECT_EQ(visit.TextOf("TransportWindow/Health"), "1250");
    EXPECT_TRUE(visit.IsShown("Cards/Trunk/Buy"));
    visit.Press("TransportWindow/Close");
    visit.Play(2);

    visit.ComeBack();
    EXPECT_EQ(visit.Get<ITransportService>().TransportLevel(), 2);
    visit.Play(2);
    EXPECT_FALSE(visit.IsShown("FeatureUnlockWindow")) << "it announces itself once";
}

TEST(TransportPlay, GivesThePriceBackWhenTheStepHasGoneMeanwhile) {
    Visit visit;
    auto& transport = visit.Get<ITransportService>();
    const auto takeStep = [&transport] { transport.ApplyPaidCategoryUpgrade(TransportUpgradeCategory::Trunk); };
    // Steps are applied here without a payment. Two of the three are gone afterwards, so the last
    // one, at 35 metal, is for sale.
    takeStep();
    takeStep();
    visit.Give("Metal", 35);
    visit.Get<ITransportUpgradeUiService>().Open();
    visit.Play(0.5);
    // Somebody takes the last one in the moment in which she pays.
    visit.Get<IMessagingService>().Subscribe<ResourceValueUpdatedMessage>(Bind(takeStep), SubscriptionType::Disposable);
    visit.ExpectError("the price is given back");
    visit.Press("Cards/Trunk/Buy");
    visit.Play(1);
    EXPECT_EQ(visit.CountOf("Metal"), 35);
    EXPECT_TRUE(visit.IsShown("Cards/Trunk/Max"));
}

}  // namespace
}  // namespace game
