/*
 * Works out anchored positions, mostly for the content of scroll views, and a few small layout and
 * text values. The three snapping methods force a canvas update before they measure, then compare
 * points in one shared local space. They return a position and move nothing, so the caller has to
 * apply it.
 */
#include "game/ui/toolkit/widgets/RectHelper.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/interface/scrolling/ScrollView.h"

namespace game {

// Counts from the middle of the image: at a width of 200 a fill of 0.75 gives X = 200 * 0.25 = 50,
// and an empty one gives -100.
Vector2 RectHelper::ProgressAmountIntoAnchoredPosition(const Image& progressFill) {
    const RectTransform& rect = *RectOf(progressFill);
    return {rect.Size().X * (progressFill.FillAmount() - 0.5f), rect.AnchoredPosition().Y};
}

Vector2 RectHelper::CalculateSnappedHorizontalPosition(const RectTransform& target, const ScrollView& scrollView) {
    Canvas::ForceUpdateAll();
    const Transform& space = scrollView.Owner().Transform();
    const RectTransform& content = *scrollView.Content();
    // Both points are taken into the scroll view's space first, since a difference of world
    // positions would depend on the canvas's scale. Y stays as it is.
    return {space.ToLocalPoint(content.Position()).X - space.ToLocalPoint(target.Position()).X,
            content.AnchoredPosition().Y};
}

Vector2 RectHelper::GetSnappingTransform(const RectTransform& content, const RectTransform& target) {
    Canvas::ForceUpdateAll();
    return Vector2::Zero - content.ToLocalPoint(target.Position()).XY();
}

Vector2 RectHelper::GetSnappingAnchoredPositionToCenter(const ScrollView& scrollView, const RectTransform& target,
                                                        VerticalPivot pivot) {
    Canvas::ForceUpdateAll();
    const RectTransform& content = *scrollView.Content();
    const auto pointOf = [&](const RectTransform& rect) {
        return content.ToLocalPoint(GetWorldPointByVerticalPivot(rect, pivot)).XY();
    };
    // Moves the content by the way from the target's point to the window's, both measured in the
    // content's own space.
    return content.AnchoredPosition() + pointOf(*scrollView.Viewport()) - pointOf(target);
}

bool RectHelper::IsOutsideViewportY(const ScrollView& scrollView, Vector2 startValue, Vector2& clampedStart) {
    const RectTransform& content = *scrollView.Content();
    const Rect window = scrollView.Viewport()->LocalRect();
    Rect bounds = content.BoundsIn(*scrollView.Viewport());
    // Shifts the content to where it would stand at the start value. Max() follows along with Min,
    // so both edges move.
    bounds.Min.Y += startValue.Y - content.AnchoredPosition().Y;
    float gap = 0;
    // With a window from 0 to 500 and content from 100 to 900 the gap is -100, and the start value
    // comes down by that much.
    if (bounds.Min.Y > window.Min.Y) {
        gap = window.Min.Y - bounds.Min.Y;
    } else if (bounds.Max().Y < window.Max().Y) {
        gap = window.Max().Y - bounds.Max().Y;
    }
    clampedStart = startValue + Vector2{0, gap};
    return !Approximately(gap, 0);
}

Vector3 RectHelper::GetWorldPointByVerticalPivot(const RectTransform& rect, VerticalPivot pivot) {
    // Averages of corners also hold for a turned rectangle, and its own pivot plays no part.
    const auto [bottomLeft, topLeft, topRight, bottomRight] = rect.WorldCorners();
    const Vector3 top = (topLeft + topRight) / 2;
    const Vector3 bottom = (bottomLeft + bottomRight) / 2;
    switch (pivot) {
        case VerticalPivot::TopCenter:
            return top;
        case VerticalPivot::BottomCenter:
            return bottom;
        default:
            return (top + bottom) / 2;
    }
}

void RectHelper::Rebuild(LayoutGroup& layoutGroup) {
    layoutGroup.SetEnabled(true);
    RebuildNow(layoutGroup.Element());
}

std::string RectHelper::ConvertToPriceFormat(int count) {
    // D3 keeps the zeros of the last group: 5007 becomes "5 007", not "5 7". Negative counts take
    // the first branch and get no gap.
    return count < 1000 ? Format("{0}", count) : Format("{0}\u00A0{1:D3}", count / 1000, count % 1000);
}

}  // namespace game
