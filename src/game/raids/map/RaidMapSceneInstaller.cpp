#include "game/raids/map/RaidMapSceneInstaller.h"

#include "game/raids/map/markers/RaidMapRaidMarkerController.h"

namespace game {

DEFINE_REFLECTION(RaidMapSceneInstaller, NoBase, _raidMapRaidMarkerController)
REGISTER_TYPE(RaidMapSceneInstaller);

void RaidMapSceneInstaller::Install(Container& container) {
    container.Bind<IRaidMapRaidPointRegistry>().Instance(*_raidMapRaidMarkerController);
}

}  // namespace game
