/*
 * Places equal cells by their index and keeps no result between calls: measuring and arranging
 * both start from the number of columns. In a flexible grid that number comes from the element's
 * width, so the X axis must be finished before Y is measured.
 */
#include "engine/interface/layout/GridLayout.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/layout/LayoutTree.h"

namespace engine {

DEFINE_REFLECTION(GridLayout, LayoutGroup, _cellSize, _spacing, _constraint, _count)
REGISTER_TYPE(GridLayout);

namespace {
// Rounds up: 7 by 3 gives 3. The divisor must be positive.
int DivideUp(int a, int b) { return (a + b - 1) / b; }
}  // namespace

// At least 1 in each case, since the callers divide by it.
int GridLayout::Columns(int cells) const {
    const int count = std::max(_count, 1);
    if (_constraint == GridConstraint::FixedColumns) return count;
    if (_constraint == GridConstraint::FixedRows) return std::max(DivideUp(cells, count), 1);
    const float step = _cellSize.X + _spacing.X;
    constexpr float Tolerance = 0.001f;  // a width that was worked out from whole columns holds them
    // The last column needs no spacing after it, so one is added to the room: 320 wide with cells
    // of 100 and spacing 10 gives 330 / 110 = 3. Without a positive step all cells share one row.
    return step > 0 ? std::max(FloorToInt((Room(Axis::X) + _spacing.X + Tolerance) / step), 1) : std::max(cells, 1);
}

// Three cells of 100 with spacing 10 take 320; no cells take 0, not minus one spacing.
float GridLayout::Extent(int cells, Axis axis) const {
    const float size = axis == Axis::X ? _cellSize.X : _cellSize.Y;
    const float spacing = axis == Axis::X ? _spacing.X : _spacing.Y;
    return cells > 0 ? static_cast<float>(cells) * (size + spacing) - spacing : 0;
}

LayoutSizes GridLayout::Measure(std::span<LayoutItem> children, Axis axis) const {
    const int cells = static_cast<int>(children.size());
    int least = 0;
    int preferred = 0;
    if (axis == Axis::Y) {
        least = preferred = DivideUp(cells, Columns(cells));
    } else if (_constraint == GridConstraint::Flexible) {
        // Nothing says how wide it shall be: a square, which may shrink to one column.
        least = std::min(cells, 1);
        // Ten cells ask for 4 columns.
        preferred = CeilToInt(std::sqrt(cells));
    } else {
        least = preferred = Columns(cells);
    }
    return {.Min = PaddingOf(axis) + Extent(least, axis), .Preferred = PaddingOf(axis) + Extent(preferred, axis)};
}

void GridLayout::Arrange(std::span<LayoutItem> children, Axis axis) const {
    const int cells = static_cast<int>(children.size());
    const int columns = Columns(cells);
    // Columns that stay empty don't count, so a few cells are aligned by the width they really
    // take.
    const int used = axis == Axis::X ? std::min(columns, cells) : DivideUp(cells, columns);
    const float start = PaddingBefore(axis) + (Room(axis) - Extent(used, axis)) * AlignmentOf(axis);
    const float size = axis == Axis::X ? _cellSize.X : _cellSize.Y;
    const float step = size + (axis == Axis::X ? _spacing.X : _spacing.Y);
    for (int i = 0; i < cells; ++i) {
        // With 3 columns, cell 5 goes to column 2 of row 1.
        const int place = axis == Axis::X ? i % columns : i / columns;
        children[i].Rect->Place(axis, start + static_cast<float>(place) * step, size);
    }
}

}  // namespace engine
