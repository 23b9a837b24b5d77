/*
 * Keeps a current amount between zero and a maximum that is read from a stat at each use. The
 * constructor subscribes to the stat, HandleMaxChanged rescales the amount when the stat changes,
 * and Dispose ends that subscription. The changing methods store the new amount first and raise
 * OnChanged afterwards, so listeners read the new state.
 */
#include "game/economy/stats/StatValue.h"

namespace game {

StatValue::StatValue(const Ref<Stat>& stat) : _stat(stat) {
    if (!stat) throw std::invalid_argument("stat: a value needs its stat");
    _current = _previousMax = Max();
    _stat->OnValueChanged.Add(Bind<&StatValue::HandleMaxChanged>(this));
}

// A negative stat counts as 0. Without the stat the last maximum taken over stands in.
float StatValue::Max() const { return _stat ? std::max(_stat->TotalFloatValue(), 0.f) : _previousMax; }
float StatValue::Ratio() const { return Max() > 0 ? _current / Max() : 0; }

void StatValue::Subtract(float amount) {
    // Remembered so that OnMinReached is raised on the way down to zero only: a second hit at 0
    // raises just OnChanged.
    const bool wasAboveMin = !IsMin();
    _current = std::max(0.f, _current - amount);
    OnChanged(_current, Max());
    if (wasAboveMin && IsMin()) OnMinReached();
}
void StatValue::Add(float amount) {
    _current = std::min(Max(), _current + amount);
    OnChanged(_current, Max());
}
void StatValue::Restore() {
    _current = Max();
    OnChanged(_current, _current);
}
void StatValue::Set(float value) {
    _current = Clamp(value, 0.f, Max());
    OnChanged(_current, Max());
}
void StatValue::Dispose() {
    if (_stat) _stat->OnValueChanged.Remove(Bind<&StatValue::HandleMaxChanged>(this));
}

void StatValue::HandleMaxChanged() {
    const float newMax = Max();
    // Amount and old maximum stay as they are, so the share survives a maximum of zero: 50 of 100
    // becomes 100 when the stat comes back as 200.
    if (newMax <= 0) return;
    _current = _previousMax > 0 ? std::min(newMax, newMax * (_current / _previousMax)) : newMax;
    _previousMax = newMax;
    OnChanged(_current, newMax);
}

}  // namespace game
