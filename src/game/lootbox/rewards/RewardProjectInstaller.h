#pragma once

namespace game {

/// Rewards, and who gives them. Features with rewards of their own bind their IRewardExecuter themselves.
class RewardProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
