/*
 * Drives a visit with quests to check that the task window tells tasks in turn, catches up on ends
 * that came while it was hidden, and doesn't pay a reward twice. The fixture's helpers complete
 * tasks to move the game on and read the window's text. A separate test checks, without a visit,
 * how far the scrambled head of a text reaches.
 */
#include "game/localization/LocalizationService.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskEvents.h"
#include "game/ui/toolkit/tweens/ScrambledText.h"
#include "support/Visit.h"

namespace game {
namespace {

class TaskWindow : public testing::Test {
protected:
    ITask& Current() {
        auto& tasks = Player.Get<ITaskProvider>();
        // Plays on until there is a task, since the result is dereferenced below.
        Player.PlayUntil([&] { return tasks.CurrentTask() != nullptr; });
        return *tasks.CurrentTask();
    }
    std::string Shown() { return Player.TextOf("TaskWindow/Text"); }
    /// With its reward.
    void ReachTerminal() {
        while (Current().ID() != "task_wake_terminal") {
            Current().Complete(false);
            Player.Play(0.1);
        }
    }
    Visit Player{{.HasQuests = true}};
};

TEST_F(TaskWindow, TellsTheTasksOneAfterAnotherWhenNothingHidesIt) {
    Player.Play(1);
    EXPECT_FALSE(Player.IsShown("TaskWindow/Text")) << "she learns to walk first";
    Current().Complete(false);
    Player.Play(3);
    EXPECT_EQ(Shown(), "Take the cutter");
    Localization::Instance()->SetLanguages(GameLanguage::German);
    EXPECT_EQ(Shown(), "Schneidbeil nehmen");
    Localization::Instance()->SetLanguages(GameLanguage::English);

    EventHolder<TaskWindowHideRequest>::CallEvent({"test"});
    // Both tasks end while the window is hidden, so both ends must still be shown after the show
    // request.
    for (int i = 0; i < 2; ++i) {
        Current().Complete(false);
        Player.Play(0.5);
    }
    const std::string last = Current().Info().Description();
    EXPECT_FALSE(Player.IsShown("TaskWindow/Text"));

    EventHolder<TaskWindowShowRequest>::CallEvent({"test"});
    int ends = 0;
    bool isEnd = false;
    Player.PlayUntil([&] {
        // exchange returns the former value, so a Done that stays for many frames counts once.
        const bool wasEnd = std::exchange(isEnd, Player.IsShown("TaskWindow/Done"));
        if (isEnd && !wasEnd) ++ends;
        return ends == 2 && Player.IsShown("TaskWindow/Text") && Shown() == last;
    });
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(Shown(), last);
}

TEST_F(TaskWindow, PaysEachRewardOnceHoweverItsPresentationEnds) {
    const auto reward = [this] { return Player.Get<ITaskProvider>().GetTaskReward("task_wake_terminal").Capacity; };
    ReachTerminal();
    ASSERT_GT(reward(), 0);
    EventHolder<TaskWindowHideRequest>::CallEvent({"test"});
    Current().Complete(false);
    Player.Play(1);
    EXPECT_EQ(Player.CountOf("Coins"), 0) << "it comes with the window";
    // The first return pays what is owed; the second must leave the count as it is.
    for (int visit = 0; visit < 2; ++visit) {
        Player.ComeBack();
        Player.CloseNews();
        EXPECT_EQ(Player.CountOf("Coins"), reward());
        EXPECT_EQ(Shown(), Current().Info().Description());
    }
}

TEST(ScrambledText, ScramblesWholeCharactersAndTags) {
    const auto head = [](std::string_view text, int characters) {
        return text.substr(0, ScrambledHeadOf(text, characters));
    };
    EXPECT_EQ(head("Walk", 20), "Walk");
    EXPECT_EQ(head("abcdef", 3), "abc");
    // Characters are counted, not bytes: these four take 2 + 2 + 2 + 3 = 9 bytes in UTF-8.
    EXPECT_EQ(head("äöü€x", 4), "äöü€");
    // A tag is passed over uncounted, while the lone < in the next check counts as a character.
    EXPECT_EQ(head("a<b>bc</b>d", 2), "a<b>b");
    EXPECT_EQ(head("a < b", 3), "a <");
}

}  // namespace
}  // namespace game
