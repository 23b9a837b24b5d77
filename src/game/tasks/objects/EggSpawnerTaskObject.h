/*
 * Marks an egg spawner as a task object whose pointer is a set of arrows, one over each enemy it
 * has spawned. The list of signs is filled and emptied by the enemies' events and read by the
 * pointer calls.
 */
#pragma once

#include "game/entities/enemies/EggSpawnerController.h"
#include "game/tasks/ArrowPointHelper.h"
#include "game/tasks/TaskObject.h"

namespace game {

/// An egg. Arrows hang over those who came out of it.
class EggSpawnerTaskObject final : public TaskObjectOf<EggSpawnerTaskObject, EggSpawnerController, PointerTaskObject> {
public:
    std::string ID() const override { return Marked() ? Marked()->Id() : ""; }
    const Ref<EggSpawnerController>& Spawner() const { return Marked(); }

    void ShowPointer() override;
    void HidePointer() override;

private:
    // Pairs the arrow with its enemy, so that a kill can find the right one to remove.
    struct Sign {
        Ref<IEnemyDamageable> Enemy;
        Ptr<ArrowPointHelper> Arrow;
    };
    void Register() override;
    void Unregister() override;
    void HandleSpawned(const Ref<IEnemyDamageable>& enemy);
    void HandleKilled(const Ref<IEnemyDamageable>& enemy);

    std::vector<Sign> _signs;  // of the living
    REFLECT_DERIVED(EggSpawnerTaskObject, TaskObjectOf)
};

}  // namespace game
