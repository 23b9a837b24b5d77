/*
 * Builds the small game in which task chains are tested. WriteChains puts tasks, pools and places
 * on the disk as JSON, and the TaskWorld constructor adds that folder to the assets, so the chains
 * have to be written before tasks are loaded. Enter then moves the player to a place and starts
 * its chain.
 */
#include "TaskWorld.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "game/core/SceneMessages.h"
#include "game/messaging/IMessagingService.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/TaskInstallers.h"

namespace game {

REGISTER_TYPE(PlayedTaskData);

namespace {

void Write(const std::string& key, const std::string& json) {
    Files::Write(Files::DataFolder() / "tasks" / (key + ".json"), json);
}

}  // namespace

// Home and Moon have places of their own. Later has none and is reached only as the continuation
// of Home.
void WriteChains() {
    for (const std::string chain : {"Home", "Later", "Moon"}) {
        std::string tasks;
        for (int i = 0; i < TasksOfChain; ++i) {
            const std::string id = Format("{0}_{1}", chain, i);
            // Doubled braces are literal ones for Format. Task 2 gets count 3 and 2 coins; task 3
            // gets count 1 and 3 wood, and is done already when it starts.
            Write("TaskData/" + id, Format(R"({{"type": "PlayedTaskData", "Id": "{0}", "Count": {1}, "IsDone": {2},
                "LocationLayer": "Any", "Reward": {{"Data": "@Resources/{3}", "Capacity": {4}}}}})",
                                           id, 1 + i % 3, i % 5 == 3 ? "true" : "false", i % 2 ? "Wood" : "Coins", i));
            tasks += (i ? ", " : "") + Format(R"("@TaskData/{0}")", id);
        }
        Write(chain + "Pool", Format(R"({{"type": "TaskPool", "Id": "{0}", "Tasks": [{1}]{2}}})", chain, tasks,
                                     chain == "Home" ? R"(, "ContinuationPool": "@LaterPool")" : ""));
    }
    for (const std::string place : {"Home", "Moon"}) {
        Write("Scene" + place, Format(R"({{"type": "SceneData", "ObjectUniqueId": {{"ID": "{0}"}}}})", place));
        Write("Place" + place, Format(R"({{"type": "TaskLocationData", "SceneData": "@Scene{0}"}})", place));
    }
    Write("TaskLocationsConfig", R"({"type": "TaskLocationsConfig", "LocationsData": ["@PlaceHome", "@PlaceMoon"],
        "LocationsTaskPools": [{"LocationData": "@PlaceHome", "TaskPool": "@HomePool"},
                               {"LocationData": "@PlaceMoon", "TaskPool": "@MoonPool"}]})");
}

TaskWorld::TaskWorld()
    : EconomyGame({}, [](Container& container) {
          InstallRewards(container);
          container.Install<TaskProjectInstaller>();
          container.Install<TaskSceneInstaller>();
      }) {
    AssetStore::Current().AddRoot(Files::DataFolder() / "tasks");
    AssetStore::Current().Put("Resources/Wood", Wood);
    AssetStore::Current().Put("Resources/Coins", Coins);
    Get<LevelTaskProvider>().Initialize();
}

// The order matters: the old scene is left before Setup picks the chain for the new place, and the
// new one is announced only when that chain is set. The frames let the first tasks get going
// before the caller looks.
void TaskWorld::Enter(const std::string& locationId) {
    Get<IMessagingService>().Publish(SceneUnloadingMessage());
    Tasks().Setup(&Get<ITaskFactory>(), locationId);
    Get<IMessagingService>().Publish(SceneLoadedMessage());
    for (int frame = 0; frame < 5; ++frame) Frame();
}

}  // namespace game
