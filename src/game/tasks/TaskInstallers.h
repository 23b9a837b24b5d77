#pragma once

namespace game {

/// The chain of tasks, for the whole game.
class TaskProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

/// What tasks need in each playable scene.
class TaskSceneInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
