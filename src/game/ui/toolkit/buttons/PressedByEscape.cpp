#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/pointer/EventSystem.h"
#include "engine/interface/pointer/PointerRaycaster.h"

#include <ranges>

namespace game {

/// Beside the button that closes a window: the key Escape presses it, if a finger could. Of several such windows the
/// one that came last closes.
class PressedByEscape final : public Component {
public:
    void OnEnable() override { shown.push_back(this); }
    void OnDisable() override { std::erase(shown, this); }

    void OnUpdate() override {
        const Input* input = Input::Current();
        if (!input || !input->KeyDown(Key::Escape)) return;
        if (std::exchange(lastLook, Clock::FrameCount()) == Clock::FrameCount()) return;
        for (const PressedByEscape* button : std::views::reverse(shown)) {
            if (button->Press()) return;
        }
    }

private:
    static inline std::vector<PressedByEscape*> shown;  // in the order in which they came
    static inline int lastLook = -1;                    // one window at a time

    /// False where a finger couldn't.
    bool Press() const {
        const RectTransform& rect = *RectOf(*this);
        const std::array<Vector3, 4> corners = rect.WorldCorners();
        const Vector2 middle = ToScreen(rect.Canvas()->CameraInUse(), (corners[0] + corners[2]) / 2);
        const Ref<Graphic> hit = PointerRaycaster::Hit(middle);
        if (!hit || (&hit->Owner() != &Owner() && !hit->Owner().IsBelow(Owner()))) return false;
        if (!CanvasGroup::AllInteractable(rect)) return false;
        if (const Ref<EventSystem> events = EventSystem::Current()) events->Tap(middle);
        return true;
    }

    REFLECT(PressedByEscape)
};
REGISTER_TYPE(PressedByEscape);

}  // namespace game
