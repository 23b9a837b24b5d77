#include "ShownLesson.h"
#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/base/stations/IFuelService.h"
#include "game/raids/map/IRaidMapService.h"
#include "game/tasks/IRaidTargetTask.h"
#include "game/tasks/ITask.h"
#include "game/tasks/TaskData.h"
#include "game/ui/states/UISMController.h"
#include "support/Visit.h"

namespace game {
namespace {

struct Map final : Object, IRaidMapService, IRaidMapTutorialFlowService {
    bool IsShown = false;
    bool IsOpen() const override { return IsShown; }
    bool IsFutureButtonUnlocked() const override { return true; }
    void SetFutureButtonUnlocked() override {}
    Task<> OpenAsync(CancelToken) override { co_return; }
    Task<> CloseAsync(CancelToken) override { co_return; }
    void Open() {
        IsShown = true;
        OnMapOpened();
    }
};
TEST(RaidLesson, LeadsOverTheMapIntoTheRaidWithFuelForIt) {
    Visit visit;
    const auto map = New<Map>();
    const auto lesson = New<ShownLesson>();
    Container& scene = Scenes::ActiveContainer();
    scene.Bind<IRaidMapService, IRaidMapTutorialFlowService>().Instance(*map);
    scene.Bind<ITutorialProvider>().Instance(*lesson);
    auto& screens = visit.Get<UISMController>();
    auto& fuel = visit.Get<IFuelService>();

    for (const std::string kind : {"TowerDefenseRaidStartTaskData", "LootRaidStartTaskData"}) {
        SCOPED_TRACE(kind);
        Files::Write(Files::DataFolder() / kind / (kind + ".json"),
                     "{\"type\": \"" + kind + R"(", "Id": "fly", "RaidId": "ford", "IsTutorialFlowEnabled": true})");
        AssetStore::Current().AddRoot(Files::DataFolder() / kind);
        fuel.TryConsumeFuel(fuel.CurrentFuel());
        map->IsShown = false;
        screens.OpenSettingsUI();

        const auto task = Cast<TaskData>(AssetStore::Current().Get(kind))->CreateTask(scene);
        EXPECT_EQ(dynamic_cast<IRaidTargetTask&>(*task).TargetRaidId(), "ford");
        task->Start();
        EXPECT_EQ(lesson->Hand, "") << "the button is behind the settings";
        screens.CloseSettingUI();
        EXPECT_EQ(lesson->Hand, "raid_map_open_button_tutorial");
        EXPECT_EQ(lesson->Message, "Open the raids map.");
        screens.OpenRaidMapUI();
        EXPECT_EQ(lesson->Hand + lesson->Message, "");
        map->Open();
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial");
        map->IsShown = false;
        screens.CloseRaidMapUI();
        EXPECT_EQ(lesson->Hand, "raid_map_open_button_tutorial") << "she closed it, and is led back";
        screens.OpenRaidMapUI();
        map->Open();
        map->OnRaidPointClicked("mill");
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial");
        map->OnRaidPointClicked("ford");
        map->SetShownRaid("ford");
        EXPECT_EQ(lesson->Hand, "raid_map_start_button_tutorial");
        map->SetShownRaid("");
        EXPECT_EQ(lesson->Hand, "raid_map_point_tutorial") << "she closed only its panel";
        map->SetShownRaid("ford");
        EXPECT_EQ(fuel.CurrentFuel(), 21);
        map->OnStartRaidClicked("ford");
        EXPECT_TRUE(task->IsCompleted());
        EXPECT_EQ(lesson->Hand + lesson->Message, "");
        screens.CloseRaidMapUI();
    }
}

}  // namespace
}  // namespace game
