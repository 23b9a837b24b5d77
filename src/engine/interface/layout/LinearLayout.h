#pragma once

#include "engine/interface/layout/LayoutGroup.h"

namespace engine {

/// A row or a column. With room for all preferred sizes each child gets its own, and the rest is shared by flexible
/// weight, or by all with Expand. With less room all shrink by the same part of the way to their smallest size.
class LinearLayout final : public LayoutGroup {
public:
    Axis Direction() const { return _direction; }
    void SetDirection(Axis direction) { Set(_direction, direction); }
    float Spacing() const { return _spacing; }
    void SetSpacing(float spacing) { Set(_spacing, spacing); }
    /// Without control the children keep their sizes.
    bool ControlWidth() const { return _controlWidth; }
    void SetControlWidth(bool control) { Set(_controlWidth, control); }
    bool ControlHeight() const { return _controlHeight; }
    void SetControlHeight(bool control) { Set(_controlHeight, control); }
    bool ExpandWidth() const { return _expandWidth; }
    void SetExpandWidth(bool expand) { Set(_expandWidth, expand); }
    bool ExpandHeight() const { return _expandHeight; }
    void SetExpandHeight(bool expand) { Set(_expandHeight, expand); }

    LayoutSizes Measure(std::span<LayoutItem> children, Axis axis) const override;
    void Arrange(std::span<LayoutItem> children, Axis axis) const override;
    bool Controls(Axis axis) const override { return axis == Axis::X ? _controlWidth : _controlHeight; }

    DECLARE_REFLECTION(LinearLayout, LayoutGroup)

private:
    bool Expands(Axis axis) const { return axis == Axis::X ? _expandWidth : _expandHeight; }
    LayoutSizes SizesOf(const LayoutItem& child, Axis axis) const;
    void ArrangeAlong(std::span<LayoutItem> children, Axis axis) const;
    void ArrangeAcross(std::span<LayoutItem> children, Axis axis) const;

    Axis _direction = Axis::X;
    float _spacing = 0;
    bool _controlWidth = true;
    bool _controlHeight = true;
    bool _expandWidth = false;
    bool _expandHeight = false;
};

}  // namespace engine
