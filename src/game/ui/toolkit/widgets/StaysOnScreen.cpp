#include "engine/interface/Canvas.h"
#include "engine/screen/Screen.h"

namespace game {

/// For panels that stand in the world, turned to the camera: as long as any of it can be seen, all of it can. One that
/// hangs over something tall comes down from farther away, so that it is seen as long as that thing is.
class StaysOnScreen final : public Component {
public:
    void OnWake() override {
        _panel = RectOf(Owner());
        _home = _panel->AnchoredPosition();
    }

    void OnLateUpdate() override {
        const Ref<Camera> camera = Camera::Main();
        if (!camera || _panel->Size().X <= 0) return;
        const std::array<Vector3, 4> corners = _panel->WorldCorners();
        Vector2 low = ToScreen(camera, corners[0]);
        Vector2 high = ToScreen(camera, corners[2]);
        const float pixelsPerUnit = (high.X - low.X) / _panel->Size().X;
        if (pixelsPerUnit <= 0) return;

        const Vector2 moved = (_panel->AnchoredPosition() - _home) * pixelsPerUnit;
        low -= moved;
        high -= moved;
        const Rect screen = Screen::Current()->SafeArea();
        const Vector2 end = screen.Max() - Vector2{0, _top * screen.Size.Y};
        Vector2 inwards;
        if (low.X < end.X && low.Y - _fall * pixelsPerUnit < end.Y && high.X > screen.Min.X && high.Y > screen.Min.Y) {
            const float edge = _edge * pixelsPerUnit;
            inwards = {Inwards(low.X, high.X, screen.Min.X + edge, end.X - edge),
                       Inwards(low.Y, high.Y, screen.Min.Y + edge, end.Y - edge)};
        }
        _panel->SetAnchoredPosition(_home + inwards / pixelsPerUnit);
    }

private:
    static float Inwards(float low, float high, float least, float most) {
        return std::max(least - low, 0.f) - std::max(high - most, 0.f);
    }

    float _edge = 16;  // that stays free, in the panel's units
    float _fall = 0;   // from how far above the screen it comes down, likewise
    float _top = 0;    // share of the screen's height that belongs to the counters
    Ref<RectTransform> _panel;
    Vector2 _home;

public:
    REFLECT(StaysOnScreen, _edge, _fall, _top)
};

REGISTER_TYPE(StaysOnScreen);

}  // namespace game
