/*
 * Gives each tracked enemy a plate under an id of its own, which is shown on tracking, updated
 * when its attack on an obstacle begins or ends, and hidden on its death or removal. Zones feed in
 * later enemies through their events, so Initialize is called once with the zones and those
 * already standing.
 */
#include "game/raids/towerdefense/TowerDefenseEnemyOffScreenIndicatorHandler.h"

#include "game/entities/enemies/EnemyData.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/entities/weapons/IObstacle.h"
#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/raids/towerdefense/WaveZone.h"

namespace game {

namespace {
std::string IdOf(const Ref<IEnemyDamageable>& enemy) {
    // Built from the target id alone, so that showing, updating and hiding all reach the same
    // plate.
    return "raid_enemy_indicator_" + std::to_string(enemy.TargetId());
}
}  // namespace

void TowerDefenseEnemyOffScreenIndicatorHandler::Initialize(const std::vector<Ref<WaveZone>>& waveZones,
                                                            const std::vector<Ref<IEnemyDamageable>>& enemies) {
    // Nothing is subscribed without plates, which is why the methods below use _plates unchecked.
    if (!_plates) return;
    for (const Ref<IEnemyDamageable>& enemy : enemies) TrackEnemy(enemy);
    for (const Ref<WaveZone>& zone : waveZones) {
        zone->OnEnemySpawned.Add(Bind<&TowerDefenseEnemyOffScreenIndicatorHandler::TrackEnemy>(this));
        zone->OnEnemyRemoved.Add(Bind<&TowerDefenseEnemyOffScreenIndicatorHandler::UntrackEnemy>(this));
    }
}

void TowerDefenseEnemyOffScreenIndicatorHandler::TrackEnemy(const Ref<IEnemyDamageable>& enemy) {
    if (const Ref<IObstacleAttacker> attacker = Cast<IObstacleAttacker>(enemy)) {
        attacker->OnObstacleAttackActiveChanged.Add(Bind(this, [this, enemy] { RefreshIndicator(enemy); }));
    }
    enemy->OnEnemyKilled.Add(Bind<&TowerDefenseEnemyOffScreenIndicatorHandler::UntrackEnemy>(this));
    RefreshIndicator(enemy);
}

void TowerDefenseEnemyOffScreenIndicatorHandler::RefreshIndicator(const Ref<IEnemyDamageable>& enemy) {
    // Keeps a late change of attack from bringing back the plate of a dead enemy.
    if (enemy->IsDead()) return;
    const Ref<IObstacleAttacker> attacker = Cast<IObstacleAttacker>(enemy);
    _plates->ShowOrUpdateOffScreenEnemy(IdOf(enemy), enemy->GetTransform(), enemy->Data()->Icon,
                                        attacker && attacker->IsObstacleAttackActive());
}

void TowerDefenseEnemyOffScreenIndicatorHandler::UntrackEnemy(const Ref<IEnemyDamageable>& enemy) {
    _plates->Hide(IdOf(enemy));
}

}  // namespace game
