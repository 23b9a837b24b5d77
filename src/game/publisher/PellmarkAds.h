#pragma once

#include "engine/phone/IAdverts.h"
#include "game/publisher/PellmarkRemoteJSONConfig.h"

namespace game {

/// Adverts that fill the screen come one at a time, while the next ones load. The banner lies below the game.
class PellmarkAds final : public Object {
public:
    explicit PellmarkAds(IAdverts& adverts);
    /// There are no adverts of a kind that has no unit.
    void Init(const PellmarkAdsInternals& units);
    /// None before the game has its services.
    static Ref<PellmarkAds> Current();

    /// Of a rewarded video or an interstitial.
    bool IsAvailable(AdKind kind) const;
    /// Answers once, never within the call: whether a reward was earned.
    void Show(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult);

    void ShowBanner();
    void HideBanner();

private:
    const std::string& UnitOf(AdKind kind) const;
    void LoadAll();
    void Load(AdKind kind);
    void HandleEvent(const AdEvent& event);
    void Answer(bool isEarned);

    IAdverts& _adverts;
    PellmarkAdsInternals _units;
    std::optional<AdKind> _shown;
    Delegate<void(bool)> _onResult;
    bool _hasBanner = false;
};

}  // namespace game
