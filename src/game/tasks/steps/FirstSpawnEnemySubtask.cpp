/*
 * Counts kills among the first spawned enemies and leads the player to the next one still
 * standing. Each kill updates the progress and, while the step is unfinished, asks for a hint at a
 * new target.
 */
#include "game/tasks/steps/FirstSpawnEnemySubtask.h"

#include "game/entities/enemies/IEnemyDamageable.h"
#include "game/raids/towerdefense/IFirstSpawnEnemies.h"
#include "game/tasks/TaskEvents.h"

namespace game {

// The first available enemy in the service's order is taken, not the nearest. Empty entries are
// skipped.
Ref<Transform> FirstSpawnEnemySceneObject::Next() const {
    for (const Ref<IEnemyDamageable>& enemy : _enemies.GetActiveFirstSpawnEnemies()) {
        if (enemy && enemy->IsAvailable()) return enemy->GetTransform();
    }
    return {};
}

// A target of 0 or less is raised to 1. Kills made before the step began count as initial
// progress.
FirstSpawnEnemySubtask::FirstSpawnEnemySubtask(const std::string& taskId, IFirstSpawnEnemies& enemies,
                                               int targetKillCount)
    : BaseSubtask(taskId, std::max(1, targetKillCount)),
      _enemies(enemies),
      _next(New<FirstSpawnEnemySceneObject>(enemies)) {
    SetInitialProgress(enemies.GetKilledFirstSpawnEnemyCount());
}

bool FirstSpawnEnemySubtask::CanAutoComplete() { return _enemies.GetKilledFirstSpawnEnemyCount() >= TargetProgress(); }

void FirstSpawnEnemySubtask::Initialize() {
    Heard.Add(_enemies.OnFirstSpawnEnemyKilled, Bind(this, [this](int killed) {
                  UpdateProgress(killed);
                  // Asked after the progress is updated, so the last kill asks for no new target.
                  if (!IsComplete()) Hint(TaskHintType::Retarget);
              }));
}

void FirstSpawnEnemySubtask::Hint(TaskHintType type) {
    // With nobody left to lead to, no hint is requested.
    if (_next->GetPathTarget()) RequestHint(type, Ref<ISceneTaskObject>(*_next));
}

}  // namespace game
