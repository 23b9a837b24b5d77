#include "game/boot/SceneInitializer.h"
#include "game/device/InputHandler.h"
#include "game/entities/character/model/CharacterColliderResolver.h"
#include "game/entities/character/model/FootstepZoneColliderResolver.h"
#include "game/guidance/worldhints/WorldTimerHints.h"
#include "game/loot/LootInstallers.h"
#include "game/tasks/TaskInstallers.h"

namespace game {

/// What every playable scene needs besides its objects. What they bring themselves, they bind themselves: the hero, the
/// cameras, the interface.
class GameplayInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override {
        container.Install<InputSystemSceneInstaller>();
        container.Bind<CharacterColliderResolver>().ToSelf().Eager();
        container.Bind<FootstepZoneColliderResolver>().ToSelf().Eager();
        container.Bind<WorldTimerHints>().ToSelf().Single();
        container.Install<TaskSceneInstaller>();
        container.Install<LootSceneInstaller>();
        container.Bind<SceneInitializer>().ToSelf().Eager();
    }
    REFLECT(GameplayInstaller)
};
REGISTER_TYPE(GameplayInstaller);

}  // namespace game
