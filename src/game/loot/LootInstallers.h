#pragma once

namespace game {

/// What outlives a scene: what was broken, and what is on its way to the player.
class LootProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

/// What knows the things of one scene.
class LootSceneInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
