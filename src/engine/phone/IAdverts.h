#pragma once

#include "engine/data/Enum.h"
#include "engine/events/Event.h"
#include "engine/math/Color.h"

namespace engine {

enum class AdKind { Rewarded, Interstitial, Banner };
REFLECT_ENUM(AdKind, Rewarded, Interstitial, Banner)
enum class AdStep { Loaded, LoadFailed, Displayed, DisplayFailed, Hidden, Clicked, Paid, Rewarded };
REFLECT_ENUM(AdStep, Loaded, LoadFailed, Displayed, DisplayFailed, Hidden, Clicked, Paid, Rewarded)

struct AdNetwork {
    std::string Name;
    std::string AdapterVersion;
    std::string SdkVersion;
};

/// How one network answered when it was asked for an advert.
struct AdResponse {
    std::string Network;
    std::string State;
    int LatencyMs = 0;
    int ErrorCode = 0;
    std::string Error;
};
struct AdWaterfall {
    std::string Name;
    int LatencyMs = 0;
    std::vector<AdResponse> Responses;
};

struct AdEvent {
    AdStep Step = AdStep::Loaded;
    AdKind Kind = AdKind::Rewarded;
    std::string Unit;
    std::string Network;
    std::string NetworkPlacement;
    std::string Placement;
    std::string Creative;
    std::string Format;
    double Revenue = 0;  // US dollars
    std::string Error;
    AdWaterfall Waterfall;
};

/// Adverts of all networks. Nothing is answered inside a call, and an answer may take minutes. "Rewarded" may come
/// before or after "hidden": whoever shows one answers his own caller once.
class IAdverts {
public:
    virtual ~IAdverts() = default;
    virtual void Start() = 0;
    virtual bool IsStarted() const = 0;
    /// False where there is nothing to see: a rewarded advert pays at once, and no other ever comes.
    virtual bool CanBeSeen() const { return true; }
    virtual std::vector<AdNetwork> Networks() const = 0;
    virtual void OpenDebugger() = 0;
    virtual void SetVerbose(bool verbose) = 0;

    // Rewarded adverts and interstitials
    virtual void Load(AdKind kind, const std::string& unit) = 0;
    virtual bool IsReady(AdKind kind, const std::string& unit) const = 0;
    virtual void Show(AdKind kind, const std::string& unit, const std::string& placement) = 0;

    virtual void CreateBanner(const std::string& unit, Color background) = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void DestroyBanner() = 0;
    virtual void SetBannerBackground(Color color) = 0;
    virtual void SetBannerRefresh(bool on) = 0;

    virtual bool NeedsConsent() const = 0;
    virtual void ShowConsent(Delegate<void()> whenDone) = 0;
    virtual void SetConsent(bool given) = 0;

    Event<> OnStarted;
    Event<const AdEvent&> OnEvent;
};

}  // namespace engine
