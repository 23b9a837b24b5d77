#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"

namespace game {

/// Beside the button that closes a window: the key Escape presses it, if a finger could.
class PressedByEscape final : public Component {
public:
    void OnUpdate() override {
        const Input* input = Input::Current();
        if (!input || !input->KeyDown(Key::Escape) || lastPress == Clock::FrameCount()) return;
        const RectTransform& rect = *RectOf(*this);
        const std::array<Vector3, 4> corners = rect.WorldCorners();
        const Vector2 middle = ToScreen(rect.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
        const Ref<Graphic> hit = PointerRaycaster::Hit(middle);
        if (!hit || (&hit->Owner() != &Owner() && !hit->Owner().IsBelow(Owner()))) return;
        if (!CanvasGroup::AllInteractable(rect)) return;
        lastPress = Clock::FrameCount();
        if (const Ref<EventSystem> events = EventSystem::Current()) events->Tap(middle);
    }

private:
    static inline int lastPress = -1;  // one window at a time: the next one may already be free to press

    REFLECT(PressedByEscape)
};
REGISTER_TYPE(PressedByEscape);

}  // namespace game
