/*
 * Declares the installer that binds the inventory's services into a container.
 */
#pragma once

namespace game {

class InventoryProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
