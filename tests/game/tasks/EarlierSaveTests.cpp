/*
 * Opens stored games of earlier stages with the present quest chains, and checks which quests are
 * asked for, what they pay and where the index ends. The first test writes short chains of its own
 * and saves a record in one world, then reads it in a second. The other two copy whole save
 * folders into the data folder, which has to happen before the Visit is built, as that is when
 * they are read. Quests are then ended one by one until the expected stretch is through.
 */
#include "TaskWorld.h"
#include "engine/data/Files.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/save/ISaveService.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/Visit.h"

namespace game {
namespace {

// Each game is stored at another stage of a chain that was shorter, or in another order: she was asked for the eighth
// and had done two quests that come first by now, or had been led back by the third version, which took away what she
// had done. Home_3 and Home_8 are done when they come. Each quest pays its number.
TEST(EarlierSave, AsksOnlyForWhatIsNewAndGoesOnWhereSheWas) {
    // Asked holds the IDs in order, each followed by a space, just as the handler below strings
    // them together. Coins and Wood are sums over the asked quests that get completed: Home quests
    // with even numbers pay coins, those with odd ones wood. EndIndex counts from 1: twelve Home
    // quests and Later_0 as the current one make 13, Later_1 makes 14.
    struct Game {
        std::string What;
        TaskSaveData Record;
        std::string Asked;
        int Coins = 0, Wood = 0;
        int EndIndex = 0;
    };
    // The index is that of the old chain, one more than the quests done then: nine in the first
    // game below give 10. The IDs stand in the order in which she did them, which is not the order
    // of today, as with Home_4 before Home_2.
    const auto stored = [](int index, std::vector<std::string> home, std::vector<std::string> later, std::string begun,
                           std::vector<std::string> repeated = {}) {
        TaskSaveData record;
        record.Version = 3;
        record.GlobalTaskIndex = index;
        record.TasksPoolSaves = {{"Home", std::move(home)}, {"Later", std::move(later)}};
        record.BegunTaskId = std::move(begun);
        record.RepeatedTaskIds = std::move(repeated);
        return record;
    };
    const Game games[] = {
        {.What = "nothing is new",
         .Record =
             stored(10, {"Home_0", "Home_1", "Home_4", "Home_2", "Home_3", "Home_5", "Home_6", "Home_7", "Home_8"}, {},
                    "Home_9"),
         .Asked = "Home_9 Home_10 Home_11 Later_0 ",
         .Coins = 10,
         .Wood = 9 + 11,
         .EndIndex = 13},
        {.What = "two are new, and what she was at is done meanwhile",
         .Record = stored(6, {"Home_0", "Home_1", "Home_3", "Home_6", "Home_5"}, {}, "Home_8"),
         .Asked = "Home_2 Home_4 Home_7 Home_8 Home_9 Home_10 Home_11 Later_0 ",
         .Coins = 2 + 4 + 8 + 10,
         .Wood = 7 + 9 + 11,
         .EndIndex = 13},
        {.What = "even the first is new",
         .Record = stored(4, {"Home_1", "Home_2", "Home_4"}, {}, "Home_5"),
         .Asked = "Home_0 Home_5 Home_6 Home_7 Home_9 Home_10 Home_11 Later_0 ",
         .Coins = 0 + 6 + 10,
         .Wood = 5 + 7 + 9 + 11,
         .EndIndex = 13},
        {.What = "she waited for new ones",
         .Record = stored(
             12, {"Home_0", "Home_1", "Home_2", "Home_4", "Home_5", "Home_6", "Home_7", "Home_8", "Home_9", "Home_11"},
             {"Later_0"}, "Later_1"),
         .Asked = "Home_10 Later_1 ",
         .Coins = 10,
         .EndIndex = 14},
        {.What = "the third version had led her back",
         .Record = stored(4, {"Home_0", "Home_1", "Home_2"}, {}, "Home_4",
                          {"Home_4", "Home_5", "Home_6", "Home_7", "Home_8", "Home_9"}),
         .Asked = "Home_10 Home_11 Later_0 ",
         .Coins = 10,
         .Wood = 11,
         .EndIndex = 13},
    };
    WriteChains();
    for (const Game& game : games) {
        SCOPED_TRACE(game.What);
        // The first world only stores the record. It is destroyed and built anew, so that the
        // second one finds the record as a game does when it is opened.
        std::optional<TaskWorld> world(std::in_place);
        // Clears what the game before this one has left, or its quests and coins would run into
        // the sums of this one.
        world->Get<ISaveService>().WipeAll();
        TaskSaveData record = game.Record;
        world->Get<ISaveService>().Save(TaskSaveData::SaveKey, record);
        world->Get<ISaveService>().ForceSave();
        world.reset();
        world.emplace();

        // Counts how many of the quests in the record the new world takes for done. The number is
        // taken once before she enters and compared at each start, so no quest of hers may be
        // reopened on the way.
        const auto done = [&] {
            int count = 0;
            for (const TaskPoolSaveEntry& pool : game.Record.TasksPoolSaves) {
                for (const std::string& id : pool.SavedTaskIds) count += world->Tasks().IsTaskCompleted(id);
            }
            return count;
        };
        const int before = done();
        std::string asked;
        const auto ear = New<Object>();
        world->Tasks().OnTaskStart.Add(Bind(ear.Get(), [&](ITask& task, bool isUnseen) {
            // Quests that start unseen are left out: she isn't asked for them. That is how Home_3
            // and Home_8 can be missing from a list.
            if (!isUnseen) asked += task.ID() + " ";
            EXPECT_EQ(done(), before) << "what she did is to be done again";
        }));
        world->Tasks().OnTaskComplete.Add(
            Bind(ear.Get(), [&](ITask& task, bool) { world->Tasks().GrantTaskReward(task.ID(), std::nullopt); }));
        // Both handlers are in place before she enters, as the first quest may start right here.
        world->Enter("Home");
        // Stops as soon as the first Later quest of interest is asked for. It stays unfinished, so
        // it pays nothing and the index still points at it. The 200 steps only keep a chain that
        // is stuck from running forever.
        for (int step = 0; step < 200 && !asked.ends_with("Later_0 ") && !asked.ends_with("Later_1 "); ++step) {
            EventHolder<StepDone>::CallEvent({});
            world->Frame();
        }
        EXPECT_EQ(asked, game.Asked);
        EXPECT_EQ(world->Get<IResourcesService>().GetResourceCount(world->Coins), game.Coins);
        EXPECT_EQ(world->Get<IResourcesService>().GetResourceCount(world->Wood), game.Wood);
        EXPECT_EQ(world->Tasks().GlobalTaskIndex(), game.EndIndex);
    }
}

// A save from the north gate of the first version, whose quest line had neither chests nor guns nor raids.
TEST(EarlierSave, LeadsFromTheNorthGateToTheQuestsThatCameSince) {
    std::filesystem::create_directories(Files::DataFolder() / "saves");
    std::filesystem::copy("tests/content/Saves/BeforeRaids", Files::DataFolder() / "saves/main");
    Visit player{{.HasQuests = true}};
    auto& tasks = player.Get<ITaskProvider>();

    std::vector<std::string> asked;
    // The last quest is recorded but not ended. Eight are asked for, so the index moves on seven
    // times, from 22 at the first to 29.
    while (asked.empty() || asked.back() != "task_raise_mast") {
        // Just after one is ended, the current task may be none or still the old one, so the wait
        // is for another ID than the last.
        ASSERT_TRUE(player.PlayUntil(
            [&] { return tasks.CurrentTask() && (asked.empty() || tasks.CurrentTask()->ID() != asked.back()); }, 20));
        asked.push_back(tasks.CurrentTask()->ID());
        if (asked.size() == 1) EXPECT_EQ(tasks.GlobalTaskIndex(), 22);
        if (asked.back() != "task_raise_mast") tasks.CurrentTask()->Complete(false);
    }
    EXPECT_THAT(asked, testing::ElementsAre("task_open_locker", "task_wear_core", "task_first_defense",
                                            "task_first_defense_won", "task_better_gun", "task_first_haul",
                                            "task_haul_home", "task_raise_mast"));
    EXPECT_EQ(tasks.GlobalTaskIndex(), 29);
}

/// Whoever renames or drops a member of a saved record hears of it here.
TEST(EarlierSave, LosesNothingThatWasStored) {
    std::string lost;
    const Delegate<void(const LogLine&)> listener = Bind([&lost](const LogLine& line) {
        if (line.Text.ends_with("is lost")) lost += line.Text + "\n";
    });
    // Added before a Visit is built, because the lines of interest are written while the save is
    // read. Building and closing the Visit is all that each pass has to do.
    Log::OnLine.Add(listener);
    for (const std::string save : {"BeforeRaids", "DayFour"}) {
        // Without this the second copy would meet the files of the first, and copy throws on a
        // file that exists.
        std::filesystem::remove_all(Files::DataFolder() / "saves");
        std::filesystem::create_directories(Files::DataFolder() / "saves");
        std::filesystem::copy("tests/content/Saves/" + save, Files::DataFolder() / "saves/main");
        const Visit player;
    }
    // The log outlives this test, and the handler writes to a local string. It is kept in a
    // variable so that the same delegate can be taken off again.
    Log::OnLine.Remove(listener);
    EXPECT_EQ(lost, "");
}

}  // namespace
}  // namespace game
