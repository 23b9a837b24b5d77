/*
 * Loads a rewarded video and an interstitial ahead and shows them one at a time. Init stores the
 * units and starts the advert service, whose start signal triggers the first loads. Show remembers
 * the kind and the callback; the service's events then lead to the answer and the next load.
 */
#include "game/publisher/PellmarkAds.h"

#include "engine/phone/IAdverts.h"

namespace game {

namespace {

Ref<PellmarkAds> current;

}  // namespace

PellmarkAds::PellmarkAds(IAdverts& adverts) : _adverts(adverts) {
    current = Ref<PellmarkAds>(this);
    _adverts.OnStarted.Add(Bind<&PellmarkAds::LoadAll>(this));
    _adverts.OnEvent.Add(Bind<&PellmarkAds::HandleEvent>(this));
}
void PellmarkAds::Init(const PellmarkAdsInternals& units) {
    _units = units;
    _adverts.Start();
}
Ref<PellmarkAds> PellmarkAds::Current() { return current; }

const std::string& PellmarkAds::UnitOf(AdKind kind) const {
    return kind == AdKind::Rewarded ? _units.rewarded_id : _units.interstitial_id;
}
void PellmarkAds::LoadAll() {
    Load(AdKind::Rewarded);
    Load(AdKind::Interstitial);
}
void PellmarkAds::Load(AdKind kind) {
    if (!UnitOf(kind).empty()) _adverts.Load(kind, UnitOf(kind));
}

bool PellmarkAds::IsAvailable(AdKind kind) const {
    return !_shown && !UnitOf(kind).empty() && _adverts.IsReady(kind, UnitOf(kind));
}
void PellmarkAds::Show(AdKind kind, std::string_view placement, Delegate<void(bool)> onResult) {
    // Set before the call, since HandleEvent drops events of a kind that isn't shown.
    _shown = kind;
    _onResult = std::move(onResult);
    try {
        _adverts.Show(kind, UnitOf(kind), std::string(placement));
    } catch (const std::exception& error) {
        Log::Exception(error);
        // Takes the same path as a failure event: the kind is freed, loaded again and answered
        // with false.
        AfterFrames(1, Bind(this, [this, kind] { HandleEvent({.Step = AdStep::DisplayFailed, .Kind = kind}); }));
    }
}

void PellmarkAds::ShowBanner() {
    if (_units.banner_id.empty()) return;
    if (!std::exchange(_hasBanner, true)) _adverts.CreateBanner(_units.banner_id, Color::White);
    _adverts.ShowBanner();
}
void PellmarkAds::HideBanner() {
    if (_hasBanner) _adverts.HideBanner();
}

void PellmarkAds::HandleEvent(const AdEvent& event) {
    if (event.Kind != _shown) return;
    // The advert is still open, so _shown stays set; the later Hidden finds no callback left and
    // its false goes nowhere.
    if (event.Step == AdStep::Rewarded) return Answer(true);
    if (event.Step != AdStep::Hidden && event.Step != AdStep::DisplayFailed) return;
    _shown.reset();
    Load(event.Kind);
    Answer(false);
}
// The callback is taken out before it is called, so a Show from within it keeps its new one.
void PellmarkAds::Answer(bool isEarned) {
    if (const auto onResult = std::exchange(_onResult, {})) onResult(isEarned);
}

}  // namespace game
