/*
 * Lets a simulated newcomer work through two quests in turns of a quarter second, while the game
 * is interrupted at random moments. The quests come from a pool written to a folder of the test's
 * own. Turns without an action add up in a counter that ends the test when she is stuck. The final
 * counts show that the interruptions neither doubled nor lost what the quests gave.
 */
#include "engine/data/Files.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadSaveData.h"
#include "game/entities/squad/SquadService.h"
#include "game/gacha/GachaSaveHandler.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskSaveHandler.h"
#include "support/Newcomer.h"
#include "support/RemoteBalance.h"

namespace game {
namespace {

/// The first call and the first cage, with nothing to go by but hands, trails and buttons. Now and then the game is
/// closed, and nothing is asked for twice.
TEST(CallQuests, TeachCallsAndCagesToANewcomer) {
    BeginWithConfiguration(
        R"({"game_config": {"DefaultConfig": {"Config": {"ShopIconShowAfterLevel": 0, "ApeCageMaxShowCount": -1,
            "ApeCageDeliveryTime": 14400, "ApeCageResqueTimeByRarity": [60, 300, 900, 1800, 3600]}}}})");
    const std::filesystem::path content = Files::DataFolder() / "two-quests";
    // Has to be on disk before the visit is made, which takes the folder as its content.
    Files::Write(content / "Tasks/HomePool.json", R"({"type": "TaskPool", "Id": "TaskPool_Home",
        "FallbackTaskData": "@TaskData/soon_power", "Tasks": ["@TaskData/task_first_call", "@TaskData/task_first_cage"]})");
    const char* pictures = std::getenv("CINDERHOLD_PICTURES");
    Visit visit({.HasPictures = pictures != nullptr, .FramesPerSecond = 30, .Content = content, .HasQuests = true});
    visit.Get<TaskSaveHandler>().SaveTask("Before", "task_grind_lenses", false);
    visit.Give("Panel", 6);
    visit.Give("Metal", 6);
    const auto newcomer = New<Newcomer>(visit, pictures);
    newcomer->ComeBack();
    Random random(Random::FreshSeed());
    double untilClosed = 6, lost = 0;
    const std::string Cage = "task_first_cage";
    for (const std::string& quest : {std::string("task_first_call"), Cage}) {
        SCOPED_TRACE(quest);
        while (!visit.Get<ITaskProvider>().IsTaskCompleted(quest)) {
            // The way there opened with earlier quests.
            if (quest == Cage && visit.Hero().GetPosition().X > -30) {
                // The new X of -46 lies beyond the limit of -30, so she is moved again only if she
                // turns up on the near side once more, for instance after a restart.
                visit.Hero().Owner().Transform().SetPosition({-46, 0, -20});
            }
            // An action resets the count; forty idle turns of 0.25 make 10 and fail the test. From
            // 9.25 on the scene is saved under one name, so the last picture remains.
            lost = newcomer->Act() ? 0 : lost + 0.25;
            visit.Play(0.25);
            if (lost > 9 && pictures) visit.SavePicture(std::string(pictures) + "/lost.png");
            ASSERT_LT(lost, 10) << "nothing tells her what to do";
            // Falls by 0.5 a turn: the first 6 are used up on the twelfth, after 3 seconds played
            // here.
            if ((untilClosed -= 0.5) > 0) continue;
            untilClosed = random.Range(3.f, 20.f);
            random.Range(0, 2) == 0 ? newcomer->ComeBack() : newcomer->BreakDown();
        }
    }
    const auto cards = [&](const char* id) {
        return visit.Get<SquadService>().TryGetCardDataById(id)->CurrentCardAmount;
    };
    EXPECT_EQ(visit.Get<GachaSaveHandler>().GetBoxOpenCount("BasicBox"), 1) << "no quest gives a second call";
    EXPECT_EQ(cards("pip_2"), 3);
    EXPECT_EQ(cards("finch_9"), 4);
}

}  // namespace
}  // namespace game
