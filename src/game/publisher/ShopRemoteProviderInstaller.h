#pragma once

namespace game {

/// Hands the shop what the publisher tunes for it: what purchases give, and what is sold for gems.
class ShopRemoteProviderInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
