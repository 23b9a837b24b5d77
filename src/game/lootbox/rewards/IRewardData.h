#pragma once

namespace game {

/// Something that the player is given: says only what. Who gives it is the business of IRewardService.
class IRewardData : public Object {
public:
    /// One line.
    virtual std::string ToDebugLog() const = 0;
};

using RewardList = std::vector<Ptr<IRewardData>>;

}  // namespace game
