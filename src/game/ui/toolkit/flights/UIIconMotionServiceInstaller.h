#pragma once

namespace game {

/// Flights and their players. Their settings are assets in content/Configs/Flights.
class UIIconMotionServiceInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
