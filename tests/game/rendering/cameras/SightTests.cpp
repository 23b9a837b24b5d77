/*
 * Checks that the display goes away while something is shown to her and comes back afterwards, or
 * soon after a fight begins. Both tests read off the canvases what can really be seen, play on
 * until the showing starts or ends, and read again. Half a second or more is played before each
 * reading, so that the canvases have time to follow.
 */
#include "engine/interface/Canvas.h"
#include "game/entities/character/CameraEvents.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/flights/IconMotionPool.h"
#include "support/Meet.h"

namespace game {
namespace {

/// The canvases of which she sees anything, but for who speaks.
std::set<std::string> SeenCanvases() {
    // A canvas counts as soon as one of its quads isn't fully transparent, so one that is there
    // but faded out is left out. A set makes comparisons independent of the stack's order.
    std::set<std::string> names;
    for (const Ref<Canvas>& canvas : Canvas::Stack()) {
        const auto isSeen = [](const Quad& quad) { return quad.Tint.A > 0; };
        if (std::ranges::any_of(canvas->Picture().Quads, isSeen)) names.insert(canvas->Owner().Name());
    }
    names.erase("Dialogues");
    return names;
}

const std::set<std::string> Nothing;
bool IsShownSomething() { return QuietMoment::IsShownSomething(); }

TEST(Sights, OfWhatSheHasDoneHaveTheScreenForThemselves) {
    Visit visit({.Size = {720, 1280}, .HasQuests = true});
    const auto quest = [&] { return visit.Get<ITaskProvider>().CurrentTask(); };
    ASSERT_TRUE(visit.PlayUntil([&] { return quest() != nullptr; }));
    // Quests are finished one by one until the wanted one is current. The 0.1 seconds let the next
    // one step up, and quest asks the provider anew each time.
    while (quest()->ID() != "task_fix_magpie") {
        quest()->Complete(false);
        visit.Play(0.1);
    }
    visit.ComeBack();  // without all the news
    visit.Play(3);
    ASSERT_TRUE(visit.PlayUntil([] { return !IsShownSomething(); }));
    visit.Play(0.5);
    EXPECT_TRUE(SeenCanvases().contains("Counters"));
    visit.Hero().SetTo(Visit::Thing("BesideRuin")->Transform().Position());  // where the trail ends
    quest()->Complete(false);
    ASSERT_TRUE(visit.PlayUntil(IsShownSomething));
    visit.Play(2.5);
    EXPECT_EQ(SeenCanvases(), Nothing);
    const float place = Camera::Main()->WorldToViewport(visit.Hero().GetPosition()).X;
    EXPECT_GT(place, 0.6f) << "the ship lies in the middle";
    EXPECT_LT(place, 1) << "she stands beside it, also on an upright screen";
    ASSERT_TRUE(visit.PlayUntil([] { return !IsShownSomething(); }));
    visit.CloseNews();  // the planet opens
    visit.Play(0.5);
    EXPECT_TRUE(SeenCanvases().contains("Counters"));
}

TEST(Sights, GiveTheDisplayBackToWhoMustFight) {
    Visit visit;
    visit.Hero().Model().InitHealth(1'000'000);
    visit.Play(1);
    const std::set<std::string> usual = SeenCanvases();
    // Stay is far longer than the 1.5 seconds played before the enemy comes, so that the fight
    // ends the showing and not its own time.
    EventHolder<CameraEvents::OnShowAsked>::CallEvent(
        {.Places = {Ref<Transform>(Visit::Thing("stella_pod")->Transform())}, .Stay = 30, .HideHud = true});
    visit.Play(0.5);
    EXPECT_EQ(SeenCanvases(), Nothing);
    const auto gems = New<GemRewardData>(15);
    visit.Get<IRewardService>().TryExecute(*gems);
    visit.Get<IPurchaseExploseVisualizationService>().Visualize({gems}, visit.Hero().GetPosition());
    visit.Play(1);
    EXPECT_TRUE(visit.Get<IconMotionPool>().Flying().empty()) << "there is no counter to be seen";
    // The reward is counted although no icon flies to the counter.
    EXPECT_EQ(visit.Element("Money/Gems")->Owner().GetBelow<Label>()->Text(), "15");
    Meet(visit, "Keeper_1", visit.Hero().GetPosition() + Vector3{0, 0, 3}, 1'000'000);
    ASSERT_TRUE(visit.PlayUntil([&] { return visit.Hero().IsInAttackArea(); }));
    visit.Play(0.5);
    EXPECT_FALSE(IsShownSomething());
    // A fight may bring canvases of its own, so the usual ones need only be among those seen.
    EXPECT_THAT(SeenCanvases(), testing::IsSupersetOf(usual));
}

}  // namespace
}  // namespace game
