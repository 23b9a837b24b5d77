/*
 * Decides when an offer comes by itself: after quests, after a long pause, between raid waves, at
 * login, or to sell a game without adverts. Apart from the timer and the direct request for the
 * no-adverts offer, a trigger starts a coroutine that waits for a calm moment and then shows
 * something. Modules built on OwnOfferModule share one way of waiting, in which a newer trigger
 * cancels the older wait. Offers limited to once a day are filtered and marked through the daily
 * blocker service.
 */
#include "game/core/SceneMessages.h"
#include "game/publisher/AdvertEvents.h"
#include "game/publisher/PublisherTuning.h"
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidEvents.h"
#include "game/shop/INoAdsPurchaseLogic.h"
#include "game/shop/OfferBlockers.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/offers/OfferMoments.h"
#include "game/shop/offers/modules/BaseOfferModule.h"
#include "game/tasks/ITask.h"

// Offers that nobody asked for. All of them wait for a calm moment: OfferMoments.h says for which one.

namespace game {
namespace {

/// Those that come once a day, and haven't yet.
std::vector<OfferInfo> NotShownToday(const std::vector<OfferInfo>& offers,
                                     const IDailyOfferShownBlockerService& today) {
    std::vector<OfferInfo> left;
    for (const OfferInfo& offer : offers) {
        if (!today.IsBlockedToday(offer.OfferType)) left.push_back(offer);
    }
    return left;
}

class OwnOfferModule : public BaseOfferModule {
public:
    using BaseOfferModule::BaseOfferModule;

protected:
    /// False when it doesn't come in time, or what led to it is over: the next offer is due, or she leaves.
    Task<bool> Comes(OfferMoment moment) {
        // Each wait takes its own number, and whoever raises _turn later cancels it. If wait 3 is
        // pending and a second call makes _turn 4, the first one returns false and only the second
        // can still succeed.
        const int turn = ++_turn;
        // Counted from the call, so the pause of moment.After is part of it: an After of 2 and a
        // Latest of 10 leave 8 for the calm to come.
        const double latest = Clock::Now(ClockKind::Game) + moment.Latest;
        co_await Seconds(moment.After);
        co_await Until([this, moment, turn, latest] {
            return turn != _turn || services.Offers.IsCalm(moment.Rest) || Clock::Now(ClockKind::Game) > latest;
        });
        // The wait above ends for any of three reasons, so the outcome is asked again: calm at the
        // very deadline still counts, a lost turn doesn't.
        co_return services.Offers.IsCalm(moment.Rest) && turn == _turn;
    }
    // Raises _turn without starting a wait, which cancels the pending one. A module that doesn't
    // call this, such as NoAdsModule, keeps its wait across scenes.
    void EndWithTheScene() {
        Hear<SceneUnloadingMessage>(Bind(this, [this] { ++_turn; }));
    }

private:
    int _turn = 0;
};

/// After certain quests.
class TaskCompletionOfferModule final : public OwnOfferModule {
public:
    using OwnOfferModule::OwnOfferModule;
    void Initialize() override {
        EndWithTheScene();
        services.Tasks.OnTaskComplete.Add(Bind(this, [this](ITask& task, bool isUnseen) {
            const auto& entries = Settings().TaskCompletionEntries.Items;
            const auto entry = std::ranges::find(entries, task.ID(), &TaskOfferEntry::TaskId);
            // A completion that is unseen or has no entry starts nothing, and so doesn't cancel an
            // earlier wait either.
            if (!isUnseen && entry != entries.end()) Offer(*entry).Forget();
        }));
    }

private:
    // Takes the entry by value: the coroutine goes on after the listener has returned, so it needs
    // its own copy rather than a reference into the settings.
    Task<> Offer(TaskOfferEntry entry) {
        if (!co_await Comes(OfferMoments::Quest)) co_return;
        // Only an offer that was shown uses up the count. With a Count of 1 and three types, if
        // the first is refused the second is tried, and once that one is shown the third is
        // skipped.
        int left = entry.Count;
        for (const OfferType offer : entry.OfferTypes) {
            if (left > 0 && services.Offers.ShowOffer(offer, {})) --left;
        }
    }
};

/// Every few quests.
class TasksActivationModule final : public OwnOfferModule {
public:
    using OwnOfferModule::OwnOfferModule;
    void Initialize() override {
        if (!Settings().TasksOffers.HasOffers()) return;
        EndWithTheScene();
        services.Tasks.OnTaskIndexUpdate.Add(Bind(this, [this] {
            if (IsDue(Settings().TasksOffers)) Offer().Forget();
        }));
    }

private:
    Task<> Offer() {
        const TasksOffersSettings& settings = Settings().TasksOffers;
        // The cooldown is checked after the wait, so it holds for the moment of showing and not
        // for that of the trigger.
        if (!co_await Comes(OfferMoments::Quest) || !services.Data.IsTimePassed(settings.OffersCooldown)) co_return;
        services.Offers.ShowRandomOffer(settings.PropositionInfo);
    }
    // Counts index updates from the start quest on. With StartTask 5, TasksCooldown 3 and
    // ShowOnStartTask, quest 5 is due without being counted, then 8 and 11. Without
    // ShowOnStartTask quest 5 counts as the first, so 7 is due. A cooldown of 0 or less leaves at
    // most the start quest.
    bool IsDue(const TasksOffersSettings& settings) {
        const int task = services.Tasks.GlobalTaskIndex();
        if (task < settings.StartTask) return false;
        if (task == settings.StartTask && settings.ShowOnStartTask) return true;
        if (settings.TasksCooldown <= 0 || ++_tasksPassed < settings.TasksCooldown) return false;
        // Starts over when an offer is due, not when it is shown: if the wait comes to nothing, a
        // full cooldown must pass again.
        _tasksPassed = 0;
        return true;
    }

