/*
 * Shows an icon with an amount, and on request splits the amount into what was saved and what was
 * added. Call SaveBeforeRv before the new SetCount.
 */
#include "game/ui/raids/ManualResourceCounter.h"

#include "game/economy/resources/ResourceData.h"

namespace game {

DEFINE_REFLECTION(ManualResourceCounter, NoBase, _icon, _text, _doubleColorText, _pulseAnimSet)
REGISTER_TYPE(ManualResourceCounter);

void ManualResourceCounter::SetResource(const ResourceCapacity& resource) {
    // Icon and count stay as they were.
    if (!resource.Data) return Log::Error(Owner().Name() + " Resource capacity data is null");
    _icon->SetSprite(resource.Data->Icon);
    SetCount(resource.Capacity);
}

void ManualResourceCounter::SetCount(int count) {
    _currentValue = count;
    _text->SetText(std::to_string(count));
}

void ManualResourceCounter::AskVisualizeDouble(float delay) {
    After(delay, Bind<&ManualResourceCounter::VisualizeDouble>(this));
}

void ManualResourceCounter::VisualizeDouble() {
    if (_savedValue <= 0) return;
    // Worked out when the delay is over: saved 15 and now 30 gives "15 + 15".
    _text->SetText(Format("{0} +<color={1}> {2}</color>", _savedValue, "#" + _doubleColorText.HexRgb(),
                          _currentValue - _savedValue));
    _pulseAnimator.Pulse(_pulseAnimSet);
}

}  // namespace game
