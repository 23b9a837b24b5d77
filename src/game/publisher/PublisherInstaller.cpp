#include "game/publisher/PublisherInstaller.h"

#include "game/economy/currency/ICurrencyAnalyticsReporter.h"
#include "game/publisher/ModuleVersionSender.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/PellmarkAttribution.h"
#include "game/publisher/PellmarkConfig.h"
#include "game/publisher/PellmarkDebug.h"
#include "game/publisher/PellmarkIAPManager.h"
#include "game/publisher/PellmarkOfflineManager.h"
#include "game/publisher/PellmarkPing.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/PellmarkServerManager.h"
#include "game/publisher/PellmarkStartup.h"
#include "game/publisher/PublisherDebugOptions.h"
#include "game/publisher/QuorvelHandler.h"
#include "game/publisher/RemoteProviderInstaller.h"
#include "game/publisher/notifications/InteractiveNotificationsController.h"
#include "game/publisher/notifications/NotificationLaunchTracker.h"
#include "game/publisher/notifications/NotificationsController.h"
#include "game/publisher/promo/CrossPromoAdsManager.h"
#include "game/publisher/promo/CrossPromoEndgameManager.h"
#include "game/publisher/promo/CrossPromoManager.h"

namespace game {

namespace {

class PellmarkCurrencyAnalyticsReporter final : public Object, public ICurrencyAnalyticsReporter {
public:
    void ReportIncome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        if (type == CurrencyAnalyticsType::Soft) QuorvelHandler::SoftIncome(amount, total, place);
        if (type == CurrencyAnalyticsType::Hard) QuorvelHandler::HardIncome(amount, total, place);
    }
    void ReportOutcome(CurrencyAnalyticsType type, int amount, int total, std::string_view place) override {
        if (type == CurrencyAnalyticsType::Soft) QuorvelHandler::SoftOutcome(amount, total, place);
        if (type == CurrencyAnalyticsType::Hard) QuorvelHandler::HardOutcome(amount, total, place);
    }
};

}  // namespace

void PublisherInstaller::Install(Container& container) {
    container.Bind<PellmarkConfig>().Asset<PellmarkConfig>(PellmarkConfig::Key);
    container.Bind<PellmarkRemoteConfig>().ToSelf().Single();
    container.Bind<PellmarkServerManager, IServerTimeSource>().To<PellmarkServerManager>().Single();
    container.Bind<PellmarkPlatformManager>().ToSelf().Single();
    container.Bind<PellmarkPing>().ToSelf().Single();
    container.Bind<PellmarkOfflineManager>().ToSelf().Single();
    container.Bind<PellmarkDebug>().ToSelf().Eager();
    container.Bind<PellmarkAds>().ToSelf().Single();
    container.Bind<PellmarkAttribution>().ToSelf().Single();
    container.Bind<IPurchaseAnalytics>().To<PellmarkIAPManager>().Single();
    container.Bind<ICurrencyAnalyticsReporter>().To<PellmarkCurrencyAnalyticsReporter>().Single();
    container.Install<RemoteProviderInstaller>();
    container.Bind<ICrossPromoAds>().To<CrossPromoAdsManager>().Eager();
    container.Bind<CrossPromoManager>().ToSelf().Eager();
    container.Bind<CrossPromoEndgameManager>().ToSelf().Eager();
    container.Bind<ModuleVersionSender>().ToSelf().Eager();
    container.Bind<NotificationsController>().ToSelf().Eager();
    container.Bind<InteractiveNotificationProxy>().To<InteractiveNotificationsController>().Eager();
    container.Bind<NotificationLaunchTracker>().ToSelf().Eager();
    container.Bind<PublisherDebugOptions>().ToSelf().Eager();
    container.Bind<PellmarkStartup>().ToSelf().Eager();
}

}  // namespace game
