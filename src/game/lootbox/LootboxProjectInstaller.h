#pragma once

namespace game {

/// Chests, and piles of what the player lacks.
class LootboxProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
