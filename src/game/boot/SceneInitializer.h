#pragma once

#include "game/core/BootProfiler.h"

namespace game {

/// Starts what steers a playable scene, in one order, once all its objects are there and before their first frame.
class SceneInitializer final : public Object, public IInitializable {
public:
    explicit SceneInitializer(Container& container);
    void Initialize() override;

private:
    Container& _container;
};

/// What every playable scene needs besides its objects. What they bring themselves, they bind themselves: the hero, the
/// cameras, the interface.
class GameplayInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(GameplayInstaller)
};

}  // namespace game
