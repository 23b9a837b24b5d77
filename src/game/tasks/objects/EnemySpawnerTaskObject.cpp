#include "game/tasks/objects/EnemySpawnerTaskObject.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/tasks/ArrowTaskConfig.h"

namespace game {

REGISTER_TYPE(EnemySpawnerTaskObject);

Ref<Transform> EnemySpawnerTaskObject::FirstAvailable() const {
    if (!Marked()) return {};
    for (const Ref<IEnemyDamageable>& enemy : Marked()->Enemies()) {
        if (enemy && enemy->IsAvailable()) return enemy->GetTransform();
    }
    return {};
}

Ref<Transform> EnemySpawnerTaskObject::GetCameraTarget() const {
    const Ref<Transform> enemy = FirstAvailable();
    return enemy ? enemy : TaskObjectOf::GetCameraTarget();
}
Ref<Transform> EnemySpawnerTaskObject::GetPathTarget() const {
    const Ref<Transform> enemy = FirstAvailable();
    return enemy ? enemy : TaskObjectOf::GetPathTarget();
}

EnemySpawnerTaskObject::Sign& EnemySpawnerTaskObject::SignOf(const Ref<IEnemyDamageable>& enemy) {
    const auto known = std::ranges::find(_signs, enemy, &Sign::Enemy);
    if (known != _signs.end()) return *known;
    const Ref<Transform> point = enemy->GetHitEffectPoint();
    Sign& sign = _signs.emplace_back();
    sign.Enemy = enemy;
    sign.Arrow = New<ArrowPointHelper>(enemy, point ? point : enemy->GetTransform(), services.ArrowConfig);
    const auto effect = enemy->GetTransform()->Owner().GetBelow<HighlightEffect>(Inactive::Include);
    if (effect && services.HighlightConfig) sign.Glow.Initialize(effect, services.HighlightConfig->Config());
    return sign;
}

void EnemySpawnerTaskObject::Show() {
    if (!Marked()) return;
    for (const Ref<IEnemyDamageable>& enemy : Marked()->Enemies()) {
        if (enemy) SignOf(enemy).Glow.HighlightAction();
    }
    if (services.Sound) services.Sound->PlayHighlight();
}
void EnemySpawnerTaskObject::ShowPointer() {
    if (!Marked()) return;
    for (const Ref<IEnemyDamageable>& enemy : Marked()->Enemies()) {
        if (enemy) SignOf(enemy).Arrow->ShowPointer();
    }
}
void EnemySpawnerTaskObject::HidePointer() {
    for (const Sign& sign : _signs) sign.Arrow->HidePointer();
}
void EnemySpawnerTaskObject::Unregister() {
    _signs.clear();
    TaskObjectOf::Unregister();
}

}  // namespace game
