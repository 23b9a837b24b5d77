/*
 * Stops the clock while a set of holders isn't empty, and puts the default time scale back when
 * the last one lets go. The debug page sets that default through the service and not on the clock,
 * so it can't end a pause.
 */
#include "game/core/PauseService.h"

#include "game/core/ICheatService.h"

namespace game {

REGISTER_TYPE(PauseService);

namespace {

/// A page of the debug panel.
class TimeScaleDebugOptions final : public Object {
public:
    explicit TimeScaleDebugOptions(PauseService& pauseService) : _pauseService(&pauseService) {}

    // Reads the clock, so it shows 0 in a pause although the default is kept.
    float TimeScale() const { return Clock::TimeScale(); }
    void SetTimeScale(float timeScale) { _pauseService->SetDefaultTimescale(std::clamp(timeScale, 0.1f, 5.0f)); }
    void Reset() { _pauseService->SetDefaultTimescale(1); }

private:
    Ref<PauseService> _pauseService;
};
PROPERTY(TimeScaleDebugOptions, TimeScale, SetTimeScale);
CALLABLE(TimeScaleDebugOptions, Reset);

}  // namespace

PauseService::PauseService() = default;
PauseService::~PauseService() = default;

void PauseService::Install(Container& container) { container.Bind<PauseService>().Instance(*this); }

void PauseService::OnStart() {
    _cheats = New<TimeScaleDebugOptions>(*this);
    _cheatService->RegisterDebugObject(_cheats);
}
void PauseService::OnDestroy() {
    if (_cheats) _cheatService->UnregisterDebugObject(_cheats);
}

void PauseService::Pause(PauseID id) {
    Log::Info(Format("Pause by {0}", id));
    if (_active.insert(id).second) Clock::SetTimeScale(0);
}

void PauseService::Unpause(PauseID id) {
    // With Offers and Advert held, releasing Offers leaves the scale at 0, and releasing Advert
    // restores it. An id that isn't held changes nothing.
    if (_active.erase(id) > 0 && _active.empty()) Clock::SetTimeScale(_defaultTimeScale);
}

void PauseService::SetDefaultTimescale(float timeScale) {
    _defaultTimeScale = timeScale;
    if (!IsPaused()) Clock::SetTimeScale(timeScale);
}

}  // namespace game
