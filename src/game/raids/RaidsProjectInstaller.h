/*
 * Declares the installer that binds the services shared by raids.
 */
#pragma once

namespace game {

class RaidsProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
