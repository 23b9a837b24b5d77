#include "engine/screen/Screen.h"

namespace game {

/// For what stands beside something else on a wide screen and above or below it on an upright one: where it lies there.
/// The values mean the same as in "rect".
class UprightPlace final : public Component {
public:
    void OnWake() override {
        const RectTransform& rect = *RectOf(Owner());
        _designed = {rect.AnchorMin(), rect.AnchorMax(), rect.AnchoredPosition(), rect.SizeDelta(),
                     rect.LocalScale().X};
        Apply();
        if (Screen* screen = Screen::Current()) screen->OnChanged.Add(Bind<&UprightPlace::Apply>(this));
    }

private:
    struct Place {
        Vector2 AnchorMin;
        Vector2 AnchorMax;
        Vector2 Position;
        Vector2 Size;
        float Scale = 1;
    };

    void Apply() {
        const Screen* screen = Screen::Current();
        constexpr float LeastAspect = 1.5f;  // in squarer windows two things don't fit above each other
        const bool isUpright = screen && static_cast<float>(screen->Size().Y) >= screen->Size().X * LeastAspect;
        const Place& place = isUpright ? Place{_anchorMin, _anchorMax, _position, _size, _scale} : _designed;
        RectTransform& rect = *RectOf(Owner());
        rect.SetAnchors(place.AnchorMin, place.AnchorMax);
        rect.SetAnchoredPosition(place.Position);
        rect.SetSizeDelta(place.Size);
        rect.SetLocalScale(Vector3::One * place.Scale);
    }

    Vector2 _anchorMin;
    Vector2 _anchorMax{1, 1};
    Vector2 _position;
    Vector2 _size;
    float _scale = 1;
    Place _designed;

public:
    REFLECT(UprightPlace, _anchorMin, _anchorMax, _position, _size, _scale)
};

REGISTER_TYPE(UprightPlace);

}  // namespace game
