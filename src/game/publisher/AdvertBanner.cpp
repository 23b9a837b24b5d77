#include "game/publisher/AdvertBanner.h"

#include "game/publisher/AdvertReports.h"
#include "game/publisher/ICrossPromoAds.h"

namespace game {

namespace {

constexpr double SecondsUntilRetry = 30;

Ref<ICrossPromoAds> Others() { return ProjectContainer().TryResolve<ICrossPromoAds>(); }
bool IsTrial() {
    const Ref<ICrossPromoAds> others = Others();
    return others && others->IsTestMode();
}

}  // namespace

void AdvertBanner::Begin(const std::string& unit) {
    if (std::exchange(_hasBegun, true) || unit.empty()) return;
    _unit = unit;
    if (!IsTrial()) Create();
    AdvertReports::Step(AdKind::Banner, "init");
    if (std::exchange(_isWanted, false)) Show();
}
void AdvertBanner::Create() {
    if (!std::exchange(_isCreated, true)) _adverts.CreateBanner(_unit, Color::White);
}

void AdvertBanner::Show() {
    _isWanted = _unit.empty();
    if (_isWanted || std::exchange(_isShowing, true)) return;
    AdvertReports::Step(AdKind::Banner, "start");
    if (IsTrial()) {
        StandIn();
    } else {
        ShowOwn();
    }
}
void AdvertBanner::ShowOwn() {
    Create();
    _adverts.ShowBanner();
}

void AdvertBanner::Hide() {
    _isWanted = false;
    if (!std::exchange(_isShowing, false)) return;
    AdvertReports::Step(AdKind::Banner, "hide");
    _retry.Cancel();
    EndStandIn();
    if (_isCreated) _adverts.HideBanner();
}

void AdvertBanner::SetRefresh(bool on) {
    if (_isShowing) _adverts.SetBannerRefresh(on);
}

void AdvertBanner::HandleEvent(const AdEvent& event) {
    if (!_isShowing) return;
    if (event.Step == AdStep::Loaded && _hasStandIn) {
        _retry.Cancel();
        _adverts.SetBannerBackground(Color::White);
        EndStandIn();
    } else if (event.Step == AdStep::LoadFailed) {
        _adverts.SetBannerBackground(Color::Clear);
        _adverts.HideBanner();
        _adverts.DestroyBanner();
        _isCreated = false;
        StandIn();
        _retry.Cancel();
        _retry = After(SecondsUntilRetry, Bind<&AdvertBanner::ShowOwn>(this), ClockKind::Unscaled);
    }
}

void AdvertBanner::StandIn() {
    if (std::exchange(_hasStandIn, true)) return;
    if (const Ref<ICrossPromoAds> others = Others()) others->ShowBanner();
}
void AdvertBanner::EndStandIn() {
    if (!std::exchange(_hasStandIn, false)) return;
    if (const Ref<ICrossPromoAds> others = Others()) others->HideBanner();
}

}  // namespace game
