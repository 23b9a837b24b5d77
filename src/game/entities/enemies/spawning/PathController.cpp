/*
 * Keeps a scene's paths and picks the one nearest to a position. Initialize has to come first;
 * then a walker calls GetPath, and at the end of each path GetNextPath with those it has finished.
 * The main path ends the chain, so the walk is over once it has been walked.
 */
#include "game/entities/enemies/spawning/PathController.h"

namespace game {

REGISTER_TYPE(PathController);
REGISTER_TYPE(PathControllerInstaller);

void PathController::Initialize(EnemyPath mainPath, std::vector<EnemyPath> subPaths, Ref<Transform> target) {
    _target = std::move(target);
    _paths.clear();
    // The main path goes to the front because GetNextPath takes the first element for it.
    subPaths.insert(subPaths.begin(), std::move(mainPath));
    for (EnemyPath& path : subPaths) {
        // The points must be turned before the path is moved into a shared pointer to const,
        // through which Initialize can't be called any more.
        path.Initialize(_target);
        _paths.push_back(std::make_shared<const EnemyPath>(std::move(path)));
    }
}

SharedPath PathController::GetPath(Vector3 position) const {
    if (!_paths.empty()) return GetNextPath(position, {});
    Log::Error(
        "[PathController] GetPath: main path is not initialized. Initialize() must run before path-following enemies "
        "spawn.");
    return nullptr;
}

// Needs at least one path, since it reads the front without a check; GetPath makes sure of that
// for its own call.
SharedPath PathController::GetNextPath(Vector3 position, const std::vector<SharedPath>& finished) const {
    // A walked one isn't offered again: walkers would go to and fro between two that end near each other.
    const auto isWalked = [&finished](const SharedPath& path) { return std::ranges::count(finished, path) > 0; };
    if (isWalked(_paths.front())) return nullptr;
    SharedPath nearest = _paths.front();
    float distance = nearest->GetNearestPointDistance(position);
    for (const SharedPath& path : _paths) {
        if (isWalked(path)) continue;
        const float other = path->GetNearestPointDistance(position);
        // On a tie the earlier one stays, so the main path wins against a sub path equally far
        // away, and also when all distances are infinite.
        if (other >= distance) continue;
        nearest = path;
        distance = other;
    }
    return nearest;
}

void PathControllerInstaller::Install(Container& container) {
    container.Bind<PathController>().Instance(*Owner().Get<PathController>());
}

}  // namespace game
