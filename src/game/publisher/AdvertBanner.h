#pragma once

#include "engine/phone/IAdverts.h"

namespace game {

class ICrossPromoAds;

/// The strip with an advert at the lower edge. Where the networks have none, one for another game of the house stands
/// in.
class AdvertBanner final : public Object {
public:
    explicit AdvertBanner(IAdverts& adverts) : _adverts(adverts) {}
    ~AdvertBanner() override;

    /// Makes it, once, and shows it if that was wanted already.
    void Begin(const std::string& unit);
    bool HasBegun() const { return _hasBegun; }
    void Show();
    void Hide();
    /// It is meant to be seen.
    bool IsShowing() const { return _isShowing; }
    void SetRefresh(bool on);
    void HandleEvent(const AdEvent& event);

private:
    void Create();
    void ShowOwn();
    void Follow();
    void StandIn();
    void EndStandIn();

    IAdverts& _adverts;
    std::string _unit;
    bool _hasBegun = false;
    bool _isCreated = false;
    bool _isWanted = false;  // before it has begun
    bool _isShowing = false;
    bool _hasStandIn = false;
    std::optional<AdStep> _lastLoad;  // how it ended
    TimerHandle _retry;
};

}  // namespace game
