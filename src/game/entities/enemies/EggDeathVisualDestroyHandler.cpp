/*
 * Spawns the broken shell of a dead egg from the pool, once the enemy's OnDead calls BreakUp.
 */
#include "game/entities/enemies/EggDeathVisualDestroyHandler.h"

#include "engine/objects/Pool.h"
#include "game/entities/enemies/StaticEnemyBase.h"
#include "game/loot/DestructionPieces.h"

namespace game {

DEFINE_REFLECTION(EggDeathVisualDestroyHandler, NoBase, _eggStaticEnemy, _piecesPrefab, _spawnPoint)
REGISTER_TYPE(EggDeathVisualDestroyHandler);

void EggDeathVisualDestroyHandler::FillUnset() {
    // Only an empty field is filled, and inactive children are searched too.
    if (!_eggStaticEnemy) _eggStaticEnemy = Owner().GetBelow<StaticEnemyBase>(Inactive::Include);
}

void EggDeathVisualDestroyHandler::OnStart() {
    _eggStaticEnemy->OnDead.Add(Bind<&EggDeathVisualDestroyHandler::BreakUp>(this));
}

void EggDeathVisualDestroyHandler::BreakUp() {
    if (!_piecesPrefab) return;
    const Ref<Transform> egg = _eggStaticEnemy->GetTransform();
    const Ref<Transform> place = _spawnPoint.Or(egg);
    const auto pieces = Pool::Take(*_piecesPrefab, place->Position(), place->Rotation());
    // Pieces from the pool may have been used before, so the egg's scale is set each time, even if
    // _spawnPoint gives the place.
    pieces->Owner().Transform().SetLocalScale(egg->LocalScale());
    pieces->VisualizeDestroy(place->Position());
}

}  // namespace game
