/*
 * Binds one raid handler for the scene and one handler for the enemy markers at the edge of the
 * picture.
 */
#include "game/raids/towerdefense/TowerDefenseEnemyOffScreenIndicatorHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"

namespace game {

/// What every defense raid has.
class TowerDefenceRaidMainSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override {
        // Both types lead to the same object, so users of IFirstSpawnEnemies see the enemies
        // registered at the handler.
        container.Bind<TowerDefenseRaidHandler, IFirstSpawnEnemies>().To<TowerDefenseRaidHandler>().Single();
        container.Bind<TowerDefenseEnemyOffScreenIndicatorHandler>().ToSelf().Single();
    }
    REFLECT(TowerDefenceRaidMainSceneInstaller)
};
REGISTER_TYPE(TowerDefenceRaidMainSceneInstaller);

}  // namespace game