    int _tasksPassed = 0;
};

/// When none has come for a long time.
class TimeActivationModule final : public BaseOfferModule {
public:
    using BaseOfferModule::BaseOfferModule;
    void Initialize() override {
        constexpr double SecondsBetweenLooks = 2;
        if (!Settings().TimerOffers.HasOffers()) return;
        Every(SecondsBetweenLooks, Bind<&TimeActivationModule::Look>(this));
    }

private:
    void Look() {
        const TimerOffersSettings& settings = Settings().TimerOffers;
        if (services.Tasks.GlobalTaskIndex() < settings.StartTask) return;
        // The longer of the two pauses decides: with an OffersCooldown of 60 and an OfferTimer of
        // 300 it asks for 300.
        if (!services.Data.IsTimePassed(std::max(settings.OffersCooldown, settings.OfferTimer))) return;
        // Nothing waits here. If it isn't calm, the next look simply asks again.
        if (services.Offers.IsCalm(OfferMoments::AnyTime.Rest))
            services.Offers.ShowRandomOffer(settings.PropositionInfo);
    }
};

/// Between two waves of a defense raid, once in each.
class TowerDefenseRaidOfferModule final : public OwnOfferModule {
public:
    TowerDefenseRaidOfferModule(const Services& services, IDailyOfferShownBlockerService& today)
        : OwnOfferModule(services), _today(today) {}
    void Initialize() override {
        EndWithTheScene();
        Hear<TDWaveCompletedBroadcast>(Bind<&TowerDefenseRaidOfferModule::CountWave>(this));
        // EndWithTheScene only cancels the wait. The count and the flag need their own reset, or a
        // raid left after one wave would pass it on to the next.
        Hear<SceneUnloadingMessage>(Bind(this, [this] {
            _wavesCompleted = 0;
            _isShownThisScene = false;
        }));
    }

private:
    void CountWave() {
        constexpr int WavesRequired = 2;
        // The first completed wave only counts, the second is due and the count starts over, so a
        // failed try is repeated two waves later. Once an offer was shown, waves aren't even
        // counted until the scene goes.
        if (_isShownThisScene || ++_wavesCompleted < WavesRequired) return;
        _wavesCompleted = 0;
        Offer().Forget();
    }
    Task<> Offer() {
        const OfferSettings& settings = Settings().TDRaidEnterOffers;
        if (!co_await Comes(OfferMoments::Wave) || !settings.IsActive) co_return;
        std::vector<OfferInfo> offers = NotShownToday(settings.PropositionInfo, _today);
        // Filtered before the draw, so that chance can't fall on an offer that couldn't be shown
        // and waste the moment.
        std::erase_if(offers,
                      [this](const OfferInfo& offer) { return !services.Offers.IsOfferValid(offer.OfferType); });
        const std::optional<OfferInfo> chosen = Random::Shared().Pick(offers);
        if (!chosen || !services.Offers.ShowOffer(chosen->OfferType, {})) co_return;
        // Marked only after ShowOffer has agreed: a refused offer stays available today, and the
        // scene may try again.
        _today.MarkShown(chosen->OfferType);
        _isShownThisScene = true;
    }

