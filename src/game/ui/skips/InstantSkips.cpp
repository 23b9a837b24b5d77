#include "game/ui/skips/InstantSkips.h"

#include "game/economy/timers/ITimerService.h"
#include "game/ui/toolkit/buttons/PayButtons.h"

namespace game {

DEFINE_REFLECTION(InstantSkips, NoBase, _video, _price)
REGISTER_TYPE(InstantSkips);

void InstantSkips::OnWake() {
    _video->OnSucceeded.Add(Bind(this, [this] { Complete(); }));
    _price->SetPlace("skip_repairable");
    _price->OnSucceeded.Add(Bind(this, [this] { Complete(); }));
    // It may have ended since the button was drawn: then there is nothing to pay for.
    _price->OnPressIn.Add(Bind(this, [this] {
        if (!_timer || _timer->IsCompleted()) _price->BlockPressEvent();
    }));
}

void InstantSkips::SetPrice(int gems, std::string videoPlacement) {
    _gems = gems;
    _videoPlacement = std::move(videoPlacement);
}

bool InstantSkips::Offer(const Ptr<ITimer>& timer) {
    const bool isOffered = _gems > 0;
    if (_timer != timer) _price->BlockPressEvent();  // gems that she buys for one job don't end the next
    _timer = isOffered ? timer : nullptr;
    _video->Owner().SetActive(isOffered);
    _video->Initialize(_videoPlacement);
    _price->Owner().SetActive(isOffered && !_video->CostsNothing());
    if (!isOffered) return false;
    _price->Initialize(_gems);
    return true;
}

void InstantSkips::Complete() {
    if (_timer && !_timer->IsCompleted()) _timers->CompleteTimer(_timer);
}

}  // namespace game
