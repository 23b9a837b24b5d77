/*
 * Shows a running delivery with its two skip buttons. Show stores the timer and OnEnable connects
 * it, so a timer given while the plate is inactive is picked up once it is enabled.
 */
#include "game/gacha/cages/CageTimerPlate.h"

#include "game/economy/timers/ITimerService.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/panels/TimerProgressUI.h"
#include "game/ui/skips/TimerSkip.h"
#include "game/ui/skips/TimerSkipButtons.h"

namespace game {

DEFINE_REFLECTION(CageTimerPlate, NoBase, _content, _timerInfo, _gemSkipButton, _adsSkipButton)
REGISTER_TYPE(CageTimerPlate);

void CageTimerPlate::OnWake() { _adsSkipButton->Subscribe(Bind<&CageTimerPlate::Skip>(this)); }

void CageTimerPlate::Show(Ptr<ITimer> timer) {
    _timer = std::move(timer);
    _content->SetActive(_timer != nullptr);
    OnEnable();
}

void CageTimerPlate::OnEnable() {
    // Show and the engine both lead here, so the previous timer's tick has to be dropped before
    // another is added.
    _countdown.Clear();
    if (!_timer || !IsActiveAndEnabled()) return;
    _timerInfo->SetTimer(_timer);
    _gemSkipButton->ActivateAndInitialize(_timer);
    _countdown.Add(_timer->OnTick, Bind<&CageTimerPlate::Tick>(this));
    // Sets the ads button at once instead of leaving it with old values until the first tick.
    Tick();
}

void CageTimerPlate::Tick() { _adsSkipButton->Initialize(_timer->TimeInSeconds()); }

void CageTimerPlate::Skip() {
    if (!_timer) return;
    SkipTimer(*_timers, _timer,
              {.Placement = "rew_cage_delivery",
               .MaxFreeSeconds = PublisherTuning::remoteConfig.Current().MaxFreeSkipSeconds});
}

}  // namespace game
