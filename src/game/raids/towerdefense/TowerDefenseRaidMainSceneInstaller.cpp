/*
 * Binds the services that a defense raid's scene shares, each as a single object. The raid handler
 * and the task provider can be asked for by their own type or by an interface, and both ways lead
 * to the same object.
 */
#include "game/raids/towerdefense/ReviveEnemyKillerService.h"
#include "game/raids/towerdefense/TdRaidLootTracker.h"
#include "game/raids/towerdefense/TowerDefenseEnemyOffScreenIndicatorHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidTaskProvider.h"

namespace game {

/// What every defense raid has.
class TowerDefenseRaidMainSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override {
        container.Bind<TowerDefenseRaidHandler, IFirstSpawnEnemies>().To<TowerDefenseRaidHandler>().Single();
        // Whoever asks for ITaskProvider in this container gets the raid's tasks.
        container.Bind<ITaskProvider, TowerDefenseRaidTaskProvider>().To<TowerDefenseRaidTaskProvider>().Single();
        container.Bind<TdRaidLootTracker>().ToSelf().Single();
        container.Bind<ReviveEnemyKillerService>().ToSelf().Single();
        container.Bind<TowerDefenseEnemyOffScreenIndicatorHandler>().ToSelf().Single();
    }
    REFLECT(TowerDefenseRaidMainSceneInstaller)
};
REGISTER_TYPE(TowerDefenseRaidMainSceneInstaller);

}  // namespace game
