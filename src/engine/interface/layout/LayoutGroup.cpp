/*
 * Turns padding and alignment into numbers along one axis, for the groups that derive from it.
 */
#include "engine/interface/layout/LayoutGroup.h"

namespace engine {

DEFINE_REFLECTION(LayoutGroup, NoBase, _padding, _childAlignment)

float LayoutGroup::PaddingBefore(Axis axis) const {
    return static_cast<float>(axis == Axis::X ? _padding.Left : _padding.Top);
}

float LayoutGroup::PaddingOf(Axis axis) const {
    return static_cast<float>(axis == Axis::X ? _padding.Left + _padding.Right : _padding.Top + _padding.Bottom);
}

float LayoutGroup::AlignmentOf(Axis axis) const {
    const Vector2 point = PointOf(_childAlignment);
    // Y is flipped, because layouts count from the top.
    return axis == Axis::X ? point.X : 1 - point.Y;
}

// Negative when the padding is larger than the element.
float LayoutGroup::Room(Axis axis) const {
    const Vector2 size = Element().Size();
    return (axis == Axis::X ? size.X : size.Y) - PaddingOf(axis);
}

}  // namespace engine
