#include "game/ui/panels/StationPlace.h"

#include "game/ui/states/QuietMoment.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/WorldToCanvasConverter.h"

namespace game {

DEFINE_REFLECTION(StationPlace, NoBase, _canvas, _beside, _free)
REGISTER_TYPE(StationPlace);

void StationPlace::Follow(Vector3 worldPoint) {
    RectTransform& place = *RectOf(*this);
    if (_share > 0 && QuietMoment::IsShownSomething()) return place.SetAnchoredPosition(RectTransform::ParkingPlace);
    // Who stands at the end of something long may not see its middle, above all on upright screens.
    constexpr float BesideHer = 0.5f;
    const float margin = _share > 0 ? BesideHer : WorldToCanvasConverter::DefaultViewportMargin;
    Vector2 over;
    if (!WorldToCanvasConverter::TryConvertWorldPositionToCanvas(worldPoint, _canvas, margin, over)) {
        return place.SetAnchoredPosition(RectTransform::ParkingPlace);
    }
    const Vector2 half = _canvas->LocalRect().Size * 0.5f;
    constexpr float HalfPanelAndHero = 290;  // the camera keeps her in the middle
    constexpr float AboveThumb = 100;        // who comes from behind a station has it below her
    const Vector2 beside{std::max(std::min(over.X + _beside.X, -HalfPanelAndHero), _free.X - half.X),
                         std::clamp(over.Y + _beside.Y, AboveThumb, half.Y - _free.Y)};
    place.SetAnchoredPosition(over + (beside - over) * _share);
}

void StationPlace::MoveBeside(bool isBeside) {
    constexpr float Seconds = 0.2f;
    _move.Kill();
    _move = Tween::Value(_share, isBeside ? 1.0f : 0.0f, Seconds, Bind(this, [this](float share) { _share = share; }));
}
void StationPlace::JumpBeside() {
    _move.Kill();
    _share = 1;
}
bool StationPlace::IsAnyBesideHer() {
    return std::ranges::any_of(FindAll<StationPlace>(), [](const Ref<StationPlace>& place) {
        return place->_share > 0 && place->Owner().GetBelow<BaseButton>();
    });
}

}  // namespace game
