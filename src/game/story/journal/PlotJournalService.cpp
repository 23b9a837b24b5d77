/*
 * Decides whether there is a journal and from when on it is available, and pays the rewards of
 * complete chapters. Initialize takes the publisher's table or the game's own config, makes the
 * open handler from it and, if need be, waits for the activation quest. A claim asks the handler
 * whether the chapter is complete and unpaid, turns its config into rewards and hands these to the
 * reward service. Listeners learn of changes by events and messages.
 */
#include "game/story/journal/PlotJournalService.h"

#include "game/assets/SOLoader.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/lootbox/rewards/IRewardService.h"
#include "game/lootbox/rewards/ResourceRewardResolver.h"
#include "game/lootbox/rewards/RewardData.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherRemoteUtility.h"
#include "game/publisher/PublisherSdk.h"
#include "game/save/ISaveService.h"
#include "game/story/PlotJournalMessages.h"
#include "game/story/journal/PlotJournalOpenHandler.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

REGISTER_TYPE(PlotJournalConfig);

namespace {

constexpr const char* AnalyticsPlace = "journal_chapter_reward";

void TrackRewardClaimed(const ChapterData& chapter) {
    std::string context = "chapter:" + chapter.ChapterID;
    if (chapter.Reward.GemsReward > 0) context += Format(" gems:{0}", chapter.Reward.GemsReward);
    // Only the first resource gets " res:", the others a comma. A chapter "c1" with 50 gems, 2 of
    // resource 3 and 1 of resource 7 gives "chapter:c1 gems:50 res:3:2,7:1".
    std::string separator = " res:";
    for (const JournalRemoteResourceCapacity& each : chapter.Reward.ResourcesReward) {
        context += Format("{0}{1}:{2}", std::exchange(separator, ","), each.ResourceID, each.ResourceCount);
    }
    PublisherSdk::SendEvent("journal_reward", context);
}

}  // namespace

PlotJournalService::PlotJournalService(const Services& services) : _services(services) {}
PlotJournalService::~PlotJournalService() = default;

void PlotJournalService::Initialize() {
    const Ptr<PlotJournalConfig> config = _services.Configs.Load<PlotJournalConfig>("Configs/PlotJournalConfig");
    PlotJournalRemoteData journal = PublisherRemoteUtility::GetRemote(
        PublisherTuning::remoteConfig.PlotJournalData, CustomLogger("[Plot Journal Service] "),
        config ? config->Journal : PlotJournalRemoteData());
    // Leaves `_journal` null, which the other methods take as "no journal": it isn't available,
    // and no chapter has rewards.
    if (!journal.IsActive) return;
    if (journal.ActiveStageText.empty())
        Log::Error("The journal has no ActiveStageText: its next line is a bare quill");
    const std::string activation = journal.ActivationTaskID;
    _isActivationTaskCompleted = activation.empty() || _services.Tasks.IsTaskCompleted(activation);
    if (!_isActivationTaskCompleted) {
        _services.Tasks.AddOnTaskCompleteAction(activation, Bind<&PlotJournalService::HandleActivation>(this), true);
    }
    _journal = New<PlotJournalOpenHandler>(std::move(journal), _services.Saves, _services.Tasks);
    // A line that stands in several chapters may complete any of them.
    _journal->OnJournalStageOpened.Add(Bind(this, [this] { OnUnclaimedRewardStateChanged.RaiseGuarded(); }));
}

void PlotJournalService::HandleActivation() {
    // Set before anyone is told, so that a listener who asks IsAvailable at once gets the new
    // answer.
    _isActivationTaskCompleted = true;
    OnAvailabilityChanged.RaiseGuarded();
    _services.Messages.Publish(PlotJournalFeatureUnlockedMessage{});
}

// IsAvailable has to be asked first, as it also guards against a null `_journal`.
bool PlotJournalService::HasUnclaimedReward() const { return IsAvailable() && _journal->HasUnclaimedReward(); }

void PlotJournalService::ShowUI() { _services.Messages.Publish(PlotJournalOpenedMessage{}); }

// Builds the list anew from the config and pays nothing. It doesn't ask whether the chapter is
// complete or claimed, so it also serves to show what a chapter will bring. An unknown chapter
// gives an empty list.
RewardList PlotJournalService::RewardsOf(const std::string& chapterId) const {
    RewardList rewards;
    const ChapterData* chapter = _journal ? _journal->GetChapterByID(chapterId) : nullptr;
    if (!chapter) return rewards;
    if (const int gems = chapter->Reward.GemsReward; gems != 0) {
        rewards.push_back(New<GemRewardData>(gems, AnalyticsPlace));
    }
    for (const JournalRemoteResourceCapacity& each : chapter->Reward.ResourcesReward) {
        const Ptr<ResourceData> resource = _services.Catalogue.GetResource(each.ResourceID);
        if (!resource) continue;  // the log says so
        rewards.push_back(_services.Resolver.Resolve(*resource, each.ResourceCount, AnalyticsPlace));
    }
    return rewards;
}

// Marks first and pays afterwards: a second call for the same chapter, even one made while the
// rewards are being paid, finds nothing unclaimed and returns an empty list.
RewardList PlotJournalService::ClaimReward(const std::string& chapterId) {
    const ChapterData* chapter = _journal ? _journal->GetChapterByID(chapterId) : nullptr;
    if (!chapter || !_journal->HasUnclaimedReward(*chapter)) return {};
    RewardList rewards = RewardsOf(chapterId);
    // Both reach the disk in the same frame.
    _journal->MarkRewardClaimed(chapterId);
    // The payment happens in this condition, once for each reward. Those that were refused drop
    // out, so the caller gets only what was really paid.
    std::erase_if(rewards, [this](const Ptr<IRewardData>& each) { return !_services.Rewards.TryExecute(*each); });
    _services.Saves.SaveSoon();
    TrackRewardClaimed(*chapter);
    OnUnclaimedRewardStateChanged.RaiseGuarded();
    return rewards;
}

}  // namespace game
