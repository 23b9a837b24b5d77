#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

/// Calls the crew, and shows how that stands: she can call, they are there, or they rest. On no display as long as the
/// crew always comes along.
class CallSquadButton final : public Component {
public:
    enum class Look { Default, Active, Refresh };

    void Construct(SquadService& squad, Ref<UIInformer> informer);
    void Show(Look look, float seconds = 0);

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override { _calls.Clear(); }

private:
    void ShowState();
    void WriteTime(int seconds);
    void Fade(size_t index, const Ref<CanvasGroup>& group, bool isShown);
    void Tap();
    /// Says why nobody comes. False when somebody does.
    bool Refuse();
    void HandleCalled();

    Ref<BaseButton> _button;
    Ref<Label> _timerText;
    Color _activeTimerColor = Color::White;
    Color _refreshTimerColor = Color::White;
    Ref<CanvasGroup> _defaultVisual;
    Ref<CanvasGroup> _refreshVisual;
    Ref<CanvasGroup> _activeVisual;
    PulseAnimPreset _extraPulsePreset;  // when she can call again

    SquadService* _squad = nullptr;
    Ref<UIInformer> _informer;
    Subscriptions _calls;
    Look _look = Look::Default;
    bool _isCalledByButton = false;
    std::array<Tween, 3> _fades;
    PulseAnimator _pulser;
    DECLARE_REFLECTION(CallSquadButton)
};

}  // namespace game
