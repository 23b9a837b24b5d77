#pragma once

#include "game/entities/enemies/spawning/EnemyPath.h"

namespace game {

/// Whoever walks a path keeps it, also when the scene has others by then.
using SharedPath = std::shared_ptr<const EnemyPath>;

/// The ways to the target of a scene's waves: a main one and others that may end anywhere.
class PathController final : public Component {
public:
    void Initialize(EnemyPath mainPath, std::vector<EnemyPath> subPaths, Ref<Transform> target);
    const Ref<Transform>& Target() const { return _target; }

    /// The nearest one. None, with an error line, before Initialize.
    SharedPath GetPath(Vector3 position) const;
    /// For who has come to the end of those: the nearest other one. None after the main path.
    SharedPath GetNextPath(Vector3 position, const std::vector<SharedPath>& finished) const;

    REFLECT(PathController)

private:
    std::vector<SharedPath> _paths;  // the main one first
    Ref<Transform> _target;
};

/// Binds the controller beside it.
class PathControllerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PathControllerInstaller)
};

}  // namespace game
