#include "game/publisher/PellmarkAds.h"

#include "engine/log/Log.h"
#include "engine/phone/IAdverts.h"
#include "engine/time/Timers.h"

namespace game {

namespace {

Ref<PellmarkAds> current;

}  // namespace

PellmarkAds::PellmarkAds(IAdverts& adverts) : _adverts(adverts) {
    current = Ref<PellmarkAds>(this);
    _adverts.OnStarted.Add(Bind<&PellmarkAds::Load>(this));
    _adverts.OnEvent.Add(Bind<&PellmarkAds::HandleEvent>(this));
}
void PellmarkAds::Init(std::string rewardedUnit) {
    _rewardedUnit = std::move(rewardedUnit);
    if (!_rewardedUnit.empty()) _adverts.Start();
}
Ref<PellmarkAds> PellmarkAds::Current() { return current; }

void PellmarkAds::Load() { _adverts.Load(AdKind::Rewarded, _rewardedUnit); }

bool PellmarkAds::RewardedAvailable() const { return !_isShowing && _adverts.IsReady(AdKind::Rewarded, _rewardedUnit); }
void PellmarkAds::ShowRewarded(std::string_view placement, Delegate<void(bool)> onResult) {
    _isShowing = true;
    _onResult = std::move(onResult);
    try {
        _adverts.Show(AdKind::Rewarded, _rewardedUnit, std::string(placement));
    } catch (const std::exception& error) {
        Log::Exception(error);
        AfterFrames(1, Bind(this, [this] { HandleEvent({.Step = AdStep::DisplayFailed}); }));
    }
}

void PellmarkAds::HandleEvent(const AdEvent& event) {
    if (event.Kind != AdKind::Rewarded) return;
    if (event.Step == AdStep::Rewarded) return Answer(true);
    if (event.Step != AdStep::Hidden && event.Step != AdStep::DisplayFailed) return;
    _isShowing = false;
    Load();
    Answer(false);
}
void PellmarkAds::Answer(bool isEarned) {
    if (const auto onResult = std::exchange(_onResult, {})) onResult(isEarned);
}

}  // namespace game
