#pragma once

#include "game/messaging/IMessagingService.h"
#include "game/shop/offers/OfferPopupService.h"
#include "game/tasks/ITaskProvider.h"

namespace game {

/// Watches one kind of moment in the game, and asks for an offer then, or holds all of them back. A feature may bind
/// its own.
class IOfferModule {
public:
    virtual ~IOfferModule() = default;
    /// Once, in the start, when the publisher's configuration is there.
    virtual void Initialize() = 0;
};

class BaseOfferModule : public Object, public IOfferModule {
public:
    struct Services : Dependencies {
        OfferPopupService& Offers;
        OfferRemoteConfig& Config;
        OfferSystemGeneralData& Data;
        IMessagingService& Messages;
        ITaskProvider& Tasks;
    };
    explicit BaseOfferModule(const Services& services) : services(services) {}

protected:
    const OfferServiceSettings& Settings() const { return services.Config.Settings(); }
    template <class T>
    void Hear(const Delegate<void(const std::type_identity_t<T>&)>& listener) {
        services.Messages.Subscribe<T>(listener, SubscriptionType::Permanent);
    }

    Services services;
};

/// All of them: the step of the start.
class OfferModules final : public Object {
public:
    OfferModules(All<IOfferModule> modules, OfferRemoteConfig& config)
        : _modules(std::move(modules)), _config(config) {}
    void Initialize();

private:
    All<IOfferModule> _modules;
    OfferRemoteConfig& _config;
};

// Each file binds its own.
void BindBlockerModules(Container& container);
void BindAskedOfferModules(Container& container);
void BindOwnOfferModules(Container& container);
void BindOfferCheats(Container& container);

}  // namespace game
