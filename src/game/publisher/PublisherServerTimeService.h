#pragma once

#include "game/economy/timers/IServerTimeService.h"
#include "game/publisher/PublisherLogger.h"

namespace game {

class IAppStatusService;
class IServerTimeSource;

/// What testers switch from afar.
struct ServerTimeRemoteData {
    bool QA_UseLocalTime = false;
    bool QA_LogAllTimeUpdates = false;
    REFLECT(ServerTimeRemoteData, QA_UseLocalTime, QA_LogAllTimeUpdates)
};

/// Asks the server at the start, when the player comes back to the game, when somebody wants to be sure, and a quarter
/// of an hour after the last time.
class PublisherServerTimeService final : public Object, public IServerTimeService {
public:
    PublisherServerTimeService(IAppStatusService& appStatusService, Optional<IServerTimeSource> source);

    DateTime CurrentInterpolatedServerTime() const override;
    IReactiveField<bool>& IsInitialized() override { return _isInitialized; }
    IReactiveField<bool>& IsTimerValid() override { return _isValid; }
    IReactiveField<DateTime>& OnServerTimeUpdated() override { return _onDateTimeUpdated; }
    Task<DateTime> UpdateServerTime() override;
    void Initialize() override;
    void SwitchToLocal() override { _isLocal = true; }
    void SwitchToServer() override { _isLocal = false; }
    void AddOneHour() override { _cheatAdditionalTime += TimeSpan::FromHours(1); }
    void AddOneDay() override { _cheatAdditionalTime += TimeSpan::FromDays(1); }
    void AddOneMinute() override { _cheatAdditionalTime += TimeSpan::FromMinutes(1); }

private:
    Task<> InitializeAsync();
    Task<> RefreshNowAndThen();
    /// False when there was no answer, or another refresh is running.
    Task<bool> ForceUpdateTime();
    Task<std::optional<DateTime>> RequestTime();
    void SetValid(bool isValid);
    void HandleFocusGain();
    void ForgetLastAttempt();
    TimeSpan SinceLastAttempt() const;
    void LogUpdate(const ILogger::BuildString& text) const;

    IAppStatusService& _appStatusService;
    Ref<IServerTimeSource> _source;
    CustomLogger _logger{"[Server time log] "};
    std::optional<ServerTimeRemoteData> _remoteData;  // none until the initialisation read it
    bool _isInitializing = false;
    bool _isLocal = false;
    bool _isForcingUpdate = false;
    TimeSpan _aheadOfDevice;  // how far the server's time is ahead of the device's
    TimeSpan _cheatAdditionalTime;
    DateTime _lastAttempt;  // by the device
    ReactiveField<bool> _isInitialized{false};
    ReactiveField<bool> _isValid{false};
    ReactiveField<DateTime> _onDateTimeUpdated;
};

class ServerTimeServiceProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
