#pragma once

#include "engine/objects/Object.h"
#include "engine/phone/IAttribution.h"
#include "engine/phone/IHaptics.h"
#include "engine/phone/IPhoneBridge.h"
#include "engine/phone/IWebView.h"

namespace engine {

// What stands in for the phone where there is none. Whoever waits for an answer has it in the next frame, without a
// network too: the game's start waits for some of them without a time limit.

class DesktopHaptics final : public Object, public IHaptics {
public:
    bool Enabled() const override { return _enabled; }
    void SetEnabled(bool enabled) override { _enabled = enabled; }
    void Play(Haptic) override {}

private:
    bool _enabled = true;
};

class DesktopWebView final : public Object, public IWebView {
public:
    bool IsAvailable() const override { return false; }
    void Open(const std::string&, Borders) override {}
    void Run(const std::string&) override {}
    void Close() override {}
};

/// Nobody was sent by an advert.
class DesktopAttribution final : public Object, public IAttribution {
public:
    void SetParameter(const std::string& name, const std::string& value) override;
    void Start(const AttributionConfig& config) override;
    void AskId(Delegate<void(const std::string&)> answer) override;
    void AskAttribution(Delegate<void(const std::optional<Attribution>&)> answer) override;
    void Track(const std::string& token, const TrackedParameters& parameters, const std::optional<StorePrice>& revenue,
               const std::string& transactionId) override;
    void TrackAdRevenue(const AdEvent& paid, int impressions) override;
};

class DesktopPhoneBridge final : public Object, public IPhoneBridge {
public:
    void Start(const std::string& appToken, const std::string& gameId) override;
    std::string SessionId() const override { return _sessionId; }
    void SendEvent(const std::string& name, const std::string& json, const std::string& frameRates) override;
    std::string InstallStore() const override { return "desktop"; }
    std::string PushToken() const override { return {}; }
    /// Only those of which a trial says so.
    bool IsInstalled(const std::string& package) const override;
    bool SeesInstalls() const override { return false; }
    /// For good: the machine keeps it, whatever becomes of this game.
    static void Install(const std::string& package);
    void ShowConsent(Delegate<void(const std::string&)> answer) override;
    void ShowRating() override {}
    void FindAdvertisingId() override {}
    bool IsFindingAdvertisingId() const override { return false; }
    std::string AdvertisingId() const override { return "00000000-0000-0000-0000-000000000000"; }
    void StartSocial() override {}
    void StartPush() override {}
    void LevelEnd(int) override {}
    void AdRevenue(const AdEvent&) override {}
    void PurchaseRevenue(const PurchaseReport&) override {}
    void CrashKey(const std::string&, const std::string&) override {}

private:
    std::string _sessionId;
};

}  // namespace engine
