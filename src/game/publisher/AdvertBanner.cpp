#include "game/publisher/AdvertBanner.h"

#include "game/publisher/AdvertReports.h"
#include "game/publisher/ICrossPromoAds.h"
#include "game/ui/toolkit/widgets/SafeArea.h"

namespace game {

namespace {

constexpr double SecondsUntilRetry = 30;

Ref<ICrossPromoAds> Others() { return ProjectContainer().TryResolve<ICrossPromoAds>(); }
bool IsTrial() {
    const Ref<ICrossPromoAds> others = Others();
    return others && others->IsTestMode();
}

}  // namespace

AdvertBanner::~AdvertBanner() { SafeArea::SetStrip(false); }

void AdvertBanner::Begin(const std::string& unit) {
    // Only the first call counts, even one with an empty unit; after that Show can do no more than
    // note the wish.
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
    // Without a unit the wish is just noted, and Begin calls again once it has one.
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
    Follow();
}

void AdvertBanner::Hide() {
    _isWanted = false;
    if (!std::exchange(_isShowing, false)) return;
    AdvertReports::Step(AdKind::Banner, "hide");
    // Else ShowOwn would bring the banner back after it was hidden.
    _retry.Cancel();
    EndStandIn();
    if (_isCreated) _adverts.HideBanner();
    SafeArea::SetStrip(false);
}

void AdvertBanner::SetRefresh(bool on) {
    if (_isShowing) _adverts.SetBannerRefresh(on);
}

void AdvertBanner::HandleEvent(const AdEvent& event) {
    if (event.Step != AdStep::Loaded && event.Step != AdStep::LoadFailed) return;
    _lastLoad = event.Step;
    // While hidden the result is only kept; the next ShowOwn acts on it through Follow.
    if (_isShowing) Follow();
}

/// It may have been loaded, or not, long before it is shown.
void AdvertBanner::Follow() {
    if (_lastLoad == AdStep::Loaded) {
        _retry.Cancel();
        _adverts.SetBannerBackground(Color::White);
        EndStandIn();
        SafeArea::SetStrip(true);
    } else if (_lastLoad == AdStep::LoadFailed) {
        _adverts.SetBannerBackground(Color::Clear);
        _adverts.HideBanner();
        _adverts.DestroyBanner();
        // ShowOwn must make a new banner after the 30 seconds, so Create has to run again. With
        // _lastLoad empty, the Follow in that call doesn't take the old failure for a new one.
        _isCreated = false;
        _lastLoad.reset();
        if (!_hasStandIn) SafeArea::SetStrip(false);  // else that one keeps the room
        StandIn();
        _retry.Cancel();
        _retry = After(SecondsUntilRetry, Bind<&AdvertBanner::ShowOwn>(this), ClockKind::Unscaled);
    }
}

void AdvertBanner::StandIn() {
    // Each failed retry comes through here; the flag keeps it to one ShowBanner until EndStandIn.
    if (std::exchange(_hasStandIn, true)) return;
    if (const Ref<ICrossPromoAds> others = Others()) others->ShowBanner();
}
void AdvertBanner::EndStandIn() {
    if (!std::exchange(_hasStandIn, false)) return;
    if (const Ref<ICrossPromoAds> others = Others()) others->HideBanner();
}

}  // namespace game
