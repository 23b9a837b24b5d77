#pragma once

#include "engine/data/Reflect.h"
#include "engine/interface/Alignment.h"
#include "engine/interface/ElementPart.h"
#include "engine/interface/RectTransform.h"
#include "engine/math/Borders.h"

namespace engine {

struct LayoutItem;
struct LayoutSizes;

/// Arranges the children of its element, in sibling order. Those that are inactive, destroyed or told to ignore layouts
/// don't count.
class LayoutGroup : public ElementPart {
public:
    Borders Padding() const { return _padding; }
    void SetPadding(Borders padding) { Set(_padding, padding); }
    /// Of the children as a whole, and of each one in its own place.
    Alignment ChildAlignment() const { return _childAlignment; }
    void SetChildAlignment(Alignment alignment) { Set(_childAlignment, alignment); }

    /// What the children ask for together, padding included.
    virtual LayoutSizes Measure(std::span<LayoutItem> children, Axis axis) const = 0;
    virtual void Arrange(std::span<LayoutItem> children, Axis axis) const = 0;
    /// Sets the sizes of its children, and not only their places.
    virtual bool Controls(Axis axis) const = 0;

    void Join(ElementParts& parts) override { parts.Arranger = this; }

    DECLARE_REFLECTION(LayoutGroup)

protected:
    template <class T>
    void Set(T& field, T value) {
        if (field == value) return;
        field = value;
        MarkForLayout();
    }

    // Along an axis, counted from the left or from the top.
    float PaddingBefore(Axis axis) const;
    float PaddingOf(Axis axis) const;
    float AlignmentOf(Axis axis) const;
    /// The own size without padding.
    float Room(Axis axis) const;

private:
    Borders _padding;
    Alignment _childAlignment = Alignment::TopLeft;
};

}  // namespace engine
