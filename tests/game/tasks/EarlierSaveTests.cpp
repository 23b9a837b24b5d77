#include "engine/data/Files.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/Visit.h"

namespace game {
namespace {

// A save from the north gate of the first version, whose quest line had neither chests nor guns nor raids.
TEST(EarlierSave, LeadsBackToTheQuestsThatCameSinceAndPaysNoneTwice) {
    std::filesystem::create_directories(Files::DataFolder() / "saves");
    std::filesystem::copy("tests/content/Saves/BeforeRaids", Files::DataFolder() / "saves/main");
    Visit player{{.HasQuests = true}};
    auto& tasks = player.Get<ITaskProvider>();

    std::vector<std::string> asked;
    while (asked.empty() || asked.back() != "task_raise_mast") {
        ASSERT_TRUE(player.PlayUntil(
            [&] { return tasks.CurrentTask() && (asked.empty() || tasks.CurrentTask()->ID() != asked.back()); }, 20));
        asked.push_back(tasks.CurrentTask()->ID());
        if (asked.size() == 1) EXPECT_EQ(tasks.GlobalTaskIndex(), 17);
        if (asked.back() != "task_raise_mast") tasks.CurrentTask()->Complete(false);
        for (const std::string& owed : player.Get<TaskSaveHandler>().OwedRewards()) {
            EXPECT_NE(owed, "task_bigger_trunk") << "it was paid in its time";
        }
    }
    for (const char* added : {"task_open_locker", "task_wear_core", "task_first_defense", "task_first_haul"}) {
        EXPECT_THAT(asked, testing::Contains(added));
    }
    EXPECT_EQ(tasks.GlobalTaskIndex(), 29);
}

/// Whoever renames or drops a member of a saved record hears of it here.
TEST(EarlierSave, LosesNothingThatWasStored) {
    std::string lost;
    const Delegate<void(const LogLine&)> listener = Bind([&lost](const LogLine& line) {
        if (line.Text.ends_with("is lost")) lost += line.Text + "\n";
    });
    Log::OnLine.Add(listener);
    for (const std::string save : {"BeforeRaids", "DayFour"}) {
        std::filesystem::remove_all(Files::DataFolder() / "saves");
        std::filesystem::create_directories(Files::DataFolder() / "saves");
        std::filesystem::copy("tests/content/Saves/" + save, Files::DataFolder() / "saves/main");
        const Visit player;
    }
    Log::OnLine.Remove(listener);
    EXPECT_EQ(lost, "");
}

}  // namespace
}  // namespace game
