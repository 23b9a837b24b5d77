#pragma once

#include "game/guidance/worldhints/HintTargetHandler.h"

namespace game {

class WorldTimerHintZone;

/// One place that works, with a gear that turns, or is done.
class SingleHintTimerDisplay final : public Component {
public:
    Event<const Ref<WorldTimerHintZone>&> OnClicked;

    void Show(const Ref<WorldTimerHintZone>& zone);
    const Ref<WorldTimerHintZone>& Zone() const { return _zone; }
    /// What the place does has changed.
    void Refresh();

    void OnWake() override;
    void OnUpdate() override;

private:
    void SetState(HintState state);

    Ref<BaseButton> _button;
    Ref<Image> _icon;
    Ref<Image> _plate;
    Ref<Image> _bar;
    Ref<Transform> _gear;
    Ref<Transform> _checkMark;
    float _gearSpeed = 120;  // degrees/s
    Color _workingColor;
    Color _completedColor;

    Ref<WorldTimerHintZone> _zone;
    HintState _state = HintState::Idle;
    Tween _breath;

public:
    DECLARE_REFLECTION(SingleHintTimerDisplay)
};

}  // namespace game