    IDailyOfferShownBlockerService& _today;
    int _wavesCompleted = 0;
    bool _isShownThisScene = false;
};

/// At the first start of a day: at home, once she has looked after what waited for her.
class LoginModule final : public BaseOfferModule {
public:
    LoginModule(const Services& services, IDailyOfferShownBlockerService& today, RaidSessionController& raids)
        : BaseOfferModule(services), _today(today), _raids(raids) {}
    void Initialize() override {
        if (Settings().LoginOffers.IsActive) Offer().Forget();
    }

private:
    Task<> Offer() {
        co_await Until([this] { return services.Data.IsNotBlocked(); });
        const LoginOffersSettings& settings = Settings().LoginOffers;
        // Asked once, after the blockers are gone. Below the start quest the coroutine ends, and
        // nothing starts it again in this run.
        if (services.Tasks.GlobalTaskIndex() < settings.StartTask) co_return;
        const OfferMoment moment = OfferMoments::FirstOfTheDay;
        co_await Seconds(moment.After);
        // Unlike Comes this has no deadline and no turn: it outlasts raids and changes of scene
        // until the moment is right.
        co_await Until([this, moment] { return !_raids.IsOnRaid() && services.Offers.IsCalm(moment.Rest); });
        // The guaranteed offers don't go through the daily filter and are asked for in their full
        // number.
        services.Offers.ShowCount(settings.GuaranteedPropositionInfo,
                                  static_cast<int>(settings.GuaranteedPropositionInfo.size()));
        const std::vector<OfferInfo> offers = NotShownToday(settings.PropositionInfo, _today);
        // Marks every candidate, not just those that get shown: with four left and a
        // ShowOffersCount of 2, all four are done for today.
        for (const OfferInfo& offer : offers) _today.MarkShown(offer.OfferType);
        services.Offers.ShowCount(offers, settings.ShowOffersCount);
    }

    IDailyOfferShownBlockerService& _today;
    RaidSessionController& _raids;
};

/// A game without adverts: to who has just seen her first one, or is far enough, and to who asks for it.
class NoAdsModule final : public OwnOfferModule {
public:
    NoAdsModule(const Services& services, INoAdsPurchaseLogic& logic) : OwnOfferModule(services), _logic(logic) {}
    void Initialize() override {
        // A direct request doesn't wait for calm, and it is still heard after the automatic offer
        // has had its turn.
        Hear<NoAdsOfferRequestEvent>(Bind<&NoAdsModule::Offer>(this));
        const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
        if (remote.IsNoAdsAfterFirstInter) {
            _untilOffered.Hear<AdvertEvents::AskNoAdsShow>(Bind<&NoAdsModule::OfferOnce>(this));
        } else if (services.Tasks.GlobalTaskIndex() <= remote.NoAdsAsOfferShowAfterLevel) {
            // With a limit of 10, a start at quest 8 lets 9 and 10 pass and offers at 11. A start
            // at 11 adds no listener at all.
            _untilOffered.Add(services.Tasks.OnTaskIndexUpdateTo,
                              Bind(this, [this, last = remote.NoAdsAsOfferShowAfterLevel](int task) {
                                  if (task > last) OfferOnce();
                              }));
        }
    }

private:
    void OfferOnce() {
        // Cleared before the wait, so a further trigger can neither repeat the offer nor take the
        // turn from it. If calm doesn't come in time, there is no second automatic try in this
        // run.
        _untilOffered.Clear();
        OfferWhenCalm().Forget();
    }
    Task<> OfferWhenCalm() {
        if (co_await Comes(OfferMoments::AnyTime)) Offer();
    }
    void Offer() {
        // The window is shown before asking whether it was shown earlier. It can therefore open
        // many times, while the mark and the message come only with the first.
        if (!_logic.IsAnyNoAdsAvailable() || !services.Offers.ShowNoAdsOffer() || _logic.IsNoAdsOfferShown()) return;
        _logic.MarkNoAdsOfferShown();
        services.Messages.Publish(NoAdsOfferShownMessage{});
    }

    INoAdsPurchaseLogic& _logic;
    Subscriptions _untilOffered;
};

}  // namespace

void BindOwnOfferModules(Container& container) {
    container.Bind<IOfferModule>().To<TaskCompletionOfferModule>().Single();
    container.Bind<IOfferModule>().To<TasksActivationModule>().Single();
    container.Bind<IOfferModule>().To<NoAdsModule>().Single();
    container.Bind<IOfferModule>().To<TowerDefenseRaidOfferModule>().Single();
    container.Bind<IOfferModule>().To<LoginModule>().Single();
    container.Bind<IOfferModule>().To<TimeActivationModule>().Single();
}

}  // namespace game
