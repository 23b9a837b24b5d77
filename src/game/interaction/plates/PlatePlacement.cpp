/*
 * Turns a point as the camera sees it into a place on the canvas. PlaceOnScreen answers for points
 * in view, and PlaceAtEdge for the others, by following the direction from the middle until it
 * meets a frame inside the canvas. Both are pure calculations without state.
 */
#include "game/interaction/plates/PlatePlacement.h"

namespace game {

std::optional<Vector2> PlaceOnScreen(Vector3 seen, Vector2 canvasSize, float margin) {
    const auto isWithin = [margin](float share) { return share >= -margin && share <= 1 + margin; };
    // Depth is tested as well, since a point behind the camera can have shares between 0 and 1.
    // With a margin of 0.08 shares from -0.08 to 1.08 pass.
    if (seen.Z <= 0 || !isWithin(seen.X) || !isWithin(seen.Y)) return std::nullopt;
    return (seen.XY() - Vector2{0.5f, 0.5f}) * canvasSize;
}

std::optional<EdgePlace> PlaceAtEdge(Vector3 seen, Vector2 canvasSize, const EdgeInsets& insets, float shift) {
    if (PlaceOnScreen(seen, canvasSize, 0)) return std::nullopt;
    // Scaled by the canvas before the angle is taken; otherwise directions would be skewed on a
    // screen that isn't square.
    Vector2 way = (seen.XY() - Vector2{0.5f, 0.5f}) * canvasSize;
    if (seen.Z <= 0) way = way * -1;  // what lies behind the camera is seen upside down
    const float length = std::hypot(way.X, way.Y);
    // A point almost exactly behind has no usable direction, and dividing by its length would blow
    // up. It is shown at the top.
    const Vector2 direction = length > 0.01f ? way * (1 / length) : Vector2{0, 1};

    const Vector2 half = canvasSize * 0.5f;
    const Vector2 low{insets.Left - half.X, insets.Bottom - half.Y};
    const Vector2 high{half.X - insets.Right, half.Y - insets.Top};
    constexpr float Never = std::numeric_limits<float>::max();
    const auto reach = [](float part, float lowest, float highest) {
        // How many steps along the direction reach that border. A part near zero never gets there,
        // so the other axis decides.
        return std::abs(part) < 0.001f ? Never : (part > 0 ? highest : lowest) / part;
    };
    const float toSide = reach(direction.X, low.X, high.X);
    const float toTop = reach(direction.Y, low.Y, high.Y);
    // The nearer border wins. On 1920 x 1080 with insets of 90 the upper right corner is (870,
    // 450); direction (0.8, 0.6) needs 1087.5 to the side and 750 to the top, which gives (600,
    // 450). The zero stops insets larger than half the canvas from throwing the marker to the
    // opposite side.
    Vector2 place = direction * std::max(std::min(toSide, toTop), 0.f);
    (toSide < toTop ? place.Y : place.X) += shift;
    // A shifted marker stays inside the frame: 600 shifted by 300 ends at 870. The inner max is
    // there because clamp requires that its lower bound isn't above the upper one.
    return EdgePlace{
        {std::clamp(place.X, low.X, std::max(low.X, high.X)), std::clamp(place.Y, low.Y, std::max(low.Y, high.Y))},
        direction};
}

}  // namespace game
