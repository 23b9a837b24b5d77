#pragma once

#include "engine/data/EventList.h"
#include "engine/events/Event.h"
#include "engine/interface/controls/ControlLooks.h"
#include "engine/interface/pointer/PointerEvents.h"
#include "engine/objects/Component.h"

namespace engine {

/// Tells of clicks. Its looks and the operations that a click runs are content.
class Button final : public Component,
                     public IPointerDown,
                     public IPointerUp,
                     public IPointerClick,
                     public IPointerExit {
public:
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool interactable);
    /// The own flag and those of all groups above.
    bool IsInteractable() const;
    /// Only while interactable, after the operations that content lists for the click.
    Event<> OnClick;

    void OnPointerDown(const PointerEvent&) override { SetPressed(true); }
    void OnPointerUp(const PointerEvent&) override { SetPressed(false); }
    void OnPointerExit(const PointerEvent&) override { SetPressed(false); }
    void OnPointerClick(const PointerEvent&) override;
    void OnEnable() override { ShowState(); }
    void OnDisable() override { SetPressed(false); }

    DECLARE_REFLECTION(Button)

private:
    void SetPressed(bool pressed);
    void ShowState() const;

    bool _interactable = true;
    bool _isPressed = false;
    ControlLooks _looks;
    EventList _calls;
};

}  // namespace engine
