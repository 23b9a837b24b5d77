/*
 * Passes vibrations on to one shared device; until Use has set it, TapticOn is false, and Play and
 * SetTapticOn do nothing.
 */
#include "game/device/TapticFeedback.h"

namespace game {

namespace {
Ref<IHaptics> device;
}

void TapticFeedback::Use(const Ref<IHaptics>& haptics) { device = haptics; }
bool TapticFeedback::IsDisabled() { return !TapticOn(); }
bool TapticFeedback::TapticOn() { return device && device->Enabled(); }
void TapticFeedback::SetTapticOn(bool on) {
    if (device) device->SetEnabled(on);
}
void TapticFeedback::Play(Haptic kind) {
    if (!IsDisabled()) device->Play(kind);
}

}  // namespace game
