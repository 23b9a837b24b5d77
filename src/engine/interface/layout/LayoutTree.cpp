/*
 * Copies the part of the element tree that a layout concerns into a flat list, parents before
 * children, and works on that. Going through it backwards measures from the inside out, going
 * forwards arranges from the outside in. The children of a group that count lie side by side, so a
 * group gets them as one span.
 */
#include "engine/interface/layout/LayoutTree.h"

#include "engine/interface/graphics/Graphic.h"
#include "engine/interface/layout/Fitters.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

bool IsOn(const Component* part) { return part && part->Enabled(); }

/// Calls with the rectangles directly below; objects without one are passed through.
template <class Visitor>
void ForEachRectBelow(const SceneObject& object, Visitor&& visit) {
    object.ForEachChild([&](SceneObject& child) {
        if (child.IsDoomed() || !child.IsActiveSelf()) return;
        if (RectTransform* rect = RectOf(child)) {
            visit(*rect);
        } else {
            ForEachRectBelow(child, visit);
        }
    });
}

// Zero is a say too; only negative values leave the size as it is.
void Override(float& size, float given) {
    if (given >= 0) size = given;
}

}  // namespace

LayoutTree::LayoutTree(RectTransform& root, Depth depth) {
    _items.push_back({.Rect = &root, .Parts = &root.Parts(), .Sizes = {}});
    // The list grows while the loop runs, so this goes level by level until nothing is added.
    for (size_t i = 0; i < _items.size(); ++i) AddChildren(i, depth);
}

void LayoutTree::AddChildren(size_t item, Depth depth) {
    const bool isGroup = IsOn(_items[item].Parts->Arranger);
    if (!isGroup && depth == Depth::Groups) return;

    // Items are reached by index throughout, because adding may move the list in memory.
    _items[item].FirstChild = static_cast<uint32_t>(_items.size());
    std::vector<LayoutItem> uncounted;
    ForEachRectBelow(_items[item].Rect->Owner(), [&](RectTransform& child) {
        const ElementParts& parts = child.Parts();
        // Measure relies on the parent rectangle being there when this is true.
        const bool counts = isGroup && child.ParentRect() && !(IsOn(parts.Layout) && parts.Layout->IgnoreLayout());
        const LayoutItem entry{.Rect = &child, .Parts = &parts, .Sizes = {}, .IsInGroup = counts};
        (counts ? _items : uncounted).push_back(entry);
    });
    _items[item].ChildCount = static_cast<uint32_t>(_items.size()) - _items[item].FirstChild;
    // Behind the counted ones and outside the span, so the group doesn't see them, though their
    // own layouts are done.
    if (depth == Depth::Everything) _items.insert(_items.end(), uncounted.begin(), uncounted.end());
}

// The order decides: a group asking for 80 and a graphic for 120 give 120, and an override of 60
// replaces that. Last, the preferred size is raised to the minimum: 30 with a minimum of 50
// becomes 50.
void LayoutTree::Measure(LayoutItem& item, Axis axis) {
    const bool isX = axis == Axis::X;
    const ElementParts& parts = *item.Parts;
    LayoutSizes& sizes = item.Sizes;
    sizes = IsOn(parts.Arranger) ? parts.Arranger->Measure(ChildrenOf(item), axis) : LayoutSizes{};
    if (IsOn(parts.Graphic)) {
        const float content = isX ? parts.Graphic->PreferredWidth() : parts.Graphic->PreferredHeight();
        sizes.Preferred = std::max(sizes.Preferred, content);
    }
    if (const LayoutElement* element = parts.Layout; IsOn(element)) {
        Override(sizes.Min, isX ? element->MinWidth() : element->MinHeight());
        Override(sizes.Preferred, isX ? element->PreferredWidth() : element->PreferredHeight());
        Override(sizes.Flexible, isX ? element->FlexibleWidth() : element->FlexibleHeight());
    }
    sizes.Preferred = std::max(sizes.Preferred, sizes.Min);

    if (!IsOn(parts.Fitter)) return;
    const Fit fit = isX ? parts.Fitter->Width() : parts.Fitter->Height();
    if (fit == Fit::None) return;
    // Where the group sets the size along this axis, the fitter keeps out.
    const bool isControlled = item.IsInGroup && item.Rect->ParentRect()->Parts().Arranger->Controls(axis);
    if (!isControlled) item.Rect->SetSize(axis, fit == Fit::Min ? sizes.Min : sizes.Preferred);
}

void LayoutTree::LayOut() {
    constexpr int MostRounds = 3;  // the second and third only for elements of a fixed ratio
    for (int round = 0; round < MostRounds; ++round) {
        // X is finished before Y is measured, since a height may depend on the width, as in a
        // flexible grid.
        for (const Axis axis : {Axis::X, Axis::Y}) {
            for (auto item = _items.rbegin(); item != _items.rend(); ++item) Measure(*item, axis);
            // An inner group needs the size that the outer one gives it here before it places its
            // own children.
            for (LayoutItem& item : _items) {
                if (IsOn(item.Parts->Arranger)) item.Parts->Arranger->Arrange(ChildrenOf(item), axis);
            }
        }
        bool hasChanged = false;
        // A new size from a fixed ratio changes the room for what is below, so everything is
        // measured again. Without a change one round is enough.
        for (LayoutItem& item : _items) {
            if (IsOn(item.Parts->Aspect)) hasChanged |= item.Parts->Aspect->Apply();
        }
        if (!hasChanged) return;
    }
}

}  // namespace engine
