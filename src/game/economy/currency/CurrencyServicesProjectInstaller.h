/*
 * Declares the installer that binds the currency services.
 */
#pragma once

namespace game {

class CurrencyServicesProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
