#pragma once

#include "game/interaction/inform/InformTriggerEvents.h"
#include "game/ui/toolkit/widgets/PanelTransitions.h"

namespace game {

class InformPanelAnimation;
class VisualPanelHelper;

/// The one panel on which places of the world say something while the player stands in them. It follows the place, and
/// tells it of presses. Where places overlap, the one that she came to last speaks; when she leaves it, the one before.
/// While she is shown something else it is out of the way.
class InformTriggerUIController final : public Component {
public:
    void Construct(Optional<PlayerCharacterController> player) { _player = player; }
    void OnWake() override;
    DECLARE_REFLECTION(InformTriggerUIController)

private:
    void Show(const Ptr<InformTriggerData>& data);
    void Hide(const Ptr<InformTriggerData>& data);
    void Speak();
    bool IsSpeaking(const Ptr<InformTriggerData>& data) const { return !_speakers.empty() && data == _speakers.back(); }
    void Place(const InformTriggerEvents::OnUpdatePosition& place);
    Vector2 KeepClear(Vector2 over) const;
    void ClickAction();

    Ref<RectTransform> _canvas;
    Ref<SceneObject> _visualHolder;
    Ref<RectTransform> _panel;
    Ref<BaseButton> _panelButton;
    Ref<BaseButton> _clickButton;
    Ref<VisualPanelHelper> _visualPanelHelper;
    Ref<InformPanelAnimation> _informPanelAnimation;
    Ref<PlayerCharacterController> _player;
    std::optional<PanelAppearance> _appearance;
    std::vector<Ptr<InformTriggerData>> _speakers;  // the last one is on the panel
    Subscriptions _events;
};

}  // namespace game
