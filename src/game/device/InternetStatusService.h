#pragma once

#include "engine/http/HttpClient.h"
#include "game/device/IInternetStatusService.h"

namespace game {

class IAppStatusService;

/// A page that answers whoever is really online, or HttpClient::DeviceNetwork, which asks nobody outside.
struct HttpPingTarget {
    std::string Url;
    std::string Method = "GET";           // or HEAD
    std::vector<int> SuccessStatusCodes;  // none: 200 to 299
    int OverrideTimeoutSeconds = 0;       // 0: that of all
    REFLECT(HttpPingTarget, Url, Method, SuccessStatusCodes, OverrideTimeoutSeconds)

    bool IsSuccessCode(int code) const;
    HttpRequest BuildRequest() const;
};

class InternetStatusServiceConfig final : public Asset {
public:
    static constexpr std::string_view ConfigKey = "Configs/InternetStatusServiceConfig";

    float CheckInterval = 3;  // seconds
    int PingTimeout = 3;      // seconds
    int FailuresBeforeOffline = 2;
    std::vector<HttpPingTarget> PingTargets;
    DECLARE_REFLECTION(InternetStatusServiceConfig)
};

/// Asks several pages at once, every few seconds and whenever the player comes back to the game. One answer is enough.
class InternetStatusService final : public Object, public IInternetStatusService, public IDisposable {
public:
    InternetStatusService(IAppStatusService& appStatus, ISOLoader& loader, HttpClient& http)
        : _appStatus(appStatus), _loader(loader), _http(http) {}

    bool IsConnected() const override { return _isConnected; }
    void Initialize() override;
    void Dispose() override;

private:
    Task<> MonitorAsync();
    Task<> CheckOnceAsync();
    Task<bool> PingAnyAsync(CancelToken token);
    Task<bool> PingOneAsync(HttpPingTarget target, CancelSource any);
    void Take(bool isOnline);

    IAppStatusService& _appStatus;
    ISOLoader& _loader;
    HttpClient& _http;
    Ptr<InternetStatusServiceConfig> _config;
    Subscriptions _subscriptions;
    CancelSource _life;
    CancelSource _check;  // of the latest one: an older check is broken off
    int _consecutiveFailures = 0;
    bool _isConnected = true;
};

class InternetStatusServiceInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
