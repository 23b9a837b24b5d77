#pragma once

namespace game {

/// What the game keeps beside the features' own progress: settings, the place in the world, saved objects.
class ProgressInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
