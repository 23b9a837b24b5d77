/*
 * Follows the lesson that leads from home over the map into a raid, once for tower defense and
 * once for loot, and closes things on the way to see where it leads next. The tasks are made from
 * JSON through the asset store, and show their hand and words to a ShownLesson. The second round
 * needs the win that the first one saves, and so does the task at the very end.
 */
#include "ShownLesson.h"
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/home/stations/IFuelService.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/tasks/IRaidTargetTask.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/ui/states/UISMController.h"
#include "support/OpenMap.h"
#include "support/Visit.h"

namespace game {
namespace {

TEST(RaidLesson, LeadsOverTheMapIntoTheRaidWithFuelForIt) {
    Visit visit;
    const auto lesson = New<ShownLesson>();
    Container& scene = Scenes::ActiveContainer();
    OpenMap map([&visit](double seconds) { visit.Play(seconds); });
    map.Close();
    // Bound before any task is created, since CreateTask is given this scene's container.
    scene.Bind<ITutorialProvider>().Instance(*lesson);
    auto& screens = visit.Get<UISMController>();
    auto& fuel = visit.Get<IFuelService>();

    for (const auto& [kind, raidId] : {std::pair<std::string, std::string>("TowerDefenseRaidStartTaskData", "td_b1_1"),
                                       {"LootRaidStartTaskData", "loot_1"}}) {
        SCOPED_TRACE(kind);
        // The kind serves as folder, file name, asset name and type at once.
        Files::Write(Files::DataFolder() / kind / (kind + ".json"), "{\"type\": \"" + kind +
                                                                        R"(", "Id": "fly", "RaidId": ")" + raidId +
                                                                        R"(", "IsTutorialFlowEnabled": true})");
        AssetStore::Current().AddRoot(Files::DataFolder() / kind);
        // Emptied, so that all fuel found later was given by the lesson.
        fuel.TryConsumeFuel(fuel.CurrentFuel());
        // Opened before the task starts, so that its first hand has to wait.
        screens.OpenSettingsUI();

        const auto task = Cast<TaskData>(AssetStore::Current().Get(kind))->CreateTask(scene);
        EXPECT_EQ(dynamic_cast<IRaidTargetTask&>(*task).TargetRaidId(), raidId);
        task->Start();
        EXPECT_EQ(lesson->Hand, "") << "the button is behind the settings";
        screens.CloseSettingUI();
        EXPECT_EQ(lesson->Hand, "raid_map_open_button_tutorial");
        EXPECT_EQ(lesson->Message, "Open the raids map.");
        map.Open();
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial");
        EXPECT_EQ(lesson->Message, "");
        map.Close();
        EXPECT_EQ(lesson->Hand, "raid_map_open_button_tutorial") << "she closed it, and is led back";
        map.Open();
        // The point of another raid. Choosing it mustn't count as a step forward.
        visit.Press("td_b1_3");
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial");
        visit.Play(1);
        visit.Press(raidId);
        visit.Play(1);
        EXPECT_EQ(lesson->Hand, "raid_map_start_button_tutorial");
        visit.Press("RaidPanel/Close");
        visit.Play(1);
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial") << "she closed only its panel";
        visit.Press(raidId);
        visit.Play(1);
        // From 0 to 21, and before the start is clicked, so she can afford the flight that she is
        // led to.
        EXPECT_EQ(fuel.CurrentFuel(), 21);
        // The service is told directly instead of pressing the button that the hand shows.
        visit.Get<IRaidMapTutorialFlowService>().OnStartRaidClicked(raidId);
        EXPECT_TRUE(task->IsCompleted());
        // Joined, so one comparison proves that both are empty.
        EXPECT_EQ(lesson->Hand + lesson->Message, "");
        map.Close();

        visit.Get<TowerDefenseRaidSaveHandler>().IncrementCompleted("td_b1_1");  // that opens the second one
    }
    const auto late = Cast<TaskData>(AssetStore::Current().Get("TowerDefenseRaidStartTaskData"))->CreateTask(scene);
    late->Start();
    EXPECT_TRUE(late->IsCompleted()) << "she has won there, and needs no lesson";
}

}  // namespace
}  // namespace game
