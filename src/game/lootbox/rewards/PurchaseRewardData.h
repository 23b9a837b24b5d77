#pragma once

#include "game/lootbox/rewards/RewardData.h"

// What only purchases give.

namespace game {

class FuelMaxRewardData : public IRewardData {
public:
    explicit FuelMaxRewardData(std::string productId = {}, int bonusAmount = 0, bool isFirst = true)
        : _productId(std::move(productId)), _bonusAmount(bonusAmount), _isFirst(isFirst) {}
    /// Each counts once.
    const std::string& ProductId() const { return _productId; }
    int GetBonusAmount() const { return _bonusAmount; }
    /// From this one on the tank fills twice as fast. Later ones don't change that.
    bool IsFirst() const { return _isFirst; }
    std::string ToDebugLog() const override {
        return Format("FuelMaxRewardData Product:{0} Bonus:{1}", _productId, _bonusAmount);
    }

private:
    std::string _productId;
    int _bonusAmount = 0;
    bool _isFirst = true;
    REFLECT(FuelMaxRewardData, _productId, _bonusAmount, _isFirst)
};

/// No adverts that interrupt, for good.
class NoAdsRewardData : public IRewardData {
public:
    std::string ToDebugLog() const override { return "NoAdsRewardData"; }
    REFLECT(NoAdsRewardData)
};
/// What rewarded videos give without them, for so many days.
class SkipDaysAdsRewardData : public IRewardData {
public:
    explicit SkipDaysAdsRewardData(int days = 7) : _days(days) {}
    int GetVipPackDays() const { return _days; }
    std::string ToDebugLog() const override { return Format("SkipDaysAdsRewardData Days:{0}", _days); }

private:
    int _days = 7;
    REFLECT(SkipDaysAdsRewardData, _days)
};

/// Bio cores with which each defense raid begins.
class BioCoreStartValueRewardData : public CountedRewardData {
public:
    explicit BioCoreStartValueRewardData(int count = 0) : CountedRewardData(count) {}
    REFLECT_DERIVED(BioCoreStartValueRewardData, CountedRewardData)
};
/// Twice as many of them drop.
class BioCoreX2RewardData : public IRewardData {
public:
    std::string ToDebugLog() const override { return "BioCoreX2RewardData"; }
    REFLECT(BioCoreX2RewardData)
};

}  // namespace game
