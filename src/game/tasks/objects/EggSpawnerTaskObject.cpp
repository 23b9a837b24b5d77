/*
 * Keeps an arrow for each living enemy that came out of the marked spawner. A spawn adds a sign, a
 * kill removes it, and showing or hiding the pointer goes through whatever signs there are at that
 * moment.
 */
#include "game/tasks/objects/EggSpawnerTaskObject.h"

#include "game/tasks/ArrowTaskConfig.h"

namespace game {

REGISTER_TYPE(EggSpawnerTaskObject);

void EggSpawnerTaskObject::Register() {
    // Subscribed before the base registers the object, so spawns from then on are heard.
    if (Marked()) Marked()->OnEnemySpawned.Add(Bind<&EggSpawnerTaskObject::HandleSpawned>(this));
    TaskObjectOf::Register();
}
void EggSpawnerTaskObject::Unregister() {
    // Drops the arrows together with their references to the enemies before the base takes the
    // object out.
    _signs.clear();
    TaskObjectOf::Unregister();
}

void EggSpawnerTaskObject::HandleSpawned(const Ref<IEnemyDamageable>& enemy) {
    // Each enemy reports its own death, which is what later removes its sign.
    enemy->OnEnemyKilled.Add(Bind<&EggSpawnerTaskObject::HandleKilled>(this));
    _signs.push_back({enemy, New<ArrowPointHelper>(enemy, enemy->GetHitEffectPoint(), services.ArrowConfig)});
}

// Its body is used again, perhaps by somebody else's enemy.
void EggSpawnerTaskObject::HandleKilled(const Ref<IEnemyDamageable>& enemy) {
    std::erase_if(_signs, [&enemy](const Sign& sign) { return sign.Enemy == enemy; });
}

void EggSpawnerTaskObject::ShowPointer() {
    for (const Sign& sign : _signs) sign.Arrow->ShowPointer();
}
void EggSpawnerTaskObject::HidePointer() {
    for (const Sign& sign : _signs) sign.Arrow->HidePointer();
}

}  // namespace game
