/*
 * Counts a raid's time down with the ticks and shows the time-out panel at zero.
 */
#include "game/raids/loot/RaidTimerHelper.h"

#include "game/core/Ticks.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/IRaidWindows.h"

namespace game {

RaidTimerHelper::RaidTimerHelper(IMessagingService& messages, Ref<IRaidTimeoutCanvas> timeoutCanvas,
                                 Ref<PlayerCharacterController> hero)
    : _timeoutCanvas(std::move(timeoutCanvas)), _hero(std::move(hero)) {
    messages.Subscribe<TickData>(Bind(this, [this](const TickData& tick) { Tick(tick.Delta); }), {});
}

void RaidTimerHelper::Run(float seconds) {
    _total = _remaining = seconds;
    // After SetDone a new time is still noted, but it no longer runs.
    _isRunning = !_isDone;
}

void RaidTimerHelper::SetDone() {
    _isDone = true;
    _isRunning = false;
}

void RaidTimerHelper::Tick(float delta) {
    if (!_isRunning || _hero->IsDead()) return;
    _remaining = std::max(_remaining - delta, 0.f);
    if (_remaining > 0) return;
    // Cleared before the panel is shown: if that extends the time at once, the new start from Run
    // isn't undone here.
    _isRunning = false;
    _timeoutCanvas->ShowTimeOutPanel();
}

}  // namespace game
