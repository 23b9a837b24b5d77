#pragma once

namespace game {

/// What fights need for the whole run.
class CombatProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
