#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

struct ResourceCapacity;

/// An amount that only its owner changes. What an advert doubles is shown as "20 + 20".
class ManualResourceCounter final : public Component {
public:
    void SetResource(const ResourceCapacity& resource);
    void SetCount(int count);

    /// What is shown now is what will be doubled.
    void SaveBeforeRv() { _savedValue = _currentValue; }
    void AskVisualizeDouble(float delay);

    DECLARE_REFLECTION(ManualResourceCounter)

private:
    void VisualizeDouble();

    Ref<Image> _icon;
    Ref<Label> _text;
    Color _doubleColorText = Color::White;
    PulseAnimPreset _pulseAnimSet;
    PulseAnimator _pulseAnimator;
    int _currentValue = 0;
    int _savedValue = 0;
};

}  // namespace game
