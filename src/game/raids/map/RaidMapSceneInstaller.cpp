/*
 * Binds what the scene already holds, its window and its marker controller as the registry of
 * raids, and the services that the container makes once.
 */
#include "game/raids/map/RaidMapSceneInstaller.h"

#include "game/raids/map/RaidMapService.h"
#include "game/raids/map/ResourceRaidNavigator.h"
#include "game/raids/map/markers/RaidMapRaidMarkerController.h"
#include "game/raids/map/window/RaidMapWindowView.h"

namespace game {

DEFINE_REFLECTION(RaidMapSceneInstaller, NoBase, _raidMapWindowView, _raidMapRaidMarkerController)
REGISTER_TYPE(RaidMapSceneInstaller);

void RaidMapSceneInstaller::Install(Container& container) {
    container.Bind<RaidMapWindowView>().Instance(*_raidMapWindowView);
    container.Bind<IRaidMapRaidPointRegistry>().Instance(*_raidMapRaidMarkerController);
    container.Bind<IRaidMapTutorialFlowService>().To<RaidMapTutorialFlowService>().Single();
    container.Bind<IRaidMapService>().To<RaidMapService>().Single();
    // It works from the subscription in its constructor, so it has to be there before the first
    // request is sent.
    container.Bind<ResourceRaidNavigator>().ToSelf().Single().Eager();
}

}  // namespace game
