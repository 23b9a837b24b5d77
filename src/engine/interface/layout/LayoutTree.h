#pragma once

#include "engine/interface/RectTransform.h"

namespace engine {

/// What an element asks for along one axis.
struct LayoutSizes {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;  // its share of what is left
};

struct LayoutItem {
    RectTransform* Rect;
    const ElementParts* Parts;
    LayoutSizes Sizes;  // along the axis that is being laid out
    uint32_t FirstChild = 0;
    uint32_t ChildCount = 0;  // those that count for a group
    bool IsInGroup = false;

    /// Its present size, for groups that don't control it.
    float Size(Axis axis) const { return axis == Axis::X ? Rect->Size().X : Rect->Size().Y; }
};

/// An element with what lies below it, flat: parents before their children, and the children of one element side by
/// side. No game code runs while it exists.
class LayoutTree {
public:
    enum class Depth {
        Groups,     // as far as sizes depend on one another
        Everything  // independent groups further down too
    };
    LayoutTree(RectTransform& root, Depth depth);

    /// Widths first, from the inside out, then heights: that of a text depends on its width.
    void LayOut();
    std::span<LayoutItem> ChildrenOf(const LayoutItem& item) {
        return std::span(_items).subspan(item.FirstChild, item.ChildCount);
    }
    std::span<LayoutItem> Items() { return _items; }

private:
    void AddChildren(size_t item, Depth depth);
    void Measure(LayoutItem& item, Axis axis);

    std::vector<LayoutItem> _items;
};

}  // namespace engine
