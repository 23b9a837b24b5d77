#pragma once

#include "engine/time/Stopwatch.h"

namespace game {

class IAppStatusService;
class PellmarkAds;
class PellmarkAttribution;
class PellmarkConfig;
class PellmarkOfflineManager;
class PellmarkPing;
class PellmarkRemoteConfig;

/// Brings up the publisher layer, while the game reads its own files behind the curtain. `Pellmark::initialized` tells
/// its end; the game's start waits for that, so it ends whatever the phone and the network do.
class PellmarkStartup final : public Object {
public:
    struct Services : Dependencies {
        IPhoneBridge& Bridge;
        Device& Phone;
        const ApplicationInfo& Application;
        const PellmarkConfig& Config;
        PellmarkRemoteConfig& RemoteConfig;
        PellmarkAds& Adverts;
        PellmarkAttribution& Attribution;
        PellmarkPing& Ping;
        PellmarkOfflineManager& OfflineTime;
        IAppStatusService& AppStatus;
    };
    explicit PellmarkStartup(Services services);
    ~PellmarkStartup() override;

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
