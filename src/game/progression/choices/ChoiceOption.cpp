/*
 * Runs a chosen option from its conditions through payment to its action. ExecuteAsync stops at
 * the first step that fails and returns that outcome, while an exception from the action is passed
 * on after the payment has been given back. Resources are taken and returned directly; a video is
 * remembered in _isWatched, which carries a reward over to the next attempt.
 */
#include "game/progression/choices/ChoiceOption.h"

#include "game/economy/resources/IResourcesService.h"
#include "game/progression/choices/ChoiceCard.h"
#include "game/publisher/PublisherLink.h"

namespace game {

REGISTER_TYPE(AlwaysTrueCondition);
DEFINE_REFLECTION(ResourcePayment, ChoicePayment, _cost)
REGISTER_TYPE(ResourcePayment);
DEFINE_REFLECTION(RewardedAdPayment, ChoicePayment, _placement)
REGISTER_TYPE(RewardedAdPayment);
DEFINE_REFLECTION(ChoiceOptionAsset, NoBase, Card, Conditions, Payment, Action, SaveChoice)

bool ChoiceOptionAsset::IsAvailable(const ChoiceContext& context) const {
    // An option without conditions is available.
    return std::ranges::all_of(Conditions, [&](const auto& condition) { return condition->IsSatisfied(context); });
}

// Option and context are taken by value so that they live on in the coroutine across its waits;
// the container is a reference and must outlive it.
Task<ChoiceOutcome> ChoiceOptionAsset::ExecuteAsync(ChoiceOptionAsset option, Ptr<ChoiceContext> context,
                                                    bool bypassPayment, Container& container) {
    if (!option.IsAvailable(*context)) co_return ChoiceOutcome::Fail("Conditions not satisfied");
    // Also decides about giving back: an option had for free returns nothing when its action
    // fails.
    const bool isPaid = option.Payment && !bypassPayment;
    if (isPaid) {
        ChoiceOutcome payment = co_await option.Payment->TryPayAsync(container);
        if (!payment.Success) co_return payment;
    }
    if (!option.Action) co_return ChoiceOutcome{};
    std::exception_ptr failure;
    try {
        co_await option.Action->ExecuteAsync(context);
    } catch (const Canceled&) {
        // Cancellation goes straight up and doesn't count as a failure of the action.
        throw;
    } catch (...) {
        failure = std::current_exception();
    }
    if (!failure) co_return ChoiceOutcome{};
    if (isPaid) option.Payment->GiveBack(container);
    std::rethrow_exception(failure);
}

Task<ChoiceOutcome> ResourcePayment::TryPayAsync(Container& container) const {
    auto& resources = container.Resolve<IResourcesService>();
    // The whole cost is tested before any of it is removed, so she never pays half.
    if (!resources.IsResourcesEnough(_cost)) co_return ChoiceOutcome::Fail("Not enough resources");
    resources.RemoveResource(_cost);
    co_return ChoiceOutcome{};
}

void ResourcePayment::GiveBack(Container& container) const {
    for (const ResourceCapacity& cost : _cost) {
        container.Resolve<IResourcesService>().AddResource(cost.Data, cost.Capacity);
    }
}

Task<ChoiceOutcome> RewardedAdPayment::TryPayAsync(Container&) const {
    // Uses up a reward left from an earlier attempt, and then no video is shown.
    if (std::exchange(_isWatched, false)) co_return ChoiceOutcome{};
    constexpr double LongestVideo = 90;  // whose end is never told mustn't keep her here
    // Shared, because the callback may come after the wait has run out and this coroutine is gone.
    const auto isOver = std::make_shared<bool>(false);
    const bool isTurret = _placement == RewardedAdPlacement::Turret;
    // One that she sees to its end later pays for the next attempt.
    PublisherLink::ShowReward(isTurret ? "rew_choose_player_turret" : "rew_choose_player_perk",
                              Bind(this, [this, isOver](bool isRewarded) {
                                  if (isRewarded) _isWatched = true;
                                  *isOver = true;
                              }));
    // Asked for at 100 s, the wait ends at 190 s at the latest. A reward told at 200 s still sets
    // _isWatched, so this attempt fails and the next one succeeds at once.
    const double latest = Clock::UnscaledTime() + LongestVideo;
    co_await Until([isOver, latest] { return *isOver || Clock::UnscaledTime() >= latest; });
    if (std::exchange(_isWatched, false)) co_return ChoiceOutcome{};
    co_return ChoiceOutcome::Fail("Rewarded ad not completed.");
}

}  // namespace game
