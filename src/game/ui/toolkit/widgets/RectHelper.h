#pragma once

namespace game {

enum class VerticalPivot { TopCenter = 0, MiddleCenter = 1, BottomCenter = 2 };

/// Arithmetic of elements and scroll views. What depends on a layout runs it first.
struct RectHelper {
    /// The edge of a horizontal fill, as an anchored position in the filled image.
    static Vector2 ProgressAmountIntoAnchoredPosition(const Image& progressFill);

    // Anchored positions for a scroll view's content.

    /// Puts the target at the content's own place.
    static Vector2 CalculateSnappedHorizontalPosition(const RectTransform& target, const ScrollView& scrollView);
    static Vector2 GetSnappingTransform(const RectTransform& content, const RectTransform& target);
    /// Brings the target's top, middle or bottom to that of the window.
    static Vector2 GetSnappingAnchoredPositionToCenter(const ScrollView& scrollView, const RectTransform& target,
                                                       VerticalPivot pivot);
    /// Whether the window would show more than the content if that stood at the start value. `clampedStart` is the
    /// nearest place where it doesn't.
    static bool IsOutsideViewportY(const ScrollView& scrollView, Vector2 startValue, Vector2& clampedStart);

    static Vector3 GetWorldPointByVerticalPivot(const RectTransform& rect, VerticalPivot pivot);
    /// Switches the group on and lays it out at once.
    static void Rebuild(LayoutGroup& layoutGroup);
    /// 1234567 is "1234 567". The gap never breaks, or Arabic texts would show the last digits first.
    static std::string ConvertToPriceFormat(int count);
};

}  // namespace game
