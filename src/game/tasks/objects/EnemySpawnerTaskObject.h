#pragma once

#include "game/entities/enemies/spawning/EnemyGroupSpawner.h"
#include "game/tasks/ArrowPointHelper.h"
#include "game/tasks/TaskObject.h"

namespace game {

/// A group of enemies. Hints lead to the first that still stands.
class EnemySpawnerTaskObject final : public TaskObjectOf<EnemySpawnerTaskObject, EnemyGroupSpawner, PointerTaskObject> {
public:
    std::string ID() const override { return Marked() ? Marked()->SpawnerID() : ""; }
    const Ref<EnemyGroupSpawner>& Spawner() const { return Marked(); }

    Ref<Transform> GetCameraTarget() const override;
    Ref<Transform> GetPathTarget() const override;
    void Show() override;
    void ShowPointer() override;
    void HidePointer() override;

private:
    struct Sign {
        Ref<IEnemyDamageable> Enemy;
        Ptr<ArrowPointHelper> Arrow;
        HighlightController Glow;
    };
    void Unregister() override;
    Ref<Transform> FirstAvailable() const;
    Sign& SignOf(const Ref<IEnemyDamageable>& enemy);

    std::vector<Sign> _signs;
    REFLECT_DERIVED(EnemySpawnerTaskObject, TaskObjectOf)
};

}  // namespace game
