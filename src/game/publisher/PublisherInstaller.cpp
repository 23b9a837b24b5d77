#include "game/publisher/PublisherInstaller.h"

#include "engine/debug/DebugPanel.h"
#include "game/devtools/ICheatService.h"
#include "game/economy/currency/ICurrencyAnalyticsReporter.h"
#include "game/publisher/Pellmark.h"
#include "game/publisher/PellmarkAds.h"
#include "game/publisher/PellmarkConfig.h"
#include "game/publisher/PellmarkDebug.h"
#include "game/publisher/PellmarkOfflineManager.h"
#include "game/publisher/PellmarkPing.h"
#include "game/publisher/PellmarkPlatformManager.h"
#include "game/publisher/PellmarkRemoteConfig.h"
#include "game/publisher/PellmarkServerManager.h"
#include "game/publisher/PellmarkStartup.h"
#include "game/publisher/QuorvelHandler.h"
#include "game/publisher/RemoteProviderInstaller.h"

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

/// A page of the debug panel.
class PublisherDebugOptions final : public Object, public IDisposable {
public:
    explicit PublisherDebugOptions(ICheatService& cheats) : _cheats(cheats) {
        _cheats.RegisterDebugObject(Ref<Object>(this));
    }
    void Dispose() override { _cheats.UnregisterDebugObject(Ref<Object>(this)); }
    void AskConsent() {
        DebugPanel::Hide();  // it would lie over the window
        Pellmark::ShowGDPRPopup();
    }

private:
    ICheatService& _cheats;
};
CALLABLE(PublisherDebugOptions, AskConsent);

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
    container.Bind<ICurrencyAnalyticsReporter>().To<PellmarkCurrencyAnalyticsReporter>().Single();
    container.Install<RemoteProviderInstaller>();
    container.Bind<PublisherDebugOptions>().ToSelf().Eager();
    container.Bind<PellmarkStartup>().ToSelf().Eager();
}

}  // namespace game
