#pragma once

#include "game/publisher/AdvertBanner.h"
#include "game/publisher/AdvertLoader.h"
#include "game/publisher/InterstitialTimes.h"
#include "game/publisher/PublisherRemoteJSONConfig.h"

namespace game {

class PauseService;

/// Adverts that fill the screen come one at a time, while the next ones load. The game waits behind them, silent. Where
/// no network has one, one for another game of the house stands in.
class PublisherAds final : public Object {
public:
    explicit PublisherAds(IAdverts& adverts);
    ~PublisherAds() override;
    /// There are no adverts of a kind that has no unit.
    void Init(const PublisherAdsInternals& units);
    /// None before the game has its services.
    static Ref<PublisherAds> Current();

    /// False on a desktop, where they pay at once.
    bool CanBeSeen() const { return _adverts.CanBeSeen(); }
    bool IsRewardedAvailable(std::string_view placement) const;
    /// Answers once, never within the call: whether a reward was earned.
    void ShowRewarded(std::string_view placement, Delegate<void(bool)> onResult);

    /// Also asks whether it is time for one.
    bool IsInterstitialAvailable(std::string_view placement) const;
    /// False when it can't be shown now: then nobody is called. Else the end is told once, never within the call.
    bool ShowInterstitial(std::string_view placement, const Delegate<void()>& onClosed);
    /// One fills the screen, or is about to.
    bool IsShowing() const { return _shown.has_value(); }
    /// As if one had just ended.
    void ResetInterstitialTimer() { _times.Restart(); }

    void ShowBanner();
    void HideBanner() { _banner->Hide(); }
    bool IsBannerShowing() const { return _banner->IsShowing(); }
    /// Whether its advert changes while it is shown.
    void SetBannerRefresh(bool on) { _banner->SetRefresh(on); }
    /// A game without adverts that has them again: what was never set up is now.
    void SetUpInterruptions();

private:
    struct Shown {
        AdKind Kind = AdKind::Rewarded;
        Delegate<void(bool)> OnResult = {};
        bool IsOther = false;  // for another game of the house
        bool HadBanner = false;
    };
    Task<> Begin();
    /// There is nothing to see, so she needn't wait for the next one either.
    bool PaysAtOnce(std::string_view placement) const;
    bool IsTimeFor(std::string_view placement) const;
    AdvertLoader& Loader(AdKind kind) const { return kind == AdKind::Rewarded ? *_rewarded : *_interstitial; }

    void Show(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult);
    /// Else it counts as failed.
    void WaitForWord(double seconds);
    void HandleEvent(const AdEvent& event);
    void HandleStep(AdStep step);
    void End(AdStep step);
    void ShowOther(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult);
    void EndOther(bool isEarned);
    void HoldGame();
    void ReleaseGame();

    IAdverts& _adverts;
    PublisherAdsInternals _units;
    bool _hasBegun = false;
    Ptr<AdvertLoader> _rewarded;
    Ptr<AdvertLoader> _interstitial;
    Ptr<AdvertBanner> _banner;
    InterstitialTimes _times;
    std::optional<Shown> _shown;
    std::map<AdKind, std::string> _placements;  // of the last ones, of which the networks tell until long after
    TimerHandle _patience;
    Ptr<Object> _silence;
    Ref<PauseService> _pause;
};

}  // namespace game
