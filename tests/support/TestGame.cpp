/*
 * Sets up the project-wide services of the game for a test. InstallAll fills the container that
 * TestWorld hands over during its construction, before the eager services are created and the
 * first scene begins. UseContent is a separate step for tests that need the real content.
 */
#include "support/TestGame.h"

#include "engine/assets/AssetStore.h"
#include "engine/device/ApplicationInfo.h"
#include "engine/device/Device.h"
#include "engine/objects/Lifecycle.h"
#include "engine/scene/LayerTable.h"
#include "game/assets/ResourcesAssetProvider.h"
#include "game/config/GameConfig.h"
#include "game/core/PauseService.h"
#include "game/core/TickService.h"
#include "game/device/AppStatusService.h"
#include "game/devtools/CheatsService.h"
#include "game/messaging/MessagingService.h"
#include "game/save/ProgressInstaller.h"
#include "game/save/SaveService.h"

namespace game {

namespace {

/// As the application does it with the project object from the content.
void InstallAll(Container& container, const std::function<void(Container&)>& install) {
    container.Bind<Device>().ToSelf().Single();
    container.Bind<ApplicationInfo>().Instance(ApplicationInfo{.Version = "1.2.3"});
    container.Install<ProgressInstaller>();
    // The test's own bindings go in before the project object exists, so they are there when
    // BuildContainer handles its installers.
    if (install) install(container);

    const auto project = New<SceneObject>("Project");
    project->Add<MessagingServiceMonoInstaller>();
    project->Add<SaveServiceInstaller>();
    project->Add<CheatsServiceInstaller>();
    project->Add<PublisherCheatProviderProjectInstaller>();
    project->Add<AppStatusServiceInstaller>();
    project->Add<ResourceAssetProviderInstaller>();
    project->Add<PauseService>();
    project->Add<TickService>();
    project->Add<TickServiceInstaller>()->FillUnset();
    // The object joins the persistent scene first, then gets its services, and wakes last, when
    // its components can use them.
    Scene::Persistent().Add(project);
    BuildContainer(container, {project});
    Lifecycle::Awaken({Ref<SceneObject>(project)});
}

}  // namespace

TestGame::TestGame(const std::function<void(Container&)>& install)
    : TestWorld([&](Container& container) { InstallAll(container, install); }) {}

void TestGame::UseContent() {
    AssetStore::Current().AddRoot("content");
    AssetStore::Current().AddRoot("build/content");
    // Both roots must be added by now, since layers and tuning come from the content.
    LayerTable::Apply();
    GameConfig::Init();
}

}  // namespace game
