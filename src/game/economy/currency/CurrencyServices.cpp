/*
 * Starts the currency services. Each Initialize loads its configuration and makes a Currency for
 * each resource named there, with a delegate that turns the store's updates into that currency's
 * own message. The prefetch may run first, but Initialize must run before anybody uses a service,
 * since the Currency pointers are null until then.
 */
#include "game/economy/currency/CurrencyServices.h"

#include "game/assets/SOLoader.h"
#include "game/economy/currency/CurrencyConfigs.h"
#include "game/economy/currency/CurrencyMessages.h"
#include "game/messaging/IMessagingService.h"

namespace game {

REGISTER_TYPE(GemCurrencyConfig);
REGISTER_TYPE(SoftCurrencyConfig);
REGISTER_TYPE(GachaCurrencyConfig);

void GemCurrencyService::Initialize() {
    const auto announce =
        Bind([](IMessagingService& messages, int count) { messages.Publish(GemsChangedMessage{count}); });
    // A missing configuration ends the start here, before a Currency is made.
    const auto config = _services.Loader.LoadOrThrow<GemCurrencyConfig>();
    // Gems are reported to analytics as Hard; coins, below, as Soft.
    _gems = New<Currency>(_services, config->Gems, announce, CurrencyAnalyticsType::Hard);
}

void SoftCurrencyService::Initialize() {
    const auto announce =
        Bind([](IMessagingService& messages, int count) { messages.Publish(SoftCurrencyChangedMessage{count}); });
    const auto config = _services.Loader.LoadOrThrow<SoftCurrencyConfig>();
    _coins = New<Currency>(_services, config->Coins, announce, CurrencyAnalyticsType::Soft);
}

void GachaCurrencyService::Initialize() {
    const auto make = [this](const Ptr<ResourceData>& data, GachaResourceType type) {
        // The type is captured by value because the delegate outlives this call. No analytics type
        // is passed, so the default None keeps gacha resources out of the reports.
        return New<Currency>(_services, data, Bind([type](IMessagingService& messages, int count) {
                                 messages.Publish(GachaCurrencyChangedMessage{type, count});
                             }));
    };
    const auto config = _services.Loader.LoadOrThrow<GachaCurrencyConfig>();
    // Each field must be paired with its own type, or listeners would take the count of one token
    // for that of another.
    _basic = make(config->BasicDrawTokens, GachaResourceType::BasicDrawToken);
    _advanced = make(config->AdvancedDrawTokens, GachaResourceType::AdvancedDrawToken);
    _premium = make(config->PremiumDrawTokens, GachaResourceType::PremiumDrawToken);
    _coins = make(config->GachaCoins, GachaResourceType::GachaCoins);
}

CurrencyServicesInitializer::CurrencyServicesInitializer(ISOLoader& loader, IGemCurrencyService& gemCurrencyService,
                                                         ISoftCurrencyService& softCurrencyService,
                                                         IGachaCurrencyService& gachaCurrencyService)
    : _loader(loader),
      _gemCurrencyService(gemCurrencyService),
      _softCurrencyService(softCurrencyService),
      _gachaCurrencyService(gachaCurrencyService) {}

Task<> CurrencyServicesInitializer::PrefetchConfigsAsync() {
    // The three loads run side by side, and the returned task is done when the last one is.
    return WhenAll(_loader.LoadAsync<GemCurrencyConfig>(GemCurrencyConfig::ConfigKey),
                   _loader.LoadAsync<SoftCurrencyConfig>(SoftCurrencyConfig::ConfigKey),
                   _loader.LoadAsync<GachaCurrencyConfig>(GachaCurrencyConfig::ConfigKey));
}

void CurrencyServicesInitializer::Initialize() {
    // None of the three reads another while starting, so their order among themselves is free.
    _gemCurrencyService.Initialize();
    _softCurrencyService.Initialize();
    _gachaCurrencyService.Initialize();
}

}  // namespace game
