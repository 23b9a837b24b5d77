#pragma once

namespace game {

/// Changing scenes: the loader, its gates and what it cleans up. Needs an ISceneCurtain.
class ScenesInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
