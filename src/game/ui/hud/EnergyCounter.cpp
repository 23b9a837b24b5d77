/*
 * Shows the current fuel and unfolds a timer while the fuel service reports one. MayActivate
 * decides whether the whole object is on; it is asked at the start and again at each update of the
 * task index. While the object is enabled, the service's events carry the number, the time left
 * and the timer's visibility, and OnEnable also reads the present state, since changes are not
 * heard while it is disabled.
 */
#include "game/ui/hud/EnergyCounter.h"

#include "game/economy/resources/ResourceData.h"
#include "game/economy/timers/TimerTextConverter.h"
#include "game/home/stations/IFuelService.h"
#include "game/raids/RaidSessionController.h"
#include "game/tasks/ITaskProvider.h"
#include "game/tasks/TaskData.h"

namespace game {

DEFINE_REFLECTION(EnergyCounter, ResourceCounter, _activatedAfterTask, _frame, _timerContent, _timerText, _simpleHeight,
                  _timerHeight)
REGISTER_TYPE(EnergyCounter);

void EnergyCounter::Construct(Optional<IFuelService> fuelService, Optional<ITaskProvider> taskController,
                              Optional<RaidSessionController> raids) {
    _raids = raids;
    _fuelService = fuelService;
    _taskController = taskController;
}

// The task only holds the counter back if both the task and its provider are there; without a fuel
// service it stays off in any case.
bool EnergyCounter::MayActivate() const {
    return _fuelService && !(_raids && _raids->IsOnRaid()) &&
           (!_activatedAfterTask || !_taskController || _taskController->IsTaskCompleted(_activatedAfterTask->Id()));
}

void EnergyCounter::OnWake() {
    ResourceCounter::OnWake();
    SetResource(_resource);
    // Added on waking and not in OnEnable, because it has to be heard while the object is off: it
    // is what turns it on.
    if (_taskController) {
        _taskController->OnTaskIndexUpdate.Add(Bind(this, [this] { Owner().SetActive(MayActivate()); }));
    }
}
void EnergyCounter::OnStart() { Owner().SetActive(MayActivate()); }

void EnergyCounter::OnEnable() {
    if (!_fuelService) return;
    _subscriptions.Add(_fuelService->OnFuelChanged, Bind(this, [this] { SetNumber(_fuelService->CurrentFuel()); }));
    _subscriptions.Add(_fuelService->OnTimerTick,
                       Bind(this, [this](TimeSpan left) { _timerText->SetText(TimeText(left)); }));
    _subscriptions.Add(_fuelService->OnTimerVisibilityChanged,
                       Bind(this, [this](bool isVisible) { Unfold(isVisible, 0.2f); }));
    SetNumber(_fuelService->CurrentFuel());
    // Zero seconds sets the height at once, so the frame does not grow each time the display comes
    // back.
    Unfold(_fuelService->IsTimerVisible(), 0);
}
void EnergyCounter::OnDisable() {
    _subscriptions.Clear();
    _heightTween.Kill();
}

std::string EnergyCounter::TimeText(TimeSpan left) {
    // Fractions are cut off, and minutes are not carried into hours: 65.9 seconds give 1m 05s, and
    // 3605 give 60m 05s.
    const int seconds = static_cast<int>(left.TotalSeconds());
    const std::string rest = Format("{0:D2}{1}", seconds % 60, TimeUnitText("s"));
    return seconds < 60 ? rest : Format("{0}{1} {2}", seconds / 60, TimeUnitText("m"), rest);
}

void EnergyCounter::Unfold(bool isUnfolded, float seconds) {
    _heightTween.Kill();
    // The content goes at once when folding, while the frame is still shrinking.
    _timerContent->SetActive(isUnfolded);
    const Vector2 size{_frame->SizeDelta().X, isUnfolded ? _timerHeight : _simpleHeight};
    if (seconds <= 0) return _frame->SetSizeDelta(size);
    _heightTween = Tween::SizeDelta(_frame, size, seconds).SetUnscaled();
}

}  // namespace game
