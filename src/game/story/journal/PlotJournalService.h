/*
 * Declares the service through which the rest of the game reaches the journal. Initialize has to
 * run before it is of use: until then, and also when the journal is switched off, `_journal` is
 * null.
 */
#pragma once

#include "game/story/journal/IPlotJournalService.h"

namespace game {

class IRewardService;
class ResourceRewardResolver;

class PlotJournalService final : public Object, public IPlotJournalService {
public:
    struct Services : Dependencies {
        ISOLoader& Configs;
        ISaveService& Saves;
        ITaskProvider& Tasks;
        IMessagingService& Messages;
        IResourceDataRepository& Catalogue;
        ResourceRewardResolver& Resolver;
        IRewardService& Rewards;
    };
    explicit PlotJournalService(const Services& services);
    ~PlotJournalService() override;

    /// Once, in the start, when the publisher's tables are there.
    void Initialize();

    // Both are needed: the handler is made at the start, even while the activation quest is still
    // to be done.
    bool IsAvailable() const override { return _journal && _isActivationTaskCompleted; }
    bool HasUnclaimedReward() const override;
    void ShowUI() override;
    // Can be null, and can be there although IsAvailable is still false.
    PlotJournalOpenHandler* Journal() override { return _journal.Get(); }
    RewardList ClaimReward(const std::string& chapterId) override;
    RewardList RewardsOf(const std::string& chapterId) const override;

private:
    void HandleActivation();

    Services _services;
    Ptr<PlotJournalOpenHandler> _journal;  // none: the publisher has switched it off
    bool _isActivationTaskCompleted = false;
};

}  // namespace game
