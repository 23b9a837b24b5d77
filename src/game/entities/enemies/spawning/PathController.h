#pragma once

#include "game/entities/enemies/spawning/EnemyPath.h"

namespace game {

/// The ways to the target of a scene's waves: a main one and others that may end anywhere.
class PathController final : public Component {
public:
    void Initialize(EnemyPath mainPath, std::vector<EnemyPath> subPaths, Ref<Transform> target);
    const Ref<Transform>& Target() const { return _target; }

    /// The nearest one. None, with an error line, before Initialize. It stays until the next Initialize.
    const EnemyPath* GetPath(Vector3 position) const;
    /// For who has come to the end of those: the nearest other one. None after the main path.
    const EnemyPath* GetNextPath(Vector3 position, const std::vector<const EnemyPath*>& finished) const;

    REFLECT(PathController)

private:
    EnemyPath _mainPath;
    std::vector<EnemyPath> _subPaths;
    Ref<Transform> _target;
    bool _isInitialized = false;
};

/// Binds the controller beside it.
class PathControllerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PathControllerInstaller)
};

}  // namespace game
