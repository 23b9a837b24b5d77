/*
 * Chooses what wave tasks point at from the enemies alive in the current zone, sorted by their
 * distance to the player. The nearest is the path's target, and with none there the trigger point
 * takes its place.
 */
#include "game/raids/towerdefense/WaveZoneSceneObject.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/views/FeedbackEnemyViews.h"
#include "game/raids/towerdefense/WaveZonesController.h"

namespace game {

std::vector<Ref<Transform>> WaveZoneSceneObject::NearestEnemies(size_t atMost) const {
    std::vector<Ref<Transform>> enemies = _waves.ActiveEnemyTransforms();
    // Without a player, distances are taken from the world's origin.
    const Vector3 from = _player ? _player->GetPosition() : Vector3::Zero;
    // Squared lengths give the same order as lengths and spare the root.
    const auto distance = [&](const Ref<Transform>& enemy) { return (enemy->Position() - from).SqrLength(); };
    std::ranges::stable_sort(enemies, {}, distance);
    // The smaller number keeps the list from being filled up with empty references: 3 enemies stay
    // 3 when 7 are asked for.
    enemies.resize(std::min(enemies.size(), atMost));
    return enemies;
}

void WaveZoneSceneObject::Show() {
    constexpr size_t MaxHighlight = 7;
    for (const Ref<Transform>& enemy : NearestEnemies(MaxHighlight)) {
        if (const auto view = enemy->Owner().GetBelow<HighlightingEnemyView>()) view->Highlight();
    }
}

Ref<Transform> WaveZoneSceneObject::GetPathTarget() const {
    const std::vector<Ref<Transform>> nearest = NearestEnemies(1);
    return nearest.empty() ? GetPointerTarget() : nearest.front();
}

Ref<Transform> WaveZoneSceneObject::GetPointerTarget() const { return _waves.CurrentZoneInfoTriggerPoint(); }

}  // namespace game
