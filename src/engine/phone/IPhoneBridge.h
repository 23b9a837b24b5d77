#pragma once

#include "engine/phone/IAdverts.h"
#include "engine/phone/IStore.h"

namespace engine {

/// What the game asks of the phone's own side.
class IPhoneBridge {
public:
    virtual ~IPhoneBridge() = default;
    /// Begins a session; again after a long time without focus.
    virtual void Start(const std::string& appToken, const std::string& gameId) = 0;
    virtual std::string SessionId() const = 0;
    virtual void SendEvent(const std::string& name, const std::string& json, const std::string& frameRates) = 0;

    virtual std::string InstallStore() const = 0;
    virtual std::string PushToken() const = 0;
    virtual bool IsInstalled(const std::string& package) const = 0;
    /// Else nothing ever is.
    virtual bool SeesInstalls() const { return true; }

    virtual void ShowConsent(Delegate<void(const std::string&)> answer) = 0;
    virtual void ShowRating() = 0;

    virtual void FindAdvertisingId() = 0;
    virtual bool IsFindingAdvertisingId() const = 0;
    virtual std::string AdvertisingId() const = 0;

    virtual void StartSocial() = 0;
    virtual void StartPush() = 0;
    virtual void LevelEnd(int level) = 0;
    virtual void AdRevenue(const AdEvent& paid) = 0;
    virtual void PurchaseRevenue(const PurchaseReport& purchase) = 0;
    /// Goes along with crash reports.
    virtual void CrashKey(const std::string& key, const std::string& value) = 0;
};

}  // namespace engine
