/*
 * Enters the publisher layer's services into the container, and links the economy's currency
 * reports to PublisherLink. Services that must be at work without anyone asking for them are bound
 * Eager, the others Single. A new service that only listens or registers itself belongs with the
 * Eager ones.
 */
#include "game/publisher/PublisherInstaller.h"

#include "game/economy/currency/ICurrencyAnalyticsReporter.h"
#include "game/publisher/ModuleVersionSender.h"
#include "game/publisher/PublisherAds.h"
#include "game/publisher/PublisherAttribution.h"
#include "game/publisher/PublisherConfig.h"
#include "game/publisher/PublisherDebug.h"
#include "game/publisher/PublisherDebugOptions.h"
#include "game/publisher/PublisherIAPManager.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherOfflineManager.h"
#include "game/publisher/PublisherPing.h"
#include "game/publisher/PublisherPlatformManager.h"
#include "game/publisher/PublisherRemoteConfig.h"
#include "game/publisher/PublisherServerManager.h"
#include "game/publisher/PublisherStartup.h"
#include "game/publisher/RemoteProviderInstaller.h"
#include "game/publisher/notifications/InteractiveNotificationsController.h"
#include "game/publisher/notifications/NotificationLaunchTracker.h"
#include "game/publisher/notifications/NotificationsController.h"
#include "game/publisher/promo/CrossPromoAdsManager.h"
#include "game/publisher/promo/CrossPromoEndgameManager.h"
#include "game/publisher/promo/CrossPromoManager.h"

namespace game {

namespace {

// Stands between the economy and PublisherLink, so that code which moves currency needs to know
// only ICurrencyAnalyticsReporter. It holds no state and sorts by currency type alone; amount,
// total and place go on unchanged.
class PublisherCurrencyAnalyticsReporter final : public Object, public ICurrencyAnalyticsReporter {
public:
    // A type that is neither Soft nor Hard matches no test and goes unreported.
    void ReportIncome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        if (type == CurrencyAnalyticsType::Soft) PublisherLink::SoftIncome(amount, total, place);
        if (type == CurrencyAnalyticsType::Hard) PublisherLink::HardIncome(amount, total, place);
    }
    // The direction lies in the method called, not in a sign: a Hard outcome with amount 30 and
    // total 70 goes on as HardOutcome(30, 70, place).
    void ReportOutcome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        if (type == CurrencyAnalyticsType::Soft) PublisherLink::SoftOutcome(amount, total, place);
        if (type == CurrencyAnalyticsType::Hard) PublisherLink::HardOutcome(amount, total, place);
    }
};

}  // namespace

void PublisherInstaller::Install(Container& container) {
    // Comes from an asset under its key, where the services below are classes for the container to
    // build.
    container.Bind<PublisherConfig>().Asset<PublisherConfig>(PublisherConfig::Key);
    container.Bind<PublisherRemoteConfig>().ToSelf().Single();
    // Both types lead to the same manager, so whoever needs just the time can ask for
    // IServerTimeSource. Two separate bindings could end in two managers.
    container.Bind<PublisherServerManager, IServerTimeSource>().To<PublisherServerManager>().Single();
    container.Bind<PublisherPlatformManager>().ToSelf().Single();
    container.Bind<PublisherPing>().ToSelf().Single();
    container.Bind<PublisherOfflineManager>().ToSelf().Single();
    container.Bind<PublisherDebug>().ToSelf().Eager();
    container.Bind<PublisherAds>().ToSelf().Single();
    container.Bind<PublisherAttribution>().ToSelf().Single();
    // Bound by its interface alone: purchases are reported without knowledge of the class behind
    // it.
    container.Bind<IPurchaseAnalytics>().To<PublisherIAPManager>().Single();
    container.Bind<ICurrencyAnalyticsReporter>().To<PublisherCurrencyAnalyticsReporter>().Single();
    container.Install<RemoteProviderInstaller>();
    container.Bind<ICrossPromoAds>().To<CrossPromoAdsManager>().Eager();
    container.Bind<CrossPromoManager>().ToSelf().Eager();
    container.Bind<CrossPromoEndgameManager>().ToSelf().Eager();
    container.Bind<ModuleVersionSender>().ToSelf().Eager();
    container.Bind<NotificationsController>().ToSelf().Eager();
    container.Bind<InteractiveNotificationProxy>().To<InteractiveNotificationsController>().Eager();
    container.Bind<NotificationLaunchTracker>().ToSelf().Eager();
    // Its constructor puts the page into the debug panel. No service has to ask for it, so without
    // Eager the page could be missing.
    container.Bind<PublisherDebugOptions>().ToSelf().Eager();
    container.Bind<PublisherStartup>().ToSelf().Eager();
}

}  // namespace game
