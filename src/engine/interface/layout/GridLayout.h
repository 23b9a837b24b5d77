#pragma once

#include "engine/interface/layout/LayoutGroup.h"

namespace engine {

enum class GridConstraint : uint8_t { Flexible, FixedColumns, FixedRows };
REFLECT_ENUM(GridConstraint, Flexible, FixedColumns, FixedRows)

/// Cells of one size, row by row from the top left. Flexible: as many columns as the width holds.
class GridLayout final : public LayoutGroup {
public:
    Vector2 CellSize() const { return _cellSize; }
    void SetCellSize(Vector2 size) { Set(_cellSize, size); }
    Vector2 Spacing() const { return _spacing; }
    void SetSpacing(Vector2 spacing) { Set(_spacing, spacing); }
    GridConstraint Constraint() const { return _constraint; }
    void SetConstraint(GridConstraint constraint) { Set(_constraint, constraint); }
    /// Of the fixed columns or rows.
    int Count() const { return _count; }
    void SetCount(int count) { Set(_count, std::max(count, 1)); }

    LayoutSizes Measure(std::span<LayoutItem> children, Axis axis) const override;
    void Arrange(std::span<LayoutItem> children, Axis axis) const override;
    bool Controls(Axis) const override { return true; }

    DECLARE_REFLECTION(GridLayout, LayoutGroup)

private:
    int Columns(int cells) const;
    /// Of so many cells side by side.
    float Extent(int cells, Axis axis) const;

    Vector2 _cellSize{100, 100};
    Vector2 _spacing;
    GridConstraint _constraint = GridConstraint::Flexible;
    int _count = 2;
};

}  // namespace engine
