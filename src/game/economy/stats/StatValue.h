#pragma once

#include "game/economy/stats/Stat.h"

namespace game {

/// Something that runs out and is filled up again, such as health. Its maximum is a stat: when that changes, the value
/// keeps its share of it.
class StatValue final : public Object {
public:
    /// Full at first. Throws std::invalid_argument without a stat.
    explicit StatValue(const Ref<Stat>& stat);

    float Current() const { return _current; }
    float Max() const;
    /// 0..1
    float Ratio() const;
    bool IsMin() const { return _current <= 0; }

    void Subtract(float amount);
    void Add(float amount);
    void Restore();
    void Set(float value);
    /// From here on the stat's changes don't matter.
    void Dispose();

    Event<float, float> OnChanged;  // current, maximum
    Event<> OnMinReached;

private:
    void HandleMaxChanged();

    Ref<Stat> _stat;
    float _current;
    float _previousMax;
};

}  // namespace game
