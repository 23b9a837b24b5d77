/*
 * Turns the engine's frame callbacks into tick messages, with the clock's delta multiplied by the
 * service's own speed. A clock delta of 0.02 at speed 1.5 is published as 0.03, and as 0 in a
 * pause, when ticks still come.
 */
#include "game/core/TickService.h"

#include "engine/animation/Tweens.h"
#include "game/core/Ticks.h"

namespace game {

REGISTER_TYPE(TickService);
REGISTER_TYPE(TickServiceInstaller);

float TickService::TimeReal() const { return Clock::UnscaledTime(); }

void TickService::SetTimeSpeed(float speed) {
    _timeSpeed = speed;
    ApplyTimeSpeed();
}

void TickService::SetPaused(bool isPaused) {
    _isPaused = isPaused;
    ApplyTimeSpeed();
}

void TickService::ApplyTimeSpeed() {
    // Uses the effective speed, which is 0 in a pause. A speed set meanwhile is stored and applies
    // from Unpause on.
    SetGlobalTweenTimeScale(TimeSpeed());
    OnTimeSpeedChange(TimeSpeed());
}

void TickService::OnUpdate() {
    const float delta = Clock::Delta() * TimeSpeed();
    // Advanced before publishing, so handlers of this tick already read the new time.
    _time += delta;
    _messagingService->Publish(TickData{delta, Clock::UnscaledDelta()});
}

void TickService::OnFixedStep() {
    _messagingService->Publish(FixedTickData{Clock::Delta() * TimeSpeed(), Clock::UnscaledDelta()});
}

void TickService::OnLateUpdate() {
    _messagingService->Publish(LateTickData{Clock::Delta() * TimeSpeed(), Clock::UnscaledDelta()});
}

void TickServiceInstaller::FillUnset() {
    if (!_tickService) _tickService = Owner().Get<TickService>();
}

void TickServiceInstaller::Install(Container& container) { container.Bind<ITickService>().Instance(*_tickService); }

}  // namespace game
