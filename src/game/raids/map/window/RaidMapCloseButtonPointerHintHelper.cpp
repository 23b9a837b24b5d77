/*
 * Shows a hand for a while if the map was opened on the return from a raid and few raids are
 * completed. A timer in real time takes it away, or the disabling of the component if that comes
 * first.
 */
#include "game/raids/map/window/RaidMapCloseButtonPointerHintHelper.h"

#include "game/raids/loot/ILootRaidService.h"
#include "game/raids/map/IRaidMapService.h"

namespace game {

DEFINE_REFLECTION(RaidMapCloseButtonPointerHintHelper, NoBase, _delay, _duration)
REGISTER_TYPE(RaidMapCloseButtonPointerHintHelper);

void RaidMapCloseButtonPointerHintHelper::Construct(Services services) {
    _services = std::move(services);
    _hand.emplace(_services.Tutorials, true);  // a quest may lead on to the next raid
}

void RaidMapCloseButtonPointerHintHelper::TryTriggerNotificationForCurrentOpen() {
    constexpr int RequiredCompletedRaids = 4;
    // Asked first, so the request is used up even when the count then forbids the hand.
    if (!_services.Lessons->TryConsumeMapOpenRequestedAfterRaidReturn()) return;
    if (_services.Hauls->CompletedRaidCount() >= RequiredCompletedRaids) return;
    _hand->Show("raid_map_close_button_tutorial", "", _delay);
    _end = After(_delay + _duration, Bind(this, [this] { _hand->Hide(); }), ClockKind::Unscaled);
}

void RaidMapCloseButtonPointerHintHelper::OnDisable() {
    _end.Cancel();
    _hand->Hide();
}

}  // namespace game
