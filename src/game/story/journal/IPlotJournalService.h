#pragma once

#include "game/lootbox/rewards/IRewardData.h"

namespace game {

class PlotJournalOpenHandler;

/// Juno's journal: each quest of the story adds a line, each complete chapter pays a reward once.
class IPlotJournalService {
public:
    virtual ~IPlotJournalService() = default;
    virtual bool IsAvailable() const = 0;
    virtual bool HasUnclaimedReward() const = 0;
    Event<> OnUnclaimedRewardStateChanged;
    Event<> OnAvailabilityChanged;
    virtual void ShowUI() = 0;

    /// For its window: null while there is no journal.
    virtual PlotJournalOpenHandler* Journal() = 0;
    /// Everything that the chapter pays, and the mark that it was paid, in one go. Empty, and nothing happens, if it
    /// isn't complete or was paid before.
    virtual RewardList ClaimReward(const std::string& chapterId) = 0;
    virtual RewardList RewardsOf(const std::string& chapterId) const = 0;
};

}  // namespace game
