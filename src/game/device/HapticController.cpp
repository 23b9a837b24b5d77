/*
 * Plays vibrations and keeps their switch in step with the player's setting. Construct must come
 * first, as enabling already uses the settings service.
 */
#include "game/device/HapticController.h"

#include "game/save/ISettingsService.h"

namespace game {

REGISTER_TYPE(HapticController);

void HapticController::Construct(ISettingsService& settingsService, IHaptics& haptics) {
    _settingsService = &settingsService;
    TapticFeedback::Use(Ref<IHaptics>(haptics));
}

void HapticController::OnEnable() { _settingsService->OnVibrationChanged.Add(Bind<&TapticFeedback::SetTapticOn>()); }
// The event tells only of changes, so the current value is fetched once.
void HapticController::OnStart() { TapticFeedback::SetTapticOn(_settingsService->IsVibration()); }
void HapticController::OnDisable() {
    _settingsService->OnVibrationChanged.Remove(Bind<&TapticFeedback::SetTapticOn>());
}

void HapticController::CallHaptic() {
    constexpr double HapticDelay = 0.33;
    const double now = Clock::Now(ClockKind::Unscaled);
    // Dropped hits don't lengthen the pause: of hits at 10.0, 10.1 and 10.4 seconds, the first and
    // third play.
    if (now < _prohibitedUntil) return;
    _prohibitedUntil = now + HapticDelay;
    TapticFeedback::Light();
}

}  // namespace game
