#pragma once

namespace game {

/// Purchases, and what else the shop sells. Other features that sell products bind their own IAPRewardSource.
class IAPInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
