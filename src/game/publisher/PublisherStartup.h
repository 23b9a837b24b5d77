#pragma once

#include "engine/time/Stopwatch.h"

namespace game {

class IAppStatusService;
class PublisherAds;
class PublisherAttribution;
class PublisherConfig;
class PublisherOfflineManager;
class PublisherPing;
class PublisherRemoteConfig;

/// Brings up the publisher layer, while the game reads its own files behind the curtain. `PublisherSdk::initialized`
/// tells its end; the game's start waits for that, so it ends whatever the phone and the network do.
class PublisherStartup final : public Object {
public:
    struct Services : Dependencies {
        IPhoneBridge& Bridge;
        Device& Phone;
        const ApplicationInfo& Application;
        const PublisherConfig& Config;
        PublisherRemoteConfig& RemoteConfig;
        PublisherAds& Adverts;
        PublisherAttribution& Attribution;
        PublisherPing& Ping;
        PublisherOfflineManager& OfflineTime;
        IAppStatusService& AppStatus;
    };
    explicit PublisherStartup(Services services);
    ~PublisherStartup() override;

private:
    Task<> Run();
    Task<> InitRoutine();
    Task<> AskConsent();
    Task<> FindAdvertisingId();
    void StartSession();
    void Report() const;
    void HandleUnfocus();
    void HandleFocus();

    Services _services;
    Stopwatch _stopwatch;
    bool _hasConsentAnswer = false;
    std::optional<DateTime> _leftAt;
};

}  // namespace game
