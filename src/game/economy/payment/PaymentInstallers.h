/*
 * Declares three separate installer components, for paying, for price widgets and for merging
 * prices, none of which has fields to set.
 */
#pragma once

// On the project object.

namespace game {

class PayServiceProjectInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PayServiceProjectInstaller)
};

class PaymentPrefabCreatorInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PaymentPrefabCreatorInstaller)
};

class PaySummarizerInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PaySummarizerInstaller)
};

}  // namespace game
