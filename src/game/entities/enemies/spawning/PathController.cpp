#include "game/entities/enemies/spawning/PathController.h"

namespace game {

REGISTER_TYPE(PathController);
REGISTER_TYPE(PathControllerInstaller);

void PathController::Initialize(EnemyPath mainPath, std::vector<EnemyPath> subPaths, Ref<Transform> target) {
    _mainPath = std::move(mainPath);
    _subPaths = std::move(subPaths);
    _target = std::move(target);
    _mainPath.Initialize(_target);
    for (EnemyPath& path : _subPaths) path.Initialize(_target);
    _isInitialized = true;
}

const EnemyPath* PathController::GetPath(Vector3 position) const {
    if (_isInitialized) return GetNextPath(position, {});
    Log::Error(
        "[PathController] GetPath: main path is not initialized. Initialize() must run before path-following enemies "
        "spawn.");
    return nullptr;
}

const EnemyPath* PathController::GetNextPath(Vector3 position, const std::vector<const EnemyPath*>& finished) const {
    if (std::ranges::count(finished, &_mainPath) > 0) return nullptr;
    const EnemyPath* nearest = &_mainPath;
    float distance = _mainPath.GetNearestPointDistance(position);
    for (const EnemyPath& path : _subPaths) {
        // A walked one isn't offered again: walkers would go to and fro between two that end near each other.
        if (std::ranges::count(finished, &path) > 0) continue;
        const float other = path.GetNearestPointDistance(position);
        if (other >= distance) continue;
        nearest = &path;
        distance = other;
    }
    return nearest;
}

void PathControllerInstaller::Install(Container& container) {
    container.Bind<PathController>().Instance(*Owner().Get<PathController>());
}

}  // namespace game
