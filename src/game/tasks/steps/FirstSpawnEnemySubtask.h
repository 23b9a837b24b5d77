/*
 * One scene object stands for whichever first spawned enemy is next, and a counting step hands it
 * out as its hint. The step can keep a single object for its whole life, because the targets are
 * looked up anew at each question.
 */
#pragma once

#include "game/tasks/BaseSubtask.h"
#include "game/tasks/ISceneTaskObject.h"

namespace game {

class IFirstSpawnEnemies;

/// The next of them. Its targets are none when nobody is left.
class FirstSpawnEnemySceneObject final : public Object, public ISceneTaskObject {
public:
    explicit FirstSpawnEnemySceneObject(IFirstSpawnEnemies& enemies) : _enemies(enemies) {}
    std::string ID() const override { return "FirstSpawnEnemy"; }
    // Showing does nothing here: the object serves to give targets.
    void Show() override {}
    // Path, camera and pointer share one lookup, so they agree as long as the enemies don't change
    // between the calls.
    Ref<Transform> GetPathTarget() const override { return Next(); }
    Ref<Transform> GetCameraTarget() const override { return Next(); }
    Ref<Transform> GetPointerTarget() const override { return Next(); }

private:
    Ref<Transform> Next() const;
    IFirstSpawnEnemies& _enemies;
};

class FirstSpawnEnemySubtask final : public BaseSubtask {
public:
    FirstSpawnEnemySubtask(const std::string& taskId, IFirstSpawnEnemies& enemies, int targetKillCount);
    bool CanAutoComplete() override;
    void Hint(TaskHintType type) override;

private:
    void Initialize() override;
    // Held by reference, here and in the scene object, so the service must outlive both.
    IFirstSpawnEnemies& _enemies;
    Ptr<FirstSpawnEnemySceneObject> _next;
};

}  // namespace game
