/*
 * Leads to the enemies of a spawner with a highlight, arrows, and a target for the camera and the
 * path. Signs are made on first need and then kept for each enemy until the object is
 * unregistered. While pointing is on, OnUpdate repeats the choice of arrows, because hero and
 * enemies move. Camera and path go to the first available enemy and otherwise to the base's own
 * target.
 */
#include "game/tasks/objects/EnemySpawnerTaskObject.h"

#include "engine/drawing/HighlightEffect.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/tasks/ArrowTaskConfig.h"

namespace game {

REGISTER_TYPE(EnemySpawnerTaskObject);

Ref<Transform> EnemySpawnerTaskObject::FirstAvailable() const {
    if (!Marked()) return {};
    for (const Ref<IEnemyDamageable>& enemy : Marked()->Enemies()) {
        // Takes the first in the spawner's order, not the nearest one.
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
    // Each enemy gets one sign, however often it is asked for.
    if (known != _signs.end()) return *known;
    const Ref<Transform> point = enemy->GetHitEffectPoint();
    // The returned reference points into the vector, and the next new sign may move it. Use it
    // before calling SignOf again.
    Sign& sign = _signs.emplace_back();
    sign.Enemy = enemy;
    // An enemy without a hit point gets the arrow at its own transform.
    sign.Arrow = New<ArrowPointHelper>(enemy, point ? point : enemy->GetTransform(), services.ArrowConfig);
    const auto effect = enemy->GetTransform()->Owner().GetBelow<HighlightEffect>(Inactive::Include);
    // Without an effect or a config the glow stays uninitialized, but the arrow works all the
    // same.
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
    _isPointing = true;
    // Done at once, so the arrows don't wait for the next update.
    PointAtNearest();
}
void EnemySpawnerTaskObject::HidePointer() {
    // Cleared so that OnUpdate doesn't bring the arrows back.
    _isPointing = false;
    for (const Sign& sign : _signs) sign.Arrow->HidePointer();
}
void EnemySpawnerTaskObject::OnUpdate() {
    constexpr float Pause = 0.25f;  // seconds
    // Sorting all enemies in every frame would be wasteful, so the choice is repeated at most four
    // times a second.
    if (_isPointing && _looks.MayRepeat(Pause)) PointAtNearest();
}

void EnemySpawnerTaskObject::PointAtNearest() {
    if (!Marked()) return;
    constexpr size_t MostArrows = 3;
    constexpr float SeenDistance = 8;
    // Without a hero, distances are measured from the origin.
    const Vector3 hero = services.Hero ? services.Hero->GetPosition() : Vector3();
    std::vector<Ref<IEnemyDamageable>> enemies = Marked()->Enemies();
    // Null entries have to go first, since the distance used for sorting reads each enemy's
    // position.
    std::erase_if(enemies, [](const auto& enemy) { return !enemy; });
    const auto distance = [hero](const auto& enemy) { return HorizontalDistance(enemy->GetPosition(), hero); };
    std::ranges::sort(enemies, {}, distance);
    for (size_t i = 0; i < enemies.size(); ++i) {
        ArrowPointHelper& arrow = *SignOf(enemies[i]).Arrow;
        // The near ones use up places too. At distances 5, 10, 12 and 20, arrows show at 10 and
        // 12: 5 is close enough to be seen, and 20 is fourth. The rest are hidden explicitly, as
        // an earlier pass may have shown them.
        i<MostArrows && distance(enemies[i])> SeenDistance ? arrow.ShowPointer() : arrow.HidePointer();
    }
}

void EnemySpawnerTaskObject::Unregister() {
    _signs.clear();
    TaskObjectOf::Unregister();
}

}  // namespace game
