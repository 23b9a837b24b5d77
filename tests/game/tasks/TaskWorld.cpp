#include "TaskWorld.h"

#include "engine/assets/AssetStore.h"
#include "engine/data/Files.h"
#include "engine/data/TypeRegistry.h"
#include "game/lootbox/rewards/RewardProjectInstaller.h"
#include "game/messaging/IMessagingService.h"
#include "game/scenes/SceneMessages.h"
#include "game/tasks/LevelTaskProvider.h"
#include "game/tasks/TaskInstallers.h"

namespace game {

REGISTER_TYPE(PlayedTaskData);

TaskWorld::TaskWorld()
    : EconomyGame({}, [](Container& container) {
          container.Install<RewardProjectInstaller>();
          container.Install<TaskProjectInstaller>();
          container.Install<TaskSceneInstaller>();
      }) {
    AssetStore::Current().AddRoot(Files::DataFolder() / "tasks");
    AssetStore::Current().Put("Resources/Wood", Wood);
    AssetStore::Current().Put("Resources/Coins", Coins);
    Get<LevelTaskProvider>().Initialize();
}

void TaskWorld::Enter(const std::string& locationId) {
    Get<IMessagingService>().Publish(SceneUnloadingMessage());
    Tasks().Setup(&Get<ITaskFactory>(), locationId);
    Get<IMessagingService>().Publish(SceneLoadedMessage());
    for (int frame = 0; frame < 5; ++frame) Frame();
}

}  // namespace game
