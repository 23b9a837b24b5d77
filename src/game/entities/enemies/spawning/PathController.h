#pragma once

#include "engine/container/InstallerComponent.h"
#include "game/entities/enemies/spawning/Path.h"

namespace game {

/// The ways to the target of a scene's waves: a main one and others that may end anywhere.
class PathController final : public Component {
public:
    void Initialize(Path mainPath, std::vector<Path> subPaths, Ref<Transform> target);
    const Ref<Transform>& Target() const { return _target; }

    /// The nearest one. None, with an error line, before Initialize. It stays until the next Initialize.
    const Path* GetPath(Vector3 position) const;
    /// For who has come to the end of those: the nearest other one. None after the main path.
    const Path* GetNextPath(Vector3 position, const std::vector<const Path*>& finished) const;

    REFLECT(PathController)

private:
    Path _mainPath;
    std::vector<Path> _subPaths;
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
