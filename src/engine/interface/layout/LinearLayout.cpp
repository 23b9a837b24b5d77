/*
 * Works out what a row or column asks for along one axis, then places its children in the room it
 * was given. Measuring and arranging both read a child through SizesOf, so control and expansion
 * count alike in each. The sizes in the items must already be those of the axis passed in, since
 * an item holds one axis at a time.
 */
#include "engine/interface/layout/LinearLayout.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/layout/LayoutTree.h"

namespace engine {

DEFINE_REFLECTION(LinearLayout, LayoutGroup, _direction, _spacing, _controlWidth, _controlHeight, _expandWidth,
                  _expandHeight)
REGISTER_TYPE(LinearLayout);

LayoutSizes LinearLayout::SizesOf(const LayoutItem& child, Axis axis) const {
    LayoutSizes sizes = child.Sizes;
    // A child that isn't controlled can neither shrink nor grow: its present size is both minimum
    // and preference, and its own flexible weight is dropped. Expansion may still give it a share
    // larger than itself, in which it is then aligned.
    if (!Controls(axis)) sizes = {.Min = child.Size(axis), .Preferred = child.Size(axis)};
    if (Expands(axis)) sizes.Flexible = std::max(sizes.Flexible, 1.f);
    return sizes;
}

LayoutSizes LinearLayout::Measure(std::span<LayoutItem> children, Axis axis) const {
    LayoutSizes total;
    for (const LayoutItem& child : children) {
        const LayoutSizes sizes = SizesOf(child, axis);
        if (axis == _direction) {
            total = {total.Min + sizes.Min, total.Preferred + sizes.Preferred, total.Flexible + sizes.Flexible};
        } else {
            total = {std::max(total.Min, sizes.Min), std::max(total.Preferred, sizes.Preferred),
                     std::max(total.Flexible, sizes.Flexible)};
        }
    }
    float around = PaddingOf(axis);
    // The count is unsigned: without the check an empty group would wrap around to a huge spacing.
    if (axis == _direction && !children.empty()) around += _spacing * static_cast<float>(children.size() - 1);
    return {total.Min + around, total.Preferred + around, total.Flexible};
}

void LinearLayout::Arrange(std::span<LayoutItem> children, Axis axis) const {
    if (children.empty()) return;
    axis == _direction ? ArrangeAlong(children, axis) : ArrangeAcross(children, axis);
}

void LinearLayout::ArrangeAlong(std::span<LayoutItem> children, Axis axis) const {
    LayoutSizes total;
    for (const LayoutItem& child : children) {
        const LayoutSizes sizes = SizesOf(child, axis);
        total = {total.Min + sizes.Min, total.Preferred + sizes.Preferred, total.Flexible + sizes.Flexible};
    }
    const float room = Room(axis) - _spacing * static_cast<float>(children.size() - 1);
    const float rest = std::max(room - total.Preferred, 0.f);
    const float restPerShare = total.Flexible > 0 ? rest / total.Flexible : 0;
    const float way = total.Preferred - total.Min;
    // Minimums 20 and 40, preferences 60 and 80, room 90 after spacing: growth is (90 - 60) / 80 =
    // 0.375, which gives 35 and 55. The 1 avoids a division by zero.
    const float growth = way > 0 ? Clamp01((room - total.Min) / way) : 1;

    float place = PaddingBefore(axis);
    // Flexible children use up the rest, so only without them is any left to align.
    if (total.Flexible == 0) place += rest * AlignmentOf(axis);
    for (const LayoutItem& child : children) {
        const LayoutSizes sizes = SizesOf(child, axis);
        const float share = sizes.Min + (sizes.Preferred - sizes.Min) * growth + sizes.Flexible * restPerShare;
        const float size = Controls(axis) ? share : child.Size(axis);
        child.Rect->Place(axis, place + (share - size) * AlignmentOf(axis), size);
        place += share + _spacing;
    }
}

void LinearLayout::ArrangeAcross(std::span<LayoutItem> children, Axis axis) const {
    const float room = Room(axis);
    for (const LayoutItem& child : children) {
        const LayoutSizes sizes = SizesOf(child, axis);
        // The upper bound must not fall below the minimum: with room 10 and minimum 20 the child
        // gets 20 and sticks out.
        const float largest = sizes.Flexible > 0 ? std::max(room, sizes.Min) : sizes.Preferred;
        const float size = Controls(axis) ? Clamp(room, sizes.Min, largest) : child.Size(axis);
        child.Rect->Place(axis, PaddingBefore(axis) + (room - size) * AlignmentOf(axis), size);
    }
}

}  // namespace engine
