#pragma once

#include "game/core/Throttle.h"
#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/tasks/ArrowPointHelper.h"
#include "game/tasks/TaskObject.h"

namespace game {

/// A group of enemies. Hints lead to the first that still stands. Arrows hang over the nearest of those who are some
/// way off: whoever fights her needs none.
class EnemySpawnerTaskObject final : public TaskObjectOf<EnemySpawnerTaskObject, EnemyGroupSpawner, PointerTaskObject> {
public:
    std::string ID() const override { return Marked() ? Marked()->SpawnerID() : ""; }
    const Ref<EnemyGroupSpawner>& Spawner() const { return Marked(); }

    Ref<Transform> GetCameraTarget() const override;
    Ref<Transform> GetPathTarget() const override;
    void Show() override;
    void ShowPointer() override;
    void HidePointer() override;
    void OnUpdate() override;

private:
    struct Sign {
        Ref<IEnemyDamageable> Enemy;
        Ptr<ArrowPointHelper> Arrow;
        HighlightController Glow;
    };
    void Unregister() override;
    Ref<Transform> FirstAvailable() const;
    Sign& SignOf(const Ref<IEnemyDamageable>& enemy);
    void PointAtNearest();

    std::vector<Sign> _signs;
    bool _isPointing = false;
    Throttle _looks;
    REFLECT_DERIVED(EnemySpawnerTaskObject, TaskObjectOf)
};

}  // namespace game
